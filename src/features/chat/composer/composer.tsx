import { useEffect, useEffectEvent, useRef } from "react";
import { showToast } from "~/core/toast";
import { isPdf } from "~/media/file-signature";
import { onPaused } from "~/platform/life-cycle";
import { IconButton } from "~/ui/buttons/icon-button";
import { useDraft } from "~/ui/hooks/use-draft";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { sayMicrophoneIsNeeded } from "~/ui/media/microphone-needed";
import { useIsInView } from "~/ui/navigation/navigation";
import { WritingBar } from "~/ui/text/writing-bar";
import { sendVoice } from "../send-media";
import { text } from "../texts";
import { RecordingTimer } from "../voice/recording-timer";
import { VoiceButton } from "../voice/voice-button";
import { VoiceRecorder } from "../voice/voice-recorder";
import { voices } from "../voice/voices";
import { type Offer, offerDocument, offerMedia } from "./offer";
import { tools } from "./tools";

/** In milliseconds: who taps twice on "Send" doesn't want to speak. */
const restAfterSending = 500;

/** Where a message is written or spoken. What isn't sent is found again in the same conversation. */
export function Composer({ chat, onSent }: Offer) {
  const field = useRef<HTMLTextAreaElement>(null);
  const { words, write, handOver } = useDraft(chat.draft);
  const sentAt = useRef(Number.NEGATIVE_INFINITY);
  const send = () => {
    if (!words) return;
    sentAt.current = performance.now();
    voices.close();
    void handOver(chat.say(words).then(() => true));
    onSent();
  };

  const offerShared = useEffectEvent(async () => {
    const { shared } = chat;
    chat.shared = null;
    if (!shared) return;
    const offer = (await isPdf(shared)) ? offerDocument : offerMedia;
    await offer({ chat, onSent }, shared);
  });
  useEffect(() => void offerShared(), []);

  const recorder = useOwn(
    () =>
      new VoiceRecorder(
        (sound, seconds) => {
          if (seconds < 1) return showToast(text("A voice message must be at least a second long."));
          void sendVoice(chat.peer, sound, seconds);
          onSent();
        },
        () =>
          showToast(text("Recording has stopped: a call or another app is using the microphone."), {
            seconds: 4,
          }),
      ),
  );
  const seconds = useNotifier(recorder.seconds);
  const isInView = useIsInView();
  // Nobody is recorded who has turned to something else.
  useEffect(() => (isInView ? onPaused(() => recorder.close()) : recorder.close()), [recorder, isInView]);
  const speak = async (at: number) => {
    if (at - sentAt.current < restAfterSending) return;
    if (!(await recorder.record())) sayMicrophoneIsNeeded();
  };
  const sendSpoken = () => {
    if (seconds! >= 1) sentAt.current = performance.now();
    void recorder.finish();
  };

  return (
    <WritingBar
      isChat
      field={field}
      value={words}
      hint={text("Message…")}
      onChange={write}
      onSend={send}
      onFocus={() => voices.close()}
      tools={tools
        .filter(({ makesRoom }) => !words || !makesRoom)
        .map(({ name, Icon, use }) => (
          <IconButton key={name()} name={name()} onClick={() => use({ chat, onSent })}>
            <Icon size={24} />
          </IconButton>
        ))}
      instead={seconds !== null && <RecordingTimer seconds={seconds} onCancel={() => recorder.close()} />}
      action={
        (seconds !== null || !words) && (
          <VoiceButton isRecording={seconds !== null} onBegin={(at) => void speak(at)} onSend={sendSpoken} />
        )
      }
    />
  );
}
