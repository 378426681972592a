import { texts } from "~/core/translations";

export const text = texts({
  All: "همه",
  Day: "روز",
  "For you": "برای شما",
  "Like a few posts, and you’ll find more like them here.":
    "چند پست را بپسندید تا پست‌های باب میلتان اینجا بیاید.",
  "Posts of the last": "داغ‌ترین‌های",
  Topics: "موضوع‌ها",
  Trending: "داغ‌ترین‌ها",
  Week: "هفته",
});
