/*
 * Opens the camera screen in the set-ups for a chat, a story and a duet, and shows what came back.
 * Each set-up is a function from `close` to a screen; `openCamera` puts that screen on the
 * navigation and waits for it to close with a result. The result lands in `taken`, which feeds the
 * preview and, if it is a video, offers the duet that films beside it.
 */
import { type ReactNode, useState } from "react";
import { CameraScreen } from "~/features/camera/camera-screen";
import type { Taken } from "~/features/camera/camera-setup";
import { Player } from "~/media/player";
import { PillButton } from "~/ui/buttons/action-buttons";
import { open } from "~/ui/navigation/navigation";
import { Example } from "../example";

/**
 * One function serves as both `onTaken` and `onClose`: called with something taken it hands that
 * over, called without it the screen closes with no result.
 */
type Close = (taken?: Taken) => void;

const chatCamera = (close: Close) => <CameraScreen takes="hold" tools={[]} onTaken={close} onClose={close} />;

const storyCamera = (close: Close) => (
  <CameraScreen
    takes="either"
    tools={["timer", "flash", "filters", "effects", "sound"]}
    longest={15}
    frame={{ width: 406, height: 720 }}
    onTaken={close}
    onClose={close}
  />
);

/** Films beside the video that was taken last. */
function duetCamera(video: File, close: Close) {
  const player = new Player(video);
  player.element.style.cssText = "position: absolute; right: 0; width: 50%; height: 100%";
  // Both ways out of the duet lead through here, so the player is disposed of whether or not
  // something was filmed.
  const end = (taken?: Taken) => {
    player.dispose();
    close(taken);
  };
  // The box is in shares of the frame: it covers the left half, 360 of 720, at the full height of
  // 640. The player's element is styled to fill the right half. React may call the ref with null
  // when the place goes, hence the `?.`.
  return (
    <CameraScreen
      takes="videos"
      tools={["filters"]}
      along={{ player, withMicrophone: true }}
      frame={{
        ...{ width: 720, height: 640, box: { x: 0, y: 0, width: 0.5, height: 1 } },
        beside: <div ref={(place) => place?.append(player.element)} />,
      }}
      onTaken={end}
      onClose={end}
    />
  );
}

export default function Camera() {
  const [taken, setTaken] = useState<Taken | null>(null);
  const openCamera = async (camera: (close: Close) => ReactNode) => {
    const taken = await open<Taken>("screen", ({ close }) => camera(close), { overTabs: true }).closed;
    // Leaving the camera without a result keeps the picture or video from before.
    if (taken) setTaken(taken);
  };
  const url = taken && URL.createObjectURL(taken.file);
  return (
    <Example title="As features open it">
      <PillButton onClick={() => void openCamera(chatCamera)}>Chat</PillButton>
      <PillButton onClick={() => void openCamera(storyCamera)}>Story</PillButton>
      {taken?.file.type.startsWith("video") && (
        <PillButton onClick={() => void openCamera((close) => duetCamera(taken.file, close))}>
          Duet
        </PillButton>
      )}
      {url && <output>{taken.played?.map((second) => second.toFixed(1)).join(" to ") ?? "Photo"}</output>}
      {url &&
        (taken.played ? (
          <video src={url} width={200} muted autoPlay loop />
        ) : (
          <img src={url} alt="" width={200} />
        ))}
    </Example>
  );
}
