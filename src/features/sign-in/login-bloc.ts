import { Bloc } from "~/core/bloc";
import { language } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import { loginRepository, type SignUpForm } from "~/data/api/login-repository";
import { applyAppearance } from "~/data/appearance";
import type { LoginResponse } from "~/data/models/login";
import { box, installAccount, session } from "~/data/session";
import { inviteCode, isFirstOpening, isNewUser } from "~/data/store/account-values";
import type { Box } from "~/data/store/box";
import { fillAccount } from "~/data/store/fill-account";
import { languageSetting } from "~/data/store/settings-store";
import { os } from "~/platform/device";
import { acquisition } from "~/platform/reports";

export type InstallationSource = SignUpForm["installationSource"];

export type LoginEvent =
  | { type: "GetMobileNumber" | "CloseVerificationCodeScreen" | "CloseRegisterScreen" }
  | { type: "SendCodeToMobile"; mobileNumber: string }
  | { type: "LoginButtonPressed"; code: string }
  | { type: "NewUsernameEntered"; userName: string; age: number; source: InstallationSource; title: string }
  | { type: "CheckUsername"; userName: string };

export type LoginStep =
  /** Nobody has asked for anything yet. */
  | "initialState"
  | "LoginInitialState"
  | "WaitingForVerificationCode"
  | "CheckingVerificationCode"
  /** The number has no account yet: the form for a new one. */
  | "GetUserNameLogin"
  | "UsernameSendLoading"
  | "UsernameCheckingLoading"
  /** Follows a refused user name. */
  | "GetInviteCode"
  | "CompleteLogin"
  | "ServerError"
  | "ServerErrorWrongNumber"
  | "InvalidOtp"
  | "NotFoundOtp"
  | "UsernameExistInServer"
  | "InvalidInviteCode"
  | "ExpireInviteCode";

export type LoginState =
  | { type: LoginStep }
  /** 200: the name is free; null: no answer came. */
  | { type: "UsernameCheckingStatusCode"; userName: string; statusCode: number | null };

const inTurn = (...types: LoginStep[]): LoginState[] => types.map((type) => ({ type }));

/** What follows on each refusal of a new account. */
const refusals: Record<number, LoginStep[]> = {
  409: ["UsernameExistInServer", "GetUserNameLogin", "GetInviteCode"],
  420: ["InvalidInviteCode", "GetUserNameLogin"],
  421: ["ExpireInviteCode", "GetUserNameLogin"],
  401: ["InvalidOtp", "LoginInitialState"],
  404: ["NotFoundOtp", "LoginInitialState"],
};

class WentBack extends Error {}

/** Signs in by a code sent to a mobile number, and makes the account of a new one. */
export class LoginBloc extends Bloc<LoginEvent, LoginState> {
  /** With its country's calling code: "+989123456789". */
  mobileNumber = "";
  /** When the code on its way was asked for; null where another may be asked for at once. */
  codeRequestedAt: number | null = null;
  #verificationCode = "";
  #leave = new AbortController();

  constructor() {
    super({ type: "initialState" });
  }

  /** Whoever goes back doesn't wait for the answer to what they leave. */
  override add(event: LoginEvent): void {
    if (event.type === "CloseVerificationCodeScreen" || event.type === "CloseRegisterScreen") {
      this.#leave.abort(new WentBack());
      this.#leave = new AbortController();
    }
    super.add(event);
  }

  /** Free user names that go with a nickname. */
  getUserNameSuggestion = (nickname: string): Promise<string[] | null> =>
    loginRepository.getSuggestUsername(nickname);

  protected override same(last: LoginState, next: LoginState): boolean {
    return last.type === next.type;
  }

  protected async *handle(event: LoginEvent): AsyncGenerator<LoginState, void, void> {
    const before = this.state;
    try {
      yield* this.#answer(event);
    } catch (error) {
      if (error instanceof WentBack) return;
      reportError(error);
      yield { type: "ServerError" };
      yield before;
    }
  }

  #answer(event: LoginEvent): AsyncIterable<LoginState> | LoginState[] {
    switch (event.type) {
      case "SendCodeToMobile":
        return this.#sendCode(event.mobileNumber);
      case "LoginButtonPressed":
        return this.#checkCode(event.code);
      case "NewUsernameEntered":
        return this.#register(event);
      case "CheckUsername":
        return this.#checkUserName(event.userName);
      default:
        return inTurn("LoginInitialState");
    }
  }

  #unlessBack<T>(reply: Promise<T>): Promise<T> {
    const { signal } = this.#leave;
    return new Promise((resolve, reject) => {
      signal.addEventListener("abort", () => reject(signal.reason));
      reply.then(resolve, reject);
    });
  }

  async *#sendCode(mobileNumber: string): AsyncGenerator<LoginState> {
    this.mobileNumber = mobileNumber;
    this.codeRequestedAt = Date.now();
    yield { type: "WaitingForVerificationCode" };
    const status = await this.#unlessBack(loginRepository.sendMobileNumber(mobileNumber));
    if (status === 200) return;
    this.codeRequestedAt = null;
    if (status === null) yield* inTurn("ServerError", "WaitingForVerificationCode");
    else yield* inTurn(status === 400 ? "ServerErrorWrongNumber" : "ServerError", "LoginInitialState");
  }

  async *#checkCode(code: string): AsyncGenerator<LoginState> {
    box().put(isNewUser, false);
    yield { type: "CheckingVerificationCode" };
    this.#verificationCode = code;
    const login = await this.#unlessBack(loginRepository.sendCodeMobile(this.mobileNumber, code));
    if (login) this.codeRequestedAt = null;
    if (login?.status === 404) yield { type: "GetUserNameLogin" };
    else if (login?.status === 401) yield* inTurn("InvalidOtp", "WaitingForVerificationCode");
    else if (!login?.token) yield* inTurn("ServerError", "WaitingForVerificationCode");
    else if (await enter(login, (accountBox) => fillAccount(accountBox, login))) {
      sendAnalyticsEvent("login_screen", "login_verification", {
        login_verification_status: "verify_number_button_clicked",
      });
      sendAnalyticsEvent("login_screen", "sign_up", { sign_up_status: "submit_button_pressed" });
      yield { type: "CompleteLogin" };
    }
  }

  async *#register(form: LoginEvent & { type: "NewUsernameEntered" }): AsyncGenerator<LoginState> {
    box().put(isNewUser, false);
    yield { type: "UsernameSendLoading" };
    const origin = {
      campaignSource: acquisition?.source ?? "",
      campaignName: acquisition?.campaign ?? "",
      // Web apps come from no store.
      apkSource: "",
    };
    const login = await this.#unlessBack(
      loginRepository.newSendUsernameCodeMobile({
        mobile: this.mobileNumber,
        otp: this.#verificationCode,
        username: form.userName,
        age: form.age,
        installationSource: form.source,
        title: form.title,
        ...origin,
      }),
    );
    if (!login?.token) {
      yield* inTurn(...(refusals[login?.status ?? 0] ?? ["ServerError", "GetUserNameLogin"]));
    } else if (await enter(login)) {
      sendAnalyticsEvent("login_screen", "sign_up", { sign_up_status: "submit_button_pressed" });
      sendAnalyticsEvent("login_screen", "sign_up_platform", {
        sign_up_platform: os === "ios" ? "Platform_IOS" : "Platform_Android",
        selectedSource: form.source,
        ...origin,
      });
      yield { type: "CompleteLogin" };
    }
  }

  async *#checkUserName(userName: string): AsyncGenerator<LoginState> {
    yield { type: "UsernameCheckingLoading" };
    const statusCode = await this.#unlessBack(loginRepository.checkUsername(userName));
    yield { type: "UsernameCheckingStatusCode", userName, statusCode };
  }
}

/** Makes the account the active one. False where the page starts anew for it, since another one was active. */
async function enter(login: LoginResponse, fill: (accountBox: Box) => void = () => {}): Promise<boolean> {
  const invitation = box().get(inviteCode);
  await installAccount(login.token!, login.profilePicture ?? "", (accountBox) => {
    fill(accountBox);
    accountBox.put(isNewUser, false);
    accountBox.put(isFirstOpening, false);
    // The language on show goes along, and the invitation that led here.
    accountBox.put(languageSetting, language.value);
    if (invitation) accountBox.put(inviteCode, invitation);
  });
  if (session().ended.aborted) return false;
  await applyAppearance();
  return true;
}

/** One for the whole app: a sheet that is opened again goes on where the last one was left. */
export const loginBloc = new LoginBloc();
