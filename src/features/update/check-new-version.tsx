import { ageOf } from "~/core/age";
import { language } from "~/core/translations";
import { offeredBuildNumber, offeredUpdateAt } from "~/data/account/account-values";
import { loadPublishedBuild, type PublishedBuild } from "~/data/client/published-build";
import { box } from "~/data/session/session";
import { buildNumber } from "~/platform/device";
import { installUpdate } from "~/platform/service-worker";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { withLoading } from "~/ui/dialogs/with-loading";
import { PopIn } from "~/ui/motion/pop-in";
import { open } from "~/ui/navigation/navigation";
import styles from "./check-new-version.module.css";
import { text } from "./texts";

const quietMs = 7 * 24 * 60 * 60 * 1000;

/** Whoever has put a build off isn't asked about the same build again for a week. */
export function isUpdateDue(published: number, installed: number, now: number): boolean {
  const last = box().get(offeredUpdateAt) || now;
  const answered = box().get(offeredBuildNumber) || installed;
  const isQuiet = ageOf(last, now) <= quietMs && answered >= published;
  return !isQuiet && installed < published;
}

/** Offers the newest build where this one is older. */
export async function checkNewVersion(): Promise<void> {
  const published = await loadPublishedBuild();
  const now = Date.now();
  if (published.ok && isUpdateDue(published.value.build, buildNumber, now)) offerUpdate(published.value, now);
}

/**
 * For whoever lacks code that the server no longer has, however lately they were asked. False where the server can't be
 * reached or still has this build.
 */
export async function offerOtherBuild(): Promise<boolean> {
  const published = await loadPublishedBuild();
  if (!published.ok || published.value.build === buildNumber) return false;
  offerUpdate(published.value, Date.now());
  return true;
}

let isOffered = false;

function offerUpdate({ build, min_build, description }: PublishedBuild, now: number): void {
  if (isOffered) return;
  isOffered = true;
  const note = description?.[language.value];
  const offer = open(
    "dialog",
    ({ close }) => {
      const putOff = () => {
        close();
        box().put(offeredBuildNumber, build);
        box().put(offeredUpdateAt, now);
      };
      // Where that fails, it is offered again.
      const update = () => {
        close();
        void withLoading(box().flush().catch(reportError).then(installUpdate));
      };
      return (
        <div className={styles.update}>
          <PopIn>
            <img src="/assets/images/update_image.png" alt="" width={170} />
          </PopIn>
          <h2>{text("A new version of Tavlo")}</h2>
          {note && <p>{note}</p>}
          <CornerButton filled onClick={update}>
            {text("Update")}
          </CornerButton>
          {buildNumber >= min_build && (
            <CornerButton onClick={putOff}>{text("Remind me later")}</CornerButton>
          )}
        </div>
      );
    },
    { dismissible: false, label: text("A new version of Tavlo") },
  );
  void offer.closed.then(() => {
    isOffered = false;
  });
}
