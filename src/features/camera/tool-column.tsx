import IconBolt from "@tabler/icons-react/icons/IconBolt";
import IconBoltFilled from "@tabler/icons-react/icons/IconBoltFilled";
import IconBoltOff from "@tabler/icons-react/icons/IconBoltOff";
import IconStopwatch from "@tabler/icons-react/icons/IconStopwatch";
import type { ReactNode } from "react";
import { localDigits } from "~/core/translations";
import { useNotifier } from "~/ui/hooks/use-notifier";
import styles from "./camera.module.css";
import type { CameraSession } from "./camera-session";
import type { CameraTool } from "./camera-setup";
import { text } from "./texts";

interface ToolColumnProps {
  session: CameraSession;
  tools: readonly CameraTool[];
  children: ReactNode;
}

/** Flash and self-timer, where a tap leads to the next setting, and what the camera's opener adds. */
export function ToolColumn({ session, tools, children }: ToolColumnProps) {
  const { mode, flash, timer } = useNotifier(session.state);
  const { hasLight } = useNotifier(session.camera.state);
  const flashes = {
    off: { name: text("Flash: off"), Icon: IconBoltOff },
    on: { name: text("Flash: on"), Icon: IconBoltFilled },
    auto: { name: text("Flash: automatic"), Icon: IconBolt },
  };
  const { name, Icon } = flashes[flash];
  return (
    <div className={styles.tools}>
      {mode === "photo" && tools.includes("timer") && (
        <button
          type="button"
          aria-label={
            timer > 0 ? text("Self-timer: {seconds} seconds", { seconds: timer }) : text("Self-timer: off")
          }
          data-on={timer > 0 || undefined}
          onClick={() => session.nextTimer()}
        >
          <IconStopwatch size={26} />
          {timer > 0 && <span>{localDigits(timer)}</span>}
        </button>
      )}
      {hasLight && tools.includes("flash") && (
        <button
          type="button"
          aria-label={name}
          data-on={flash !== "off" || undefined}
          onClick={() => session.nextFlash()}
        >
          <Icon size={26} />
          {flash === "auto" && <span>A</span>}
        </button>
      )}
      {children}
    </div>
  );
}
