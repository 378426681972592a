import { as, request } from "../http/request";
import { ContentActivityResponse } from "../models/activity";

export const activityRepository = {
  /** What others did about the user: the first page from `ApiUrl`, then `more`. */
  getData: (url: string) => request({ url, read: as(ContentActivityResponse) }),
};
