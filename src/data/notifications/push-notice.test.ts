import { expect, test } from "vitest";
import { language } from "~/core/translations";
import { pushNotice } from "./push-notice";
import { type PushData, readPush } from "./push-notification";

test.each<[push: PushData, title: string, english: string, persian: string]>([
  [{ type: "LIKE", pageName: "omid" }, "LIKE", "omid liked your post", "omid پست شما را پسندید"],
  [
    { type: "COMMENT", pageName: "omid", body: "{name} & 5 more" },
    "COMMENT",
    "omid commented: {name} & 5 more",
    "omid نظر داد: {name} & 5 more",
  ],
  [{ type: "GLOBAL_MESSAGE", body: "Happy Nowruz!" }, "Tavlo", "Happy Nowruz!", "Happy Nowruz!"],
  [{ type: "LIVE", pageName: "omid" }, "Attention", "omid", "omid"],
])("%o is told in the reader's language", (data, title, english, persian) => {
  const push = readPush(data)!;
  language.set("en");
  expect(pushNotice(push)).toMatchObject({ title, body: english });
  language.set("fa");
  expect(pushNotice(push)).toMatchObject({ title, body: persian });
});

test.each<[PushData]>([[{}], [{ type: "LIKE" }]])("%o tells nothing", (data) => {
  expect(readPush(data)).toBeNull();
});
