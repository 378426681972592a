/*
 * Fetches one page of saved posts from the given address.
 */
import { as, request } from "../http/request";
import { SavedPostResponse } from "../models/post-lists";

export const savedPostRepository = {
  getSavedPost: (url: string) => request({ url, read: as(SavedPostResponse) }),
};
