import IconCameraRotate from "@tabler/icons-react/icons/IconCameraRotate";
import IconPlayerPauseFilled from "@tabler/icons-react/icons/IconPlayerPauseFilled";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import IconReload from "@tabler/icons-react/icons/IconReload";
import IconX from "@tabler/icons-react/icons/IconX";
import { type ReactNode, useState } from "react";
import { clockTime } from "~/core/clock-time";
import { GlassButton } from "~/ui/buttons/glass-button";
import { IconButton } from "~/ui/buttons/icon-button";
import { FilterStrip } from "~/ui/color-filters/filter-strip";
import { toggleFilter } from "~/ui/color-filters/toggle-filter";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { useBack } from "~/ui/navigation/navigation";
import { SafeArea } from "~/ui/navigation/safe-area";
import styles from "./camera.module.css";
import { CameraSession, type Mode } from "./camera-session";
import type { CameraSetup, Taken } from "./camera-setup";
import { CaptureButton } from "./capture-button";
import { FiltersButton } from "./filters-button";
import type { Recording } from "./recording";
import { SoundButton } from "./sound-button";
import { text } from "./texts";
import { ToolColumn } from "./tool-column";
import { Viewfinder } from "./viewfinder";

interface CameraScreenProps extends CameraSetup {
  onTaken: (taken: Taken) => void;
  onClose: () => void;
  /** Further buttons of the tool column. */
  children?: ReactNode;
}

/** The camera over the whole app. */
export function CameraScreen({ onTaken, onClose, children, ...setup }: CameraScreenProps) {
  const { takes, tools, frame, canStartOver } = setup;
  const session = useOwn(() => new CameraSession(setup, onTaken));
  const state = useNotifier(session.state);
  const camera = useNotifier(session.camera.state);
  const effects = useNotifier(session.effects);
  const [showsFilters, setShowsFilters] = useState(false);
  const { mode, filters, recording, countdown } = state;
  const isBusy = recording !== null || countdown > 0;
  const isThere = camera.status === "open" || camera.status === "opening";

  // What was recorded isn't lost by a slip.
  useBack(() => {
    if (countdown > 0) void session.shoot();
    else if (recording) session.finish();
    else if (showsFilters) setShowsFilters(false);
    else return false;
    return true;
  });

  const openFilters = () => {
    setShowsFilters(!showsFilters);
    if (tools.includes("effects")) session.loadEffects().catch(reportError);
  };
  const colors = (
    <FilterStrip
      chosen={filters.map(({ name }) => name)}
      onChoose={(filter) => session.setFilters(toggleFilter(filters, filter))}
    />
  );
  const modes: readonly { mode: Mode; name: string }[] = [
    { mode: "photo", name: text("Photo") },
    { mode: "video", name: text("Video") },
  ];
  return (
    <div className={styles.screen} data-theme="dark">
      <SafeArea>
        <div className={styles.room}>
          <Viewfinder session={session} frame={frame}>
            {!isBusy && (
              <div className={styles.top}>
                <IconButton name={text("Close")} onClick={onClose}>
                  <IconX size={28} />
                </IconButton>
                {mode === "video" && tools.includes("sound") && <SoundButton session={session} />}
                <ToolColumn session={session} tools={tools}>
                  {effects && <effects.views.EffectTools effects={effects.own} />}
                  {children}
                </ToolColumn>
              </div>
            )}
            {recording && canStartOver && (
              <div className={styles.top}>
                <StartOverButton session={session} recording={recording} />
              </div>
            )}
            {recording && <RecordingTime recording={recording} isHeld={takes === "hold"} />}
            {(isThere || recording) && (
              <div className={styles.bottom}>
                {showsFilters &&
                  !isBusy &&
                  (effects ? <effects.views.EffectsPanel effects={effects.own} colors={colors} /> : colors)}
                <div className={styles.controls}>
                  {recording
                    ? takes !== "hold" && <PauseButton session={session} recording={recording} />
                    : tools.includes("filters") && (
                        <FiltersButton
                          hasEffects={tools.includes("effects")}
                          aria-expanded={showsFilters}
                          disabled={isBusy}
                          onClick={openFilters}
                        />
                      )}
                  <CaptureButton session={session} isHeld={takes === "hold"} />
                  {camera.hasOtherLens && (
                    <GlassButton
                      className={styles.round}
                      name={text("Switch camera")}
                      disabled={countdown > 0}
                      onClick={() => void session.flip()}
                    >
                      <IconCameraRotate size={26} />
                    </GlassButton>
                  )}
                </div>
                {takes === "hold" && (
                  <p className={styles.advice} data-busy={isBusy || undefined}>
                    {text("Tap for a photo, hold for a video")}
                  </p>
                )}
              </div>
            )}
          </Viewfinder>
        </div>
        {takes === "either" && (
          <div
            className={styles.modes}
            role="tablist"
            aria-label={text("Photo or video")}
            data-busy={isBusy || undefined}
          >
            {modes.map((one) => (
              <button
                key={one.mode}
                type="button"
                role="tab"
                aria-selected={mode === one.mode}
                disabled={isBusy}
                onClick={() => session.setMode(one.mode)}
              >
                {one.name}
              </button>
            ))}
          </div>
        )}
      </SafeArea>
    </div>
  );
}

/** What is left of it. While a finger has to hold out, what it has reached. */
function RecordingTime({ recording, isHeld }: { recording: Recording; isHeld: boolean }) {
  const { seconds, isPaused } = useNotifier(recording.state);
  return (
    <div className={styles.time} role="timer" data-paused={isPaused || undefined}>
      {clockTime(isHeld ? seconds : recording.longest - seconds)}
    </div>
  );
}

interface RecordingButtonProps {
  session: CameraSession;
  recording: Recording;
}

function StartOverButton({ session, recording }: RecordingButtonProps) {
  const ask = async () => {
    recording.pause();
    const question = text("Throw this video away and record again?");
    if (await confirm({ question, accept: text("Start over") })) session.startOver();
  };
  return (
    <IconButton name={text("Start over")} onClick={() => void ask()}>
      <IconReload size={28} />
    </IconButton>
  );
}

function PauseButton({ session, recording }: RecordingButtonProps) {
  const { isPaused } = useNotifier(recording.state);
  const { status } = useNotifier(session.camera.state);
  return (
    <GlassButton
      className={styles.round}
      name={isPaused ? text("Continue") : text("Pause")}
      disabled={isPaused && status !== "open"}
      onClick={() => (isPaused ? void session.resume() : recording.pause())}
    >
      {isPaused ? <IconPlayerPlayFilled size={24} /> : <IconPlayerPauseFilled size={24} />}
    </GlassButton>
  );
}
