import { texts } from "~/core/translations";

export const text = texts({
  "Downloading…": "در حال دانلود…",
  Hot: "داغ",
  "New post": "پست تازه",
  "Now playing": "در حال پخش",
  Previous: "قبلی",
  Recent: "تازه‌ترین‌ها",
});
