import { Notifier } from "~/core/notifier";
import { done, type Outcome, refused, succeeded } from "~/core/outcome";
import { enterAccount } from "~/data/account/enter-account";
import { type LoginResponse, logIn, type NewAccount, register, sendCodeTo } from "~/data/account/login";
import { sendAnalyticsEvent, sendAnalyticsUserStatus } from "~/data/reports/analytics";
import { os } from "~/platform/device";
import { acquisition } from "~/platform/reports";
import type { Country } from "./countries";

interface SignInState {
  step: "number" | "code" | "form";
  /** The code or the form is on its way. */
  isBusy: boolean;
  /** What the user has entered of the number. */
  digits: string;
  /** Null until the user picks one: that of the server then counts. */
  country: Country | null;
  /** Where the code was sent, with the calling code: "+989123456789". */
  number: string;
  /** When the code on its way was asked for; null where another may be asked for at once. */
  codeRequestedAt: number | null;
}

export type SignUpForm = Pick<NewAccount, "username" | "title" | "age" | "installationSource">;

/** Signs in by a code sent to a mobile number, and makes the account of a new one. */
export class SignIn {
  readonly state = new Notifier<SignInState>({
    step: "number",
    isBusy: false,
    digits: "",
    country: null,
    number: "",
    codeRequestedAt: null,
  });
  #code = "";
  /** The latest request. The answer to an earlier one, or to what the user has left, comes too late. */
  #asked: object | null = null;

  enterNumber(entered: Partial<Pick<SignInState, "digits" | "country">>): void {
    this.#set(entered);
  }

  /** The code can be entered at once: it may come sooner than the answer. */
  async requestCode(number: string): Promise<Outcome> {
    this.#set({ step: "code", number, codeRequestedAt: Date.now() });
    const sent = await this.#inTime(sendCodeTo(number));
    if (!sent) return done;
    if (!sent.ok) this.#set({ step: sent.why === "refused" ? "number" : "code", codeRequestedAt: null });
    return sent;
  }

  /** Lets the user ask for another code at once. */
  allowResend(): void {
    this.#set({ codeRequestedAt: null });
  }

  /** Gives whether the user is signed in now: a number without an account leads to the form. */
  async checkCode(code: string): Promise<Outcome<boolean>> {
    this.#code = code;
    this.#set({ isBusy: true });
    const login = await this.#inTime(logIn(this.state.value.number, code));
    if (!login) return succeeded(false);
    if (login.ok) return this.#enter(login.value);
    if (login.why === "refused") this.allowResend();
    const isNew = login.status === 404;
    this.#set({ step: isNew ? "form" : "code", isBusy: false });
    return isNew ? succeeded(false) : login;
  }

  /** Gives whether the user is signed in now. Where the code no longer counts, the number is asked for again. */
  async register(form: SignUpForm): Promise<Outcome<boolean>> {
    const origin = {
      campaignSource: acquisition?.source ?? "",
      campaignName: acquisition?.campaign ?? "",
      // Web apps come from no store.
      apkSource: "",
    };
    const account = { ...form, ...origin, mobile: this.state.value.number, otp: this.#code };
    this.#set({ isBusy: true });
    const made = await this.#inTime(register(account));
    if (!made) return succeeded(false);
    if (!made.ok) {
      const isCodeGone = made.status === 401 || made.status === 404;
      this.#set({ step: isCodeGone ? "number" : "form", isBusy: false });
      return made;
    }
    const entered = await this.#enter(made.value);
    if (entered.ok && entered.value) {
      sendAnalyticsEvent("login_screen", "sign_up_platform", {
        sign_up_platform: os === "ios" ? "Platform_IOS" : "Platform_Android",
        selectedSource: form.installationSource,
        ...origin,
      });
    }
    return entered;
  }

  /** Asks for the number again. */
  back(): void {
    this.close();
    this.#set({ step: "number", isBusy: false });
  }

  /** What is under way no longer counts. */
  close(): void {
    this.#asked = null;
  }

  #set(part: Partial<SignInState>): void {
    this.state.set({ ...this.state.value, ...part });
  }

  /** The answer, unless it comes too late. */
  async #inTime<Answer>(request: Promise<Answer>): Promise<Answer | null> {
    this.#asked = request;
    const answer = await request;
    return this.#asked === request ? answer : null;
  }

  /** False where the page starts anew for the account: until then the user waits. */
  async #enter(login: LoginResponse): Promise<Outcome<boolean>> {
    try {
      if (!(await enterAccount(login))) return succeeded(false);
    } catch (error) {
      reportError(error);
      this.#set({ isBusy: false });
      return refused(200);
    }
    sendAnalyticsUserStatus();
    sendAnalyticsEvent("login_screen", "sign_up", { sign_up_status: "submit_button_pressed" });
    return succeeded(true);
  }
}
