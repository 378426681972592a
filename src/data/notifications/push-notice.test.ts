import { expect, test } from "vitest";
import { language } from "~/core/translations";
import { pushNotice } from "./push-notice";
import { type PushData, readPush } from "./push-notification";

test.each<[push: PushData, english: string, persian: string]>([
  [{ type: "LIKE", pageName: "omid" }, "omid liked your post", "omid پست شما را پسندید"],
  [
    { type: "COMMENT", pageName: "omid", body: "{name} & 5 more" },
    "omid commented: \u2068{name} & 5 more\u2069",
    "omid نظر داد: \u2068{name} & 5 more\u2069",
  ],
  [{ type: "GLOBAL_MESSAGE", body: "Happy Nowruz!" }, "Happy Nowruz!", "Happy Nowruz!"],
  [{ type: "LIVE", pageName: "omid" }, "News from omid", "خبر تازه‌ای از omid"],
])("%o is told in the reader's language", (data, english, persian) => {
  const push = readPush(data)!;
  language.set("en");
  expect(pushNotice(push)).toMatchObject({ title: "Tavlo", body: english });
  language.set("fa");
  expect(pushNotice(push)).toMatchObject({ title: "تاولو", body: persian });
});

test.each<[PushData]>([[{}], [{ type: "LIKE" }]])("%o tells nothing", (data) => {
  expect(readPush(data)).toBeNull();
});
