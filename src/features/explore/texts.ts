import { texts } from "~/core/translations";

export const text = texts({
  All: "همه",
  Day: "روز",
  "For you": "برای شما",
  "Like a few posts, and others that suit you will come here.":
    "چند پست را بپسندید تا پست‌های باب میلتان اینجا بیاید.",
  "Posts of the last": "پست‌های این",
  Topics: "موضوع‌ها",
  Trending: "داغ‌ترین‌ها",
  Week: "هفته",
});
