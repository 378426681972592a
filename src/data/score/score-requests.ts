import type { Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { as, sessionRequest } from "../http/request";
import { pagesAt } from "../people/page-lists";
import { LastTurn, ScoreResponse, type WheelResponse, wheelCopy } from "./score";

/** What the user has earned, and the lucky wheel. */
export const score = {
  load: (): Promise<Outcome<ScoreResponse>> =>
    sessionRequest({ url: api`score/user_rewards`, read: as(ScoreResponse) }),

  /** Those with the highest score: of this week, or of all time. */
  leaders: (ofAllTime: boolean) =>
    pagesAt(ofAllTime ? api`score/top_user_rewards?sortBy=TOTAL` : api`score/top_user_rewards`),

  loadWheel: (): Promise<Outcome<WheelResponse>> =>
    sessionRequest({ url: api`score/wheel`, read: wheelCopy.keep }),

  /** Where the wheel still rests, it isn't turned, and `lastTurn` tells until when. */
  turnWheel: (): Promise<Outcome<{ isTurned: boolean; lastTurn: LastTurn }>> =>
    sessionRequest({
      method: "POST",
      url: api`score/turn_wheel`,
      success: [200, 201, 409],
      read(reply) {
        const lastTurn = LastTurn.fromJson(reply.json);
        return lastTurn && { isTurned: reply.status === 200, lastTurn };
      },
    }),
};
