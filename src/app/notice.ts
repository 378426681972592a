import styles from "./notice.module.css";

type Texts = Record<"en" | "fa", string>;

/**
 * Fills the page with a message and what can be done about it. It stands on nothing else of the app, since it shows
 * when the app can't start or has to stop.
 */
function showNotice(message: Texts, actions: { label: Texts; act: () => void }[]): void {
  const language = document.documentElement.lang === "fa" ? "fa" : "en";
  const notice = document.createElement("main");
  notice.className = styles.notice!;
  notice.dir = "auto";
  const logo = new Image();
  logo.src = "/assets/images/splashIcon.png";
  logo.alt = "";
  const words = document.createElement("p");
  words.textContent = message[language];
  const buttons = actions.map(({ label, act }) => {
    const button = document.createElement("button");
    button.textContent = label[language];
    button.onclick = act;
    return button;
  });
  notice.append(logo, words, ...buttons);
  // The style sheets stand beside it in the page, and stay.
  notice.id = "root";
  document.getElementById("root")!.replaceWith(notice);
}

const tryAgain = { label: { en: "Try again", fa: "تلاش دوباره" }, act: () => location.reload() };

export function showDamagedStore(eraseAll: () => Promise<void>): void {
  const eraseAfterAsking = async () => {
    const question =
      document.documentElement.lang === "fa"
        ? "همهٔ داده‌های تاولو روی این دستگاه پاک شود؟"
        : "Delete all of Tavlo’s data on this device?";
    if (!confirm(question)) return;
    // What couldn't be erased shows after the new start.
    await eraseAll().finally(() => location.reload());
  };
  showNotice(
    {
      en: "Tavlo can’t read its data on this device. Try again, or start over and log in again. Nothing is deleted until you confirm.",
      fa: "داده‌های تاولو روی این دستگاه خوانده نمی‌شود. می‌توانید دوباره تلاش کنید، یا از نو شروع کنید و دوباره وارد شوید. تا تأیید نکنید چیزی پاک نمی‌شود.",
    },
    [tryAgain, { label: { en: "Start over", fa: "شروع از نو" }, act: () => void eraseAfterAsking() }],
  );
}

export const showFullPhone = (): void =>
  showNotice(
    {
      en: "Your phone is full, so Tavlo can’t open its data. All of it is still there. Delete something else, such as old videos, then try again.",
      fa: "حافظهٔ گوشی پر است و تاولو نمی‌تواند داده‌هایش را باز کند. همهٔ آن‌ها سر جایشان هستند. چیز دیگری مثل ویدیوهای قدیمی را پاک کنید و دوباره تلاش کنید.",
    },
    [tryAgain],
  );

/** For everything that leaves the app with nothing to show, such as a part of it that couldn't be loaded. */
export const showTrouble = (): void =>
  showNotice(
    {
      en: "Something went wrong. Check your internet connection and try again.",
      fa: "مشکلی پیش آمد. اتصال اینترنت را بررسی کنید و دوباره تلاش کنید.",
    },
    [tryAgain],
  );

export const showOpenElsewhere = (): void =>
  showNotice({ en: "Tavlo is open in another tab.", fa: "تاولو در زبانهٔ دیگری باز است." }, [
    { label: { en: "Use it here", fa: "همین‌جا باز شود" }, act: () => location.reload() },
  ]);

export const showInsecurePage = (): void =>
  showNotice(
    {
      en: "This address isn’t secure, so Tavlo can’t use the camera or keep your data safe. Open it with https://.",
      fa: "این نشانی امن نیست و مرورگر دوربین و حافظهٔ امن را در اختیار تاولو نمی‌گذارد. آن را با https باز کنید.",
    },
    [tryAgain],
  );

export const showBlockedStorage = (): void =>
  showNotice(
    {
      en: "Your browser blocks cookies and site data here, so Tavlo can’t keep you logged in or remember what you choose. Allow them in the browser’s settings, then try again.",
      fa: "مرورگر شما کوکی‌ها و داده‌های این سایت را مسدود کرده و تاولو نمی‌تواند ورود و انتخاب‌های شما را به خاطر بسپارد. در تنظیمات مرورگر اجازهٔ آن را بدهید و دوباره تلاش کنید.",
    },
    [tryAgain],
  );
