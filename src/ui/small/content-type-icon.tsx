import IconLibraryPhoto from "@tabler/icons-react/icons/IconLibraryPhoto";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import { text } from "~/core/translations";
import type { ContentMetadata } from "~/data/models/post";
import styles from "./small.module.css";

/** The mark in the corner of a tile that tells what the post holds. A single picture has none. */
export function ContentTypeIcon({ post }: { post: ContentMetadata }) {
  const kind = post.staticMetadata?.contentType;
  if (kind === "PICTURE" || kind === "IMAGE_TEXT") return null;
  const isVideo = kind === "VIDEO";
  const Icon = isVideo ? IconPlayerPlayFilled : IconLibraryPhoto;
  return <Icon className={styles.kind} size={15} role="img" aria-label={text(isVideo ? "Video" : "Album")} />;
}
