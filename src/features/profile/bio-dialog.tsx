import { profilePicture } from "~/data/account/profile-picture";
import type { ProfileStatics } from "~/data/people/profile";
import { session } from "~/data/session/session";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { open } from "~/ui/navigation/navigation";
import { LinkedText } from "~/ui/text/linked-text";
import styles from "./profile.module.css";
import { text } from "./texts";

/** Shows what a page tells about itself. */
export const showBio = (page: ProfileStatics) =>
  open("dialog", () => <Bio page={page} />, { label: text("Bio") });

function Bio({ page }: { page: ProfileStatics }) {
  const { name, title, mobileNumber, email, address, info, links } = page;
  const picture = name === session().userName ? profilePicture.link : links.profilePicture;
  return (
    <div className={styles.bio}>
      <PageAvatar name={name} picture={picture} radius={50} />
      <h2>{name}</h2>
      {[title, mobileNumber, email, address].map((line) => line && <span key={line}>{line}</span>)}
      <p>{info ? <LinkedText text={info} /> : text("No bio yet")}</p>
    </div>
  );
}
