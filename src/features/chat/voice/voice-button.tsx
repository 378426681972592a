import IconMicrophone from "@tabler/icons-react/icons/IconMicrophone";
import IconSend2 from "@tabler/icons-react/icons/IconSend2";
import { useRef } from "react";
import { IconButton } from "~/ui/buttons/icon-button";
import { text } from "../texts";

interface VoiceButtonProps {
  isRecording: boolean;
  /** Told when the finger came down, on the page's clock. */
  onBegin: (at: number) => void;
  onSend: () => void;
}

/** Begins a voice message as the finger comes down, since many speak while they hold it. The next tap sends it. */
export function VoiceButton({ isRecording, onBegin, onSend }: VoiceButtonProps) {
  /** The press that begins a message has a click, too, unless it's a long one. */
  const hasBegun = useRef(false);
  return (
    <IconButton
      name={text(isRecording ? "Send" : "Record a voice message")}
      onPointerDown={({ button, timeStamp }) => {
        hasBegun.current = !isRecording && button === 0;
        if (hasBegun.current) onBegin(timeStamp);
      }}
      onClick={({ detail, timeStamp }) => {
        const isOwn = hasBegun.current && detail > 0;
        hasBegun.current = false;
        if (isOwn) return;
        // Keys and screen readers only click.
        if (isRecording) onSend();
        else onBegin(timeStamp);
      }}
      onContextMenu={(event) => event.preventDefault()}
    >
      {isRecording ? (
        <IconSend2 size={26} color="var(--link)" />
      ) : (
        <IconMicrophone size={26} color="var(--link)" />
      )}
    </IconButton>
  );
}
