/*
 * Gives each dialog, sheet, toast and late screen a button that opens it. The table `acts` maps a
 * button's label to what it does, and the component draws one button for each entry, so a new case
 * needs just a new entry. Slow or failing work is imitated with `pause`, alone or followed by a
 * rejection. Below the buttons stand upload bars at fixed values.
 */
import IconBadgeHd from "@tabler/icons-react/icons/IconBadgeHd";
import IconBan from "@tabler/icons-react/icons/IconBan";
import IconBookmark from "@tabler/icons-react/icons/IconBookmark";
import IconDownload from "@tabler/icons-react/icons/IconDownload";
import IconPower from "@tabler/icons-react/icons/IconPower";
import IconShare3 from "@tabler/icons-react/icons/IconShare3";
import { showToast } from "~/core/toast";
import { commonText as text } from "~/core/translations";
import { box } from "~/data/session/session";
import { PillButton } from "~/ui/buttons/action-buttons";
import { agreeToPost, agreeToStory } from "~/ui/dialogs/agreement-dialogs";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { chooseMediaQuality } from "~/ui/dialogs/media-quality-dialog";
import { openWhenLoaded, withLoading } from "~/ui/dialogs/with-loading";
import { withProgress } from "~/ui/dialogs/with-progress";
import { checkPhoto } from "~/ui/files/check-photo";
import { UploadProgressBar } from "~/ui/loading/upload-progress-bar";
import { PopIn } from "~/ui/motion/pop-in";
import { Screen } from "~/ui/navigation/screen";
import { showActionSheet } from "~/ui/sheets/action-sheet";
import { Example } from "../example";
import { picture } from "../samples";

const pause = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/**
 * Runs for at least 6.6 seconds, 110 steps of 60 milliseconds, unless it is cancelled.
 */
async function runJob() {
  const done = await withProgress(async ({ signal, onProgress }) => {
    // The signal is looked at once per step, so after an abort the loop ends when the pause under
    // way is over.
    for (let step = 0; step < 110 && !signal.aborted; step++) {
      await pause(60);
      // Tells the share done before this step, so it runs from 0 to 109/110 and never reaches 1
      // here.
      onProgress(step / 110);
    }
    // Reached after an abort as well. For the toast to say "Cancelled", `withProgress` itself has
    // to give something falsy then.
    return true;
  });
  showToast(done ? "Done" : "Cancelled");
}

/**
 * The entry for the quality is the one with a real action and with a guide; the others do nothing
 * when chosen.
 */
const menu = () =>
  showActionSheet([
    { title: text("Save"), icon: IconBookmark, onClick() {} },
    { title: text("Share"), icon: IconShare3, onClick() {} },
    { title: text("Save to gallery"), icon: IconDownload, onClick() {} },
    {
      title: text("Photo and video quality"),
      icon: IconBadgeHd,
      onClick: chooseMediaQuality,
      guide: { hint: "mediaQuality", text: text("Choose the quality you want"), image: picture(3) },
    },
    { title: text("Block"), icon: IconBan, onClick() {} },
  ]);

/**
 * Made once and handed out by the late screen after its pause.
 */
const someScreen = <Screen title="A screen">It came late.</Screen>;

/**
 * An act may return a promise, but the button doesn't wait for it. Where a failure is the point,
 * as in "Loading, fails", the act catches it itself, or it would end as an unhandled rejection.
 */
const acts: Record<string, () => unknown> = {
  Menu: menu,
  "Menu, hint again"() {
    // Entries are chosen by the length of their key alone, and they have to go before the menu
    // opens, since the menu is what shows the hint.
    for (const key of box().keys()) if (key.length === 40) box().delete({ key });
    menu();
  },
  "Photo and video quality": chooseMediaQuality,
  Confirm: () =>
    confirm({
      question: text("Do you want to close the app?"),
      accept: text("Close"),
      icon: (
        <PopIn>
          <IconPower size={44} color="var(--primary)" />
        </PopIn>
      ),
      // Stands in for work that takes a second and a half after the user has agreed.
      act: () => pause(1500),
    }),
  Alert: () => showAlertDialog(() => <p>Whatever you like.</p>, { title: text("Before you publish") }),
  "Post agreement": () => agreeToPost(true),
  "Story agreement": agreeToStory,
  "Long work": runJob,
  "Loading, fails": () => withLoading(pause(1500).then(() => Promise.reject())).catch(() => {}),
  "Check a photo": async () =>
    checkPhoto(await (await fetch(picture(7))).blob(), { accept: text("Send"), decline: text("Cancel") }),
  "Screen, late": () => openWhenLoaded(() => pause(800).then(() => someScreen)),
  "Screen, offline": () => openWhenLoaded(() => pause(800).then(() => Promise.reject())),
  "Top toast": () => showToast("At the top"),
  "Centre toast": () => showToast("In the middle"),
};

export default function DialogsAndSheets() {
  // The values of the upload bars cover the start, two places on the way and 1.2, which lies
  // beyond a full bar.
  return (
    <>
      <Example title="Tap to open">
        {Object.entries(acts).map(([name, act]) => (
          <PillButton key={name} onClick={() => void act()}>
            {name}
          </PillButton>
        ))}
      </Example>
      <Example title="Progress of an upload">
        {[0, 0.7, 0.93, 1.2].map((value) => (
          <div key={value} style={{ width: "100%" }}>
            <UploadProgressBar value={value} />
          </div>
        ))}
      </Example>
    </>
  );
}
