import IconLibraryPhoto from "@tabler/icons-react/icons/IconLibraryPhoto";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import type { Post } from "~/data/posts/post";
import { text } from "../texts";
import styles from "./content-type-icon.module.css";

/** The mark in the corner of a tile that tells what the post holds. A single picture has none. */
export function ContentTypeIcon({ post }: { post: Post }) {
  const kind = post.staticMetadata?.contentType;
  if (kind === "PICTURE" || kind === "IMAGE_TEXT") return null;
  const [Icon, name] =
    kind === "VIDEO" ? [IconPlayerPlayFilled, text("Video")] : [IconLibraryPhoto, text("Album")];
  return <Icon className={styles.kind} size={15} role="img" aria-label={name} />;
}
