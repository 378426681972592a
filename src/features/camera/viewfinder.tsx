import IconCameraOff from "@tabler/icons-react/icons/IconCameraOff";
import { type CSSProperties, type MouseEvent, type ReactNode, useEffect, useRef, useState } from "react";
import { localDigits } from "~/core/translations";
import { filterLayer } from "~/media/item-layers";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Notice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { LayerView, placeStyle } from "~/ui/media/layer-view";
import { listenToGesture } from "~/ui/motion/gesture";
import styles from "./camera.module.css";
import type { CameraSession } from "./camera-session";
import type { Frame } from "./camera-setup";
import { text } from "./texts";

interface ViewfinderProps {
  session: CameraSession;
  frame?: Frame;
  /** Lies over the picture. */
  children: ReactNode;
}

/** What the camera sees, as it will come out. Two fingers bring it closer, a tap sharpens what lies under it. */
export function Viewfinder({ session, frame, children }: ViewfinderProps) {
  const { camera } = session;
  const { status, canFocus } = useNotifier(camera.state);
  const { filters, countdown, zoom, recording } = useNotifier(session.state);
  const surface = useRef<HTMLButtonElement>(null);
  const [focus, setFocus] = useState<{ x: number; y: number; key: number } | null>(null);

  useEffect(() => {
    const own = surface.current!;
    own.prepend(camera.video);
    let start = 1;
    return listenToGesture(own, {
      start: () => {
        start = camera.zoom;
      },
      update: ({ scale }) => scale !== 1 && session.zoomTo(start * scale),
      end() {},
    });
  }, [camera, session]);

  const sharpen = ({ currentTarget, clientX, clientY, timeStamp }: MouseEvent) => {
    if (!canFocus || status !== "open") return;
    const { left, top, width, height } = currentTarget.getBoundingClientRect();
    const [x, y] = [(clientX - left) / width, (clientY - top) / height];
    setFocus({ x, y, key: timeStamp });
    void camera.focusAt(x, y);
  };
  const shape = frame ? frame.width / frame.height : recording?.shape;
  const ratio = shape ? ({ "--ratio": shape } as CSSProperties) : undefined;
  return (
    <div className={styles.viewfinder} data-apart={frame?.beside ? "" : undefined}>
      <div className={styles.place}>
        <div className={styles.frame} style={ratio}>
          {frame?.beside}
          <button
            ref={surface}
            type="button"
            tabIndex={-1}
            className={styles.surface}
            style={frame?.box && placeStyle(frame.box)}
            aria-label={text("Focus here")}
            onClick={sharpen}
          >
            {filters.map(({ name, file }) => (
              <LayerView key={name} layer={filterLayer(file)} />
            ))}
            {focus && (
              <span
                key={focus.key}
                className={styles.focus}
                style={{ left: `${focus.x * 100}%`, top: `${focus.y * 100}%` }}
              />
            )}
          </button>
        </div>
      </div>
      {status === "opening" && <Spinner />}
      {countdown > 0 && (
        <div key={countdown} className={styles.countdown} role="timer">
          {localDigits(countdown)}
        </div>
      )}
      {status === "refused" && (
        <Notice
          Icon={IconCameraOff}
          title={text("Tavlo can’t use the camera")}
          message={text(
            "Allow camera and microphone to take photos and videos. You may have to do so in your browser’s settings for this page.",
          )}
          action={text("Try again")}
          onAction={() => void camera.open()}
        />
      )}
      {status === "missing" && (
        <Notice
          Icon={IconCameraOff}
          message={text("The camera can’t be opened. Perhaps another app is using it.")}
          action={text("Try again")}
          onAction={() => void camera.open()}
        />
      )}
      {status === "open" && zoom !== 1 && (
        <button
          type="button"
          className={styles.zoom}
          aria-label={text("Reset zoom")}
          onClick={() => session.zoomTo(1)}
        >
          {`${localDigits(zoom.toFixed(1))}×`}
        </button>
      )}
      {children}
    </div>
  );
}
