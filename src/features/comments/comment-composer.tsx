import { type RefObject, useEffect, useState } from "react";
import type { Outcome } from "~/core/outcome";
import { profilePicture } from "~/data/account/profile-picture";
import { session } from "~/data/account/session";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import { WritingBar } from "~/ui/text/writing-bar";
import { text } from "./texts";

const longest = 500;

/** What was being written, by post: whoever comes back goes on with it. */
const drafts = new Map<string, string>();

interface CommentComposerProps {
  postId: string;
  field: RefObject<HTMLTextAreaElement | null>;
  onSend: (message: string) => Promise<Outcome<unknown>>;
}

/** Where a comment is written. A text that can't be sent stays there. */
export function CommentComposer({ postId, field, onSend }: CommentComposerProps) {
  const [message, setMessage] = useState(drafts.get(postId) ?? "");
  useEffect(() => void drafts.set(postId, message), [postId, message]);
  const isSignedIn = useIsSignedIn();
  const send = async () => {
    if (!message.trim()) return;
    if (!(await ensureSignedIn())) return;
    setMessage("");
    const outcome = await onSend(message);
    if (outcome.ok) return;
    // By now the user may have gone on writing.
    setMessage((typed) => (typed ? `${message}\n${typed}` : message));
  };
  return (
    <WritingBar
      field={field}
      value={message}
      hint={text("Write a comment…")}
      longest={longest}
      onChange={setMessage}
      onSend={() => void send()}
      before={
        <PageAvatar name={isSignedIn ? session().userName : null} picture={profilePicture.link} radius={17} />
      }
    />
  );
}
