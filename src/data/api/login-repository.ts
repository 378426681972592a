import { ApiUrl } from "~/core/api-url";
import type { Reply } from "../http/http-wrapper";
import { as, request } from "../http/request";
import { LoginResponse } from "../models/login";
import { list, record, text } from "../record";
import { session } from "../session";

const Suggestions = record({ result: list(text, { onBadElement: "fail" }) });

/** What the form for a new account asks for. */
export interface SignUpForm {
  mobile: string;
  otp: string;
  username: string;
  age: number;
  /** How the user found the app. */
  installationSource: "myket" | "bazaar" | "apple_store" | "web";
  campaignSource: string;
  campaignName: string;
  apkSource: string;
  /** The nickname. */
  title: string;
}

/** A refusal gives a record with nothing but its status. */
const refusal = ({ status }: Reply) => LoginResponse.create({ status });

export const loginRepository = {
  /** Asks for a code by text message. 400: that is no mobile number. */
  sendMobileNumber: (mobile: string) =>
    request({
      method: "post",
      url: ApiUrl.loginMobileNumber(),
      body: { mobile },
      reportStatus: "never",
      read: ({ status }) => status,
      otherwise: ({ status }) => status,
    }),

  /** 404: the number has no account yet; 401: the code is wrong. */
  sendCodeMobile: (mobile: string, otp: string) =>
    request({
      method: "post",
      url: ApiUrl.loginFetchActivities(),
      body: { mobile, otp, firebaseToken: session().pushToken },
      timeout: 60_000,
      reportStatus: "never",
      storeCookie: "always",
      read: as(LoginResponse),
      otherwise: refusal,
    }),

  /** 409: the name is taken; 401 and 404: the code is wrong or gone; 420 and 421: the invitation is. */
  newSendUsernameCodeMobile: (form: SignUpForm) =>
    request({
      method: "post",
      url: ApiUrl.registerNewUserWithForm(),
      body: { ...form, firebaseToken: session().pushToken },
      reportStatus: "never",
      read: as(LoginResponse),
      otherwise: refusal,
    }),

  /** The status; 200: the name is free. */
  checkUsername: (userName: string) =>
    request({
      url: ApiUrl.checkUsernameUrl(userName),
      reportStatus: "never",
      storeCookie: "never",
      read: (reply) => reply.status,
      otherwise: (reply) => reply.status,
    }),

  getSuggestUsername: (title: string) =>
    request({
      method: "post",
      url: ApiUrl.getSuggestion(),
      body: { title },
      read: (reply) => Suggestions.rules.read(reply.json)?.result ?? null,
    }),
};
