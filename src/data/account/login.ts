import { mapped, type Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { as, request, sessionRequest } from "../http/request";
import { anything, type Infer, list, record, text, truth } from "../record";
import { session } from "../session/session";
import { Interaction } from "./interaction";

const activities = {
  blockedPosts: list(text),
  profilePicture: text.as("profilePictureLink"),
  followedPages: list(Interaction),
  followedTags: list(Interaction),
  likedPosts: list(Interaction),
  savedPosts: list(Interaction),
  savedMusics: list(Interaction),
};

/** All that the account has done so far, as the server knows it. */
export const Interactions = record({
  ...activities,
  /** Not every server names them here. */
  followingRequests: anything,
});
export type Interactions = Infer<typeof Interactions>;

/** What a sign-in brings: the session token, and all that the account has done so far. */
export const LoginResponse = record({
  token: text.as("jwtToken").required(),
  accountCategory: text,
  isPublic: truth,
  followingRequests: list(text),
  ...activities,
});
export type LoginResponse = Infer<typeof LoginResponse>;

/** What the server is told of a new account. */
export interface NewAccount {
  mobile: string;
  /** The code that was sent to the number. */
  otp: string;
  username: string;
  /** The nickname. */
  title: string;
  age: number;
  /** How the user found the app. */
  installationSource: "myket" | "bazaar" | "apple_store" | "web";
  campaignSource: string;
  campaignName: string;
  apkSource: string;
}

/** Asks for a code by text message. Refused with 400 for what is no mobile number. */
export const sendCodeTo = (mobile: string): Promise<Outcome> =>
  request({ method: "POST", url: api`auth`, body: { mobile } });

/** Refused with 404 for a number that has no account yet, and with 401 for a wrong code. */
export const logIn = (mobile: string, otp: string): Promise<Outcome<LoginResponse>> =>
  request({
    method: "POST",
    url: api`auth/login-fetch-activities`,
    body: { mobile, otp, firebaseToken: session().pushToken },
    timeout: 60_000,
    read: as(LoginResponse),
  });

/** Refused with 409 for a taken name, 401 or 404 for a wrong or expired code, 420 or 421 for such an invitation. */
export const register = (account: NewAccount): Promise<Outcome<LoginResponse>> =>
  request({
    method: "POST",
    url: api`auth/register-with-form`,
    body: { ...account, firebaseToken: session().pushToken },
    read: as(LoginResponse),
  });

/** Whether a new account can have the name: refused where somebody has it. */
export const checkUserName = (userName: string): Promise<Outcome> =>
  request({ url: api`auth/check-username/${userName}` });

const Suggestions = record({ result: list(text, { required: true }) });

/** Free user names that go with a nickname. */
export const suggestUserNames = async (title: string): Promise<Outcome<readonly string[]>> =>
  mapped(
    await sessionRequest({ method: "POST", url: api`auth/suggest`, body: { title }, read: as(Suggestions) }),
    ({ result }) => result,
  );
