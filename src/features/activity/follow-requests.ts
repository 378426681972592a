import type { Failure, Outcome } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { type AccountEvent, accountEvents } from "~/data/events/account-events";
import { ReceivedRequest, receivedRequests } from "~/data/people/follows";
import { relationChanged, relations } from "~/data/people/relations";
import { session } from "~/data/session/session";

/** Pages that ask to follow the user's own, with what was answered here or on another device. */
export class FollowRequests {
  readonly list = new PagedList<ReceivedRequest>(receivedRequests.list());
  #listening: (() => void)[] = [];

  start(): void {
    this.#listening = [
      accountEvents.listen((event) => event && this.#follow(event)),
      relationChanged.listen((pageId) => {
        if (relations.of({ pageId, hasBlockedByUser: false }).isBlocked) this.#drop(pageId);
      }),
    ];
    this.list.start();
  }

  close(): void {
    for (const stop of this.#listening) stop();
    this.list.close();
  }

  async accept(pageId: string): Promise<Outcome> {
    const outcome = await receivedRequests.accept(pageId);
    if (outcome.ok) this.#markAccepted(pageId);
    // The page has taken its request back.
    else if (outcome.status === 404) this.#drop(pageId);
    else this.#askAnew(outcome);
    return outcome;
  }

  async reject(pageId: string): Promise<Outcome> {
    const outcome = await receivedRequests.reject(pageId);
    if (outcome.ok) this.#drop(pageId);
    else this.#askAnew(outcome);
    return outcome;
  }

  /** An answer may have arrived although nothing came back. */
  #askAnew({ why }: Failure): void {
    if (why === "offline") void this.list.refresh();
  }

  #follow(event: AccountEvent): void {
    if (!("follower" in event) || event.follower !== session().userName) return;
    const pageId = event.following ?? "";
    if (event.type === "pg.acceptedRequestFollowPage") this.#markAccepted(pageId);
    if (event.type === "pg.rejectRequestFollowPage") this.#drop(pageId);
    if (event.type !== "pg.requestFollowPage") return;
    const request = ReceivedRequest.create({ pageId, links: { profilePicture: event.profilePictureLink } });
    this.list.change((known) => [request, ...known.filter((other) => other.pageId !== pageId)]);
  }

  #markAccepted(pageId: string): void {
    this.list.change((known) =>
      known.map((request) => (request.pageId === pageId ? { ...request, accepted: true } : request)),
    );
  }

  #drop(pageId: string): void {
    this.list.change((known) => known.filter((request) => request.pageId !== pageId));
  }
}
