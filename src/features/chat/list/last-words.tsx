import type { TablerIcon } from "@tabler/icons-react";
import IconFile from "@tabler/icons-react/icons/IconFile";
import IconMicrophone from "@tabler/icons-react/icons/IconMicrophone";
import IconPhoto from "@tabler/icons-react/icons/IconPhoto";
import IconVideo from "@tabler/icons-react/icons/IconVideo";
import { cutAtCharacter } from "~/core/characters";
import { captionDirection } from "~/core/text-direction";
import { type Body, marks } from "~/data/chat/read-body";
import { kindOf } from "../message-kind";
import { lengthText } from "../message-length";
import { text } from "../texts";

const files: Readonly<Record<string, { Icon: TablerIcon; name: () => string }>> = {
  image: { Icon: IconPhoto, name: () => text("Photo") },
  video: { Icon: IconVideo, name: () => text("Video") },
  voice: { Icon: IconMicrophone, name: () => text("Voice message") },
  pdf: { Icon: IconFile, name: () => "PDF" },
};

/** Whether the user has emptied the conversation: only its name is left to show. */
export const isCleared = (body: Body | null | undefined, isOwn: boolean): boolean =>
  isOwn && body?.content === marks.cleared;

/** What the newest message of a conversation says, in a line. */
export function LastWords({ body, isOwn }: { body: Body; isOwn: boolean }) {
  const { content, details } = body;
  const kind = kindOf(body);
  const file = kind && files[kind];
  if (file) {
    return (
      <>
        <file.Icon size={18} aria-label={file.name()} />
        <span>{lengthText(details?.metadata?.time) ?? file.name()}</span>
      </>
    );
  }
  if (kind !== "text") return <span>{text("This kind of message isn’t supported.")}</span>;
  if (isOwn && content === marks.deleted) return <span>{text("You deleted this message.")}</span>;
  // No screen shows more of it, and a long text takes long to lay out.
  const beginning = cutAtCharacter(content.slice(0, 1000).trimStart(), 200);
  return <span dir={captionDirection(beginning)}>{beginning}</span>;
}
