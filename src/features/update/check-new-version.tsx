import { ApiUrl } from "~/core/api-url";
import { isPersian, text } from "~/core/translations";
import { as, request } from "~/data/http/request";
import { type Infer, integer, record, text as textField } from "~/data/record";
import { box } from "~/data/session";
import { offeredBuildNumber, offeredUpdateAt } from "~/data/store/account-values";
import { buildNumber, isOnline } from "~/platform/device";
import { installUpdate } from "~/platform/service-worker";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { withLoading } from "~/ui/dialogs/with-loading";
import { open } from "~/ui/navigation";
import { PopIn } from "~/ui/small/pop-in";
import styles from "./check-new-version.module.css";

const Description = record({ en: textField, fa: textField });
const VersionDetails = record({ build: integer, min_build: integer, description: Description });
type VersionDetails = Infer<typeof VersionDetails>;
/** The server may tell more, by the store that an app came from. This one comes from no store. */
const AppLastVersions = record({ android_local_server: VersionDetails });

const quietMs = 7 * 24 * 60 * 60 * 1000;

/** Whoever has answered isn't asked about the same build again for a week. */
export function isUpdateDue(published: number, installed: number, now: number): boolean {
  const last = box().get(offeredUpdateAt) || now;
  const answered = box().get(offeredBuildNumber) || installed;
  const isQuiet = now - last <= quietMs && answered >= published;
  return !isQuiet && installed < published;
}

/** Offers the newest build where this one is older. */
export async function checkNewVersion(): Promise<void> {
  if (!isOnline()) return;
  const versions = await request({
    url: `${ApiUrl.base}/versions.json`,
    signal: AbortSignal.timeout(10_000),
    reportStatus: "never",
    storeCookie: "never",
    read: as(AppLastVersions),
  });
  const details = versions?.android_local_server;
  const now = Date.now();
  if (details?.build && isUpdateDue(details.build, buildNumber, now)) offerUpdate(details, now);
}

function offerUpdate({ build, min_build, description }: VersionDetails, now: number): void {
  const note = isPersian() ? description?.fa : description?.en;
  open(
    "dialog",
    ({ close }) => {
      const answer = () => {
        close();
        box().put(offeredBuildNumber, build);
        box().put(offeredUpdateAt, now);
      };
      const update = () => {
        answer();
        void withLoading(box().flush().then(installUpdate));
      };
      return (
        <div className={styles.update}>
          <PopIn>
            <img src="/assets/images/update_image.png" alt="" width={170} />
          </PopIn>
          <h2>{text("Tavlo Update")}</h2>
          {note && <p>{note}</p>}
          <CornerButton filled onClick={update}>
            {text("Update")}
          </CornerButton>
          {buildNumber >= (min_build ?? 0) && (
            <CornerButton onClick={answer}>{text("remind me later")}</CornerButton>
          )}
        </div>
      );
    },
    { dismissible: false, label: text("Tavlo Update") },
  );
}
