import type { ListSource } from "~/core/paged-list";
import { api, withoutTemplate } from "~/core/server-address";
import { listPages } from "../http/list-pages";
import { links } from "../links";
import { DataNotification } from "../notifications/push-notification";
import { list, record } from "../record";

export const ActivitiesResponse = record({
  activities: list(DataNotification, { wrapped: true }),
  links,
});

/** The post that an entry is about. */
export const postIdOf = ({ self }: DataNotification): string =>
  decodeURIComponent(withoutTemplate(self)?.split("/").at(-1) ?? "");

/** What others did about the user. */
export const activities = (): ListSource<DataNotification> => ({
  url: api`me/get_activities`,
  load: listPages(ActivitiesResponse, (reply) => reply.activities),
  keyOf: ({ timestamp, type, pageName, self }) => [timestamp, type, pageName, self].join(" "),
});
