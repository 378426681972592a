import { expect, test } from "vitest";
import { Loading } from "./loading";
import { type Outcome, succeeded } from "./outcome";

test("an answer that comes after a later one changes nothing", async () => {
  const answers: ((value: string) => void)[] = [];
  const loading = new Loading(
    () => new Promise<Outcome<string>>((resolve) => answers.push((value) => resolve(succeeded(value)))),
  );
  const refreshes = [loading.refresh(), loading.refresh()];
  answers[1]!("new");
  answers[0]!("old");
  await Promise.all(refreshes);
  expect(loading.state.value).toEqual({ value: "new", isBusy: false, failure: null });
});
