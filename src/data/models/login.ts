import { type Infer, list, local, record, text, truth } from "../record";
import { UserInteractionItem } from "./interaction";

const activities = {
  blockedPosts: list(text),
  profilePicture: text.as("profilePictureLink"),
  followedPages: list(UserInteractionItem),
  followedTags: list(UserInteractionItem),
  likedPosts: list(UserInteractionItem),
  savedPosts: list(UserInteractionItem),
  savedMusics: list(UserInteractionItem),
};

/** All that the account has done so far, as the server knows it. */
export const UserInteractions = record(activities);
export type UserInteractions = Infer<typeof UserInteractions>;

/** What a sign-in brings: the session token, and all that the account has done so far. */
export const LoginResponse = record({
  message: text,
  token: text.as("jwtToken"),
  accountCategory: text,
  /** That of the reply; only a 200 fills the other fields. */
  status: local<number>(200),
  isPublic: truth,
  followingRequests: list(text),
  ...activities,
});
export type LoginResponse = Infer<typeof LoginResponse>;
