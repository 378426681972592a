import { showToast } from "~/core/toast";
import { session } from "~/data/session/session";
import { takeShared } from "~/platform/shared-files";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import { PopIn } from "~/ui/motion/pop-in";
import { enterTab } from "~/ui/navigation/enter-tab";
import { go } from "~/ui/navigation/screens";
import { openCreation } from "./open-creation";
import styles from "./open-shared.module.css";
import { text } from "./texts";

/** Asks who is to get it. */
async function sendInChat(shared: string | File): Promise<void> {
  await enterTab("chat");
  if (session().hasToken) await go("newChat", { shared });
}

const isDocument = ({ type }: File): boolean => type === "application/pdf";

/** What no post takes: documents, videos that no browser plays, and moving pictures, which count as videos here. */
const isUnsupported = (file: File): boolean =>
  isDocument(file) || /^(video\/x-matroska|image\/gif)$/.test(file.type) || /\.(mkv|gif)$/i.test(file.name);

/** Leads what another app has handed over to where the user wants it: into a new post or into a chat. */
export async function openShared(): Promise<void> {
  const { text: words, files } = await takeShared();
  const [first, ...others] = files;
  if (!first) {
    if (words) void sendInChat(words);
    // The phone has no room for it.
    else showToast(text("Something went wrong. Please try again."));
    return;
  }
  if (others.length === 0 && isDocument(first)) return sendInChat(first);
  if (files.every(({ type }) => type.startsWith("image/"))) {
    return others.length > 0 ? openCreation(files) : chooseDestination(first);
  }
  const supported = files.filter((file) => !isUnsupported(file));
  const refused = files.length - supported.length;
  if (refused > 0) {
    const message =
      files.length === 1
        ? text("This file isn’t supported.")
        : text("{count} of your files can’t be used.", { count: refused });
    showToast(message, { seconds: 6 });
  }
  if (files.length === 1 && supported[0]) return chooseDestination(supported[0]);
  if (supported.length > 0) return openCreation(supported);
}

function chooseDestination(file: File): void {
  showAlertDialog(({ close }) => {
    const leadTo = (destination: () => void) => () => {
      close();
      destination();
    };
    return (
      <div className={styles.destinations}>
        <PopIn>
          <img src="/assets/logo.svg" alt="" width={70} />
        </PopIn>
        <h2>{text("Where would you like to share it?")}</h2>
        <CornerButton filled onClick={leadTo(() => void openCreation([file]))}>
          {text("New post")}
        </CornerButton>
        <CornerButton filled onClick={leadTo(() => void sendInChat(file))}>
          {text("Chat")}
        </CornerButton>
      </div>
    );
  });
}
