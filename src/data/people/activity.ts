import type { ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { listPages } from "../http/list-pages";
import { links } from "../links";
import { DataNotification } from "../notifications/push-notification";
import { list, record } from "../record";

export const ActivitiesResponse = record({
  activities: list(DataNotification, { wrapped: true }),
  links,
});

/** What others did about the user. */
export const activities = (): ListSource<DataNotification> => ({
  url: api`me/get_activities`,
  load: listPages(ActivitiesResponse, (reply) => reply.activities),
  keyOf: ({ timestamp, type, pageName, self }) => [timestamp, type, pageName, self].join(" "),
});
