import type { RefObject } from "react";
import type { Outcome } from "~/core/outcome";
import { showFailure } from "~/core/toast";
import { profilePicture } from "~/data/account/profile-picture";
import { session } from "~/data/session/session";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { useDraft } from "~/ui/hooks/use-draft";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";
import { WritingBar } from "~/ui/text/writing-bar";
import { text } from "./texts";

const longest = 500;

interface CommentComposerProps {
  postId: string;
  field: RefObject<HTMLTextAreaElement | null>;
  onSend: (message: string) => Promise<Outcome<unknown>>;
}

/** Where a comment is written. A text that can't be sent stays there. */
export function CommentComposer({ postId, field, onSend }: CommentComposerProps) {
  const { words, write, handOver } = useDraft(`comment ${postId}`);
  const isSignedIn = useIsSignedIn();
  const send = async () => {
    if (!words.trim() || !(await ensureSignedIn())) return;
    const sent = onSend(words).then((outcome) => {
      if (!outcome.ok) showFailure(outcome);
      return outcome.ok;
    });
    await handOver(sent);
  };
  return (
    <WritingBar
      field={field}
      value={words}
      hint={text("Write a comment…")}
      longest={longest}
      onChange={write}
      onSend={() => void send()}
      before={
        <PageAvatar name={isSignedIn ? session().userName : null} picture={profilePicture.link} radius={17} />
      }
    />
  );
}
