/*
 * Draws the camera's shutter button and passes what is done with it to the session: a click calls
 * `shoot`, and with `isHeld` a long press calls `hold`, then `letGo`. It keeps no state of its
 * own; name, ring and availability follow the notifiers of session, recording, effects and camera.
 */
import { Notifier } from "~/core/notifier";
import { useLongPress } from "~/ui/hooks/use-long-press";
import { useNotifier } from "~/ui/hooks/use-notifier";
import styles from "./camera.module.css";
import type { CameraSession } from "./camera-session";
import type { EffectsState } from "./effects/effects";
import { text } from "./texts";

/**
 * Hooks must run on every render, so this is what gets read while nothing is recorded.
 */
const still = new Notifier({ seconds: 0, isPaused: false });
const noEffects = new Notifier<EffectsState>({ worn: null, loading: null });
const radius = 39;
/**
 * About 245. The dash is as long as the ring and shifted by the unused share: after 15 of 60
 * seconds by 184, which leaves a quarter drawn.
 */
const length = 2 * Math.PI * radius;

interface CaptureButtonProps {
  session: CameraSession;
  /** Films as long as a finger rests on it. */
  isHeld: boolean;
}

/** Takes the photo, begins the video and ends it; its ring shows how much of the video's time is used. */
export function CaptureButton({ session, isHeld }: CaptureButtonProps) {
  const { mode, recording, countdown, isTaking } = useNotifier(session.state);
  const { seconds } = useNotifier(recording?.state ?? still);
  const { loading } = useNotifier(useNotifier(session.effects)?.own.state ?? noEffects);
  const { status } = useNotifier(session.camera.state);
  const hold = useLongPress(() => void session.hold(), { afterMs: 300, onEnd: () => session.letGo() });
  const name = () => {
    if (countdown > 0) return text("Cancel");
    if (recording) return text("End the video");
    return mode === "photo" ? text("Take a photo") : text("Record a video");
  };
  // A recording can still be ended when the camera is no longer open or an effect is loading,
  // hence the exception in `disabled`.
  return (
    <button
      type="button"
      className={styles.capture}
      aria-label={name()}
      data-mode={mode}
      data-recording={recording !== null || undefined}
      data-taking={isTaking || undefined}
      disabled={(status !== "open" || loading !== null) && !recording}
      onClick={() => void session.shoot()}
      {...(isHeld && hold)}
    >
      <svg width={84} height={84} aria-hidden="true">
        <circle cx={42} cy={42} r={radius} />
        {recording && (
          <circle
            cx={42}
            cy={42}
            r={radius}
            strokeDasharray={length}
            strokeDashoffset={length * (1 - seconds / recording.longest)}
          />
        )}
      </svg>
      <span />
    </button>
  );
}
