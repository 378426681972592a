import { restful } from "~/core/limiter";
import { Loading } from "~/core/loading";
import { Notifier } from "~/core/notifier";
import { done, type Outcome, refused, succeeded } from "~/core/outcome";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { type LastTurn, type WheelResponse, wheelCopy } from "~/data/score/score";
import { score } from "~/data/score/score-requests";

interface WheelState {
  /** The server is asked where the wheel stops. */
  isAsking: boolean;
  /** Where it stops, and what that is worth; null until it is turned. */
  stop: { sector: number; points: number } | null;
}

/** The wheel that gives the user some points a day. The server alone knows where it stops. */
export class LuckyWheel {
  readonly loading: Loading<WheelResponse>;
  readonly state = new Notifier<WheelState>({ isAsking: false, stop: null });
  /** What the server was asked about turns. */
  readonly #answers: Promise<unknown>[] = [];

  constructor() {
    // The sectors hardly ever change. Whoever tries again wants to hear it from the server.
    let mayBeKept = true;
    const load = async (): Promise<Outcome<WheelResponse>> => {
      const kept = mayBeKept ? await wheelCopy.get() : null;
      mayBeKept = false;
      return kept ? succeeded(kept) : score.loadWheel();
    };
    this.loading = new Loading(restful(load));
  }

  start(): void {
    this.#answers.push(this.#open());
  }

  close(): void {
    this.loading.close();
  }

  async turn(): Promise<Outcome> {
    if (this.state.value.isAsking || this.state.value.stop) return done;
    const turned = this.#turn();
    this.#answers.push(turned);
    return turned;
  }

  /** The points that a turn has brought, also one that the user didn't wait for. */
  async won(): Promise<number> {
    await Promise.all(this.#answers);
    return this.state.value.stop?.points ?? 0;
  }

  async #turn(): Promise<Outcome> {
    this.#set({ isAsking: true });
    const turned = await score.turnWheel();
    this.#set({ isAsking: false });
    if (!turned.ok) return turned;
    if (!turned.value.isTurned) return refused(409);
    sendAnalyticsEvent("ScoreScreen", "DailyWheelTurnSuccess");
    await this.#stopAt(turned.value.lastTurn);
    return done;
  }

  /** An earlier turn may have got no answer: the user sees now what it has brought. */
  async #open(): Promise<void> {
    await this.loading.refresh();
    const found = await score.findTurn();
    if (found.ok && found.value) await this.#stopAt(found.value);
  }

  async #stopAt({ result }: LastTurn): Promise<void> {
    const sector = Number(result);
    const pointsThere = () => this.loading.state.value.value?.wheelData?.items[sector];
    // The sectors that were kept may be old.
    if (pointsThere() === undefined) await this.loading.refresh();
    const points = pointsThere();
    if (points !== undefined) this.#set({ stop: { sector, points } });
  }

  #set(part: Partial<WheelState>): void {
    this.state.set({ ...this.state.value, ...part });
  }
}
