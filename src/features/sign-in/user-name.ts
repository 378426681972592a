import { Notifier } from "~/core/notifier";
import { failureText } from "~/core/toast";
import { checkUserName, suggestUserNames } from "~/data/account/login";
import { text } from "./texts";

const rules: readonly [isBroken: (name: string) => boolean, problem: () => string][] = [
  [(name) => name === "", () => text("Required")],
  [(name) => !/^[a-zA-Z0-9]/.test(name), () => text("A username starts with a letter or digit: a–z, 0–9.")],
  [(name) => name.length <= 2, () => text("A username has at least 3 characters.")],
  [(name) => name.length >= 16, () => text("A username has at most 15 characters.")],
  [(name) => /[^\w.]|\.\./.test(name), () => text("Use only a–z, 0–9, _ and single dots.")],
];

/** Typing goes on for a while; only the name that it comes to is asked about. */
const typingMs = 250;

interface UserNameState {
  name: string;
  /** What is wrong with it, in the user's words. */
  problem: string | null;
  /** The server knows nobody of that name. */
  isFree: boolean;
  /** Names that go with the nickname and are free. */
  suggestions: readonly string[];
}

/** The name that a new user picks. */
export class UserName {
  readonly state = new Notifier<UserNameState>({ name: "", problem: null, isFree: false, suggestions: [] });
  #nickname = "";
  #typing: ReturnType<typeof setTimeout> | undefined;

  enter(name: string): void {
    const problem = rules.find(([isBroken]) => isBroken(name))?.[1]() ?? null;
    clearTimeout(this.#typing);
    this.#set({ name, problem, isFree: false });
    if (!problem) this.#typing = setTimeout(() => void this.#check(name), typingMs);
  }

  /** Takes one of the suggestions. */
  pick(name: string): void {
    clearTimeout(this.#typing);
    this.#set({ name, problem: null, isFree: true });
  }

  /** Somebody else has the name, perhaps only since it was checked. */
  refuse(): void {
    this.#set({ problem: text("This username is taken."), isFree: false });
  }

  async suggest(nickname: string): Promise<void> {
    if (nickname === this.#nickname || !nickname.trim()) return;
    this.#nickname = nickname;
    const found = await suggestUserNames(nickname);
    if (nickname === this.#nickname) this.#set({ suggestions: found.ok ? found.value : [] });
  }

  close(): void {
    clearTimeout(this.#typing);
  }

  async #check(name: string): Promise<void> {
    const checked = await checkUserName(name);
    if (name !== this.state.value.name) return;
    if (checked.ok) this.#set({ isFree: true });
    else if (checked.status !== null && checked.status < 500) this.refuse();
    else this.#set({ problem: failureText(checked) });
  }

  #set(part: Partial<UserNameState>): void {
    this.state.set({ ...this.state.value, ...part });
  }
}
