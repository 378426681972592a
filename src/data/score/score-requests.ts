import { ageOf } from "~/core/age";
import { restful } from "~/core/limiter";
import { mapped, type Outcome, succeeded } from "~/core/outcome";
import type { ListPage, ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { as, sessionRequest } from "../http/request";
import { serverClock } from "../http/server-clock";
import type { Page } from "../people/page";
import { PageResponse } from "../people/page-lists";
import { relations } from "../people/relations";
import { box } from "../session/session";
import {
  KeptLeaders,
  KeptScore,
  LastTurn,
  openTurn,
  ScoreResponse,
  storedAllRewards,
  storedScore,
  storedWeekRewards,
  WheelResponse,
  wheelCopy,
  wheelRestsUntil,
} from "./score";

const minute = 60_000;

/** What came within the last minute is shown again. */
const isFresh = ({ storedAt }: { storedAt: Date | null }): boolean => ageOf(storedAt) < minute;

/** The server's clock tells whole seconds, and its answers take their time. */
const slack = 5000;

const toPages = ({ pageResources, links }: PageResponse): ListPage<Page> => ({
  items: pageResources?.content ?? [],
  more: links.more,
});

/** Notes until when the wheel rests, and gives the turn. One that was just made tells its rest by the server's own clock. */
function takeTurn(turn: LastTurn, isNew: boolean): LastTurn {
  const from = isNew ? turn.lastTurnTimestamp : serverClock.now();
  box().put(wheelRestsUntil, serverClock.now() + (turn.denyUntilTimestamp ?? 0) - (from ?? 0));
  // The score that came before knows nothing of its points.
  box().delete(storedScore);
  return turn;
}

interface WheelTurn {
  /** False: the wheel had been turned before, and still rests. */
  isTurned: boolean;
  lastTurn: LastTurn;
}

/** What the user has earned, the lucky wheel, and those who have earned most. */
export const score = {
  /** What has just come will do, unless it is `shown` already. */
  async load(shown: ScoreResponse | null = null): Promise<Outcome<ScoreResponse>> {
    const kept = box().get(storedScore);
    if (kept?.scoreResponse && kept.scoreResponse !== shown && isFresh(kept))
      return succeeded(kept.scoreResponse);
    const loaded = await sessionRequest({ url: api`score/user_rewards`, read: as(ScoreResponse) });
    if (loaded.ok)
      box().put(storedScore, KeptScore.create({ storedAt: new Date(), scoreResponse: loaded.value }));
    return loaded;
  },

  /** Those with the highest score: of this week, or of all time. */
  leaders(ofAllTime: boolean): ListSource<Page> {
    const first = ofAllTime ? api`score/top_user_rewards?sortBy=TOTAL` : api`score/top_user_rewards`;
    const copy = ofAllTime ? storedAllRewards : storedWeekRewards;
    return {
      url: first,
      load: restful(async (url) => {
        const kept = url === first ? box().get(copy) : null;
        if (kept?.pageResponse && isFresh(kept)) return succeeded(toPages(kept.pageResponse));
        const loaded = await sessionRequest({
          url,
          read(reply) {
            const page = PageResponse.fromJson(reply.json);
            return page?.pageResources ? page : null;
          },
        });
        if (!loaded.ok) return loaded;
        relations.add(loaded.value.pageResources!.content);
        if (url === first)
          box().put(copy, KeptLeaders.create({ storedAt: new Date(), pageResponse: loaded.value }));
        return mapped(loaded, toPages);
      }),
      keyOf: ({ pageId }) => pageId ?? "",
    };
  },

  /** Only a wheel that can be turned is kept. */
  loadWheel: (): Promise<Outcome<WheelResponse>> =>
    sessionRequest({
      url: api`score/wheel`,
      read(reply) {
        const wheel = WheelResponse.fromJson(reply.json);
        if (wheel?.wheelData?.status === "AVAILABLE") wheelCopy.keep(reply);
        return wheel?.wheelData ? wheel : null;
      },
    }),

  /** Until when the wheel rests, by this phone's clock. */
  wheelRestsUntil: (): number => box().get(wheelRestsUntil) - serverClock.ahead,

  /** Where the wheel still rests, it isn't turned, and `lastTurn` tells until when. */
  async turnWheel(): Promise<Outcome<WheelTurn>> {
    const before = box().get(openTurn);
    box().put(openTurn, before ?? serverClock.now() - slack);
    const turned = await sessionRequest({
      method: "POST",
      url: api`score/turn_wheel`,
      success: [200, 201, 409],
      read(reply) {
        const lastTurn = LastTurn.fromJson(reply.json);
        return lastTurn?.denyUntilTimestamp ? { isNew: reply.status === 200, lastTurn } : null;
      },
    });
    if (turned.ok) {
      const { isNew, lastTurn } = turned.value;
      box().delete(openTurn);
      // An earlier try may have been the one.
      const wasOurs = before !== null && (lastTurn.lastTurnTimestamp ?? 0) >= before;
      return succeeded({ isTurned: isNew || wasOurs, lastTurn: takeTurn(lastTurn, isNew) });
    }
    if (turned.why === "refused") {
      // A server that failed may have turned it first.
      if (before === null && turned.status! < 500) box().delete(openTurn);
      return turned;
    }
    const found = await score.findTurn();
    return found.ok && found.value ? succeeded({ isTurned: true, lastTurn: found.value }) : turned;
  },

  /** The turn whose answer was lost, where there is one and the server knows of it. It is never sent again for that. */
  async findTurn(): Promise<Outcome<LastTurn | null>> {
    const since = box().get(openTurn);
    if (since === null) return succeeded(null);
    const wheel = await score.loadWheel();
    if (!wheel.ok) return wheel;
    const { lastTurn } = wheel.value;
    if (!lastTurn || (lastTurn.lastTurnTimestamp ?? 0) < since) return succeeded(null);
    box().delete(openTurn);
    return succeeded(takeTurn(lastTurn, false));
  },
};
