import { Notifier } from "~/core/notifier";
import { frameTrack } from "./frame-track";

export type Lens = "front" | "back";

export interface CameraState {
  /** "refused": the user or the browser keeps the camera from the app. "missing": there is none that works. */
  readonly status: "opening" | "open" | "refused" | "missing";
  readonly lens: Lens;
  readonly hasOtherLens: boolean;
  /** It can light up what it sees. */
  readonly hasLight: boolean;
  readonly canFocus: boolean;
}

/** What browsers know of cameras beyond the common type definitions. */
interface Abilities extends MediaTrackCapabilities {
  zoom?: { min: number; max: number };
  torch?: boolean;
  focusMode?: readonly string[];
  pointsOfInterest?: unknown;
}

type Wish = Partial<{
  zoom: number;
  torch: boolean;
  focusMode: string;
  pointsOfInterest: readonly { x: number; y: number }[];
}>;

/** A photo shows more than a video, whose pictures have to keep pace. */
const details = {
  photo: { width: { ideal: 1920 }, height: { ideal: 1080 }, frameRate: { ideal: 30 } },
  video: { width: { ideal: 1280 }, height: { ideal: 720 }, frameRate: { ideal: 30 } },
};
const farthestZoom = 8;
/** How far a picture is enlarged where the camera itself can't come closer. */
const largestEnlargement = 4;
/** Pixels along the shorter side of a recording, at most. */
const recordedSide = 720;

/**
 * The phone's camera. Pictures and recordings show what `view` shows, in its shape: a front camera as a mirror, and as
 * close as it was brought.
 */
export class Camera {
  /** What the lens sees. */
  readonly video: HTMLVideoElement = document.createElement("video");
  readonly state = new Notifier<CameraState>({
    ...{ status: "opening", lens: "front", hasOtherLens: false, hasLight: false, canFocus: false },
  });
  #stream: MediaStream | null = null;
  #detail = details.photo;
  /** The latest request: the answer to an earlier one comes too late. */
  #asked: object | null = null;
  /** What an effect has made of the video. */
  #drawn: HTMLCanvasElement | null = null;
  #zoom = 1;
  #enlargement = 1;
  /** The camera's own zoom when it opened. */
  #startZoom = 1;

  constructor() {
    this.video.muted = true;
    this.video.playsInline = true;
  }

  /** The picture that the user sees. */
  get view(): HTMLVideoElement | HTMLCanvasElement {
    return this.#drawn ?? this.video;
  }

  /** A canvas takes the place of the video, also in what is being recorded; without one it comes back. */
  show(drawn: HTMLCanvasElement | null): void {
    const before = this.view;
    this.#drawn = drawn;
    if (before === this.view) return;
    before.replaceWith(this.view);
    this.#enlarge();
  }

  async open(lens: Lens = this.state.value.lens): Promise<void> {
    const before = this.#track?.getSettings().deviceId;
    this.close();
    const request = {};
    this.#asked = request;
    this.state.set({ ...this.state.value, status: "opening", lens });
    try {
      const stream = await this.#find(lens, before);
      if (this.#asked !== request) return stop(stream);
      this.#stream = stream;
      // Another app has taken it, or it was unplugged.
      this.#track!.onended = () => this.state.set({ ...this.state.value, status: "missing" });
      this.video.srcObject = stream;
      await this.video.play();
      const cameras = (await devices()).length;
      if (this.#asked !== request) return;
      const abilities = this.#abilities;
      this.#startZoom = (this.#track!.getSettings() as Wish).zoom ?? 1;
      this.zoomTo(1);
      this.state.set({
        status: "open",
        lens,
        hasOtherLens: cameras > 1,
        hasLight: abilities.torch === true,
        canFocus:
          abilities.pointsOfInterest !== undefined || abilities.focusMode?.includes("single-shot") === true,
      });
    } catch (error) {
      if (this.#asked !== request) return;
      const isRefused = error instanceof DOMException && error.name === "NotAllowedError";
      this.state.set({ ...this.state.value, status: isRefused ? "refused" : "missing" });
    }
  }

  flip = (): Promise<void> => this.open(this.state.value.lens === "front" ? "back" : "front");

  /** The phone's sign that the camera is on goes out. It can be opened again. */
  close(): void {
    this.#asked = null;
    if (this.#stream) stop(this.#stream);
    this.#stream = null;
    this.video.srcObject = null;
  }

  async prepareFor(kind: keyof typeof details): Promise<void> {
    this.#detail = details[kind];
    await this.#wish({});
  }

  get zoom(): number {
    return this.#zoom;
  }

  /** 1 shows all that the camera sees. */
  zoomTo(zoom: number): void {
    const range = this.#abilities.zoom;
    const most = range ? Math.min(farthestZoom, range.max / this.#startZoom) : largestEnlargement;
    this.#zoom = Math.min(Math.max(zoom, range ? range.min / this.#startZoom : 1), most);
    this.#enlargement = range ? 1 : this.#zoom;
    if (range) void this.#wish({ zoom: this.#zoom * this.#startZoom });
    this.#enlarge();
  }

  #enlarge(): void {
    this.view.style.scale = `${this.#isMirror ? -this.#enlargement : this.#enlargement} ${this.#enlargement}`;
  }

  /** Sharpens what lies at this place of the view, in fractions of its size. */
  async focusAt(x: number, y: number): Promise<void> {
    const seen = this.#seen(this.#shape);
    const place = {
      x: (seen.x + (this.#isMirror ? 1 - x : x) * seen.width) / this.#size.width,
      y: (seen.y + y * seen.height) / this.#size.height,
    };
    await this.#wish({ pointsOfInterest: [place], focusMode: "single-shot" });
  }

  light = (isOn: boolean): Promise<void> => this.#wish({ torch: isOn });

  /** From 0, all black, to 1. */
  brightness(): number {
    const { context } = canvas(16, 16);
    context.drawImage(this.view, 0, 0, 16, 16);
    const { data } = context.getImageData(0, 0, 16, 16);
    return data.reduce((sum, value, index) => sum + (index % 4 === 3 ? 0 : value), 0) / (16 * 16 * 3 * 255);
  }

  async takePicture(): Promise<File> {
    const { width, height } = this.#seen(this.#shape);
    const { element, context } = canvas(Math.round(width), Math.round(height));
    this.#draw(context);
    const picture = await new Promise<Blob | null>((resolve) => element.toBlob(resolve, "image/jpeg", 0.92));
    if (!picture) throw new Error("The picture couldn't be written.");
    return new File([picture], `photo-${Date.now()}.jpg`, { type: picture.type });
  }

  /**
   * What the view shows, as a moving picture for a recorder. It goes on when another lens is opened. Drawing takes most of
   * the time of a slow phone, so the camera's own pictures are used wherever they are as the view shows them. A file
   * begins with the first picture that comes: `show` gives the one of this moment.
   */
  record(): { track: MediaStreamTrack; show: () => void; stop: () => void } {
    const shape = this.#shape;
    const whole = this.#seen(shape, 1);
    const scale = Math.min(1, recordedSide / Math.min(whole.width, whole.height));
    const [width, height] = [even(whole.width * scale), even(whole.height * scale)];
    const { element, context } = canvas(width, height);
    const recorded = frameTrack(element);
    const show = () => {
      const seen = this.#seen(shape);
      const isAsItIs =
        !this.#drawn &&
        !this.#isMirror &&
        Math.abs(seen.width - width) < 2 &&
        Math.abs(seen.height - height) < 2;
      if (isAsItIs && recorded.showPart) {
        recorded.showPart(this.video, { x: even(seen.x), y: even(seen.y), width, height });
      } else {
        this.#draw(context);
        recorded.showCanvas();
      }
    };
    let next = 0;
    const goOn = () => {
      show();
      next = this.video.requestVideoFrameCallback(goOn);
    };
    goOn();
    return {
      track: recorded.track,
      show,
      stop: () => {
        this.video.cancelVideoFrameCallback(next);
        recorded.track.stop();
      },
    };
  }

  get #track(): MediaStreamTrack | undefined {
    return this.#stream?.getVideoTracks()[0];
  }

  get #abilities(): Abilities {
    return this.#track?.getCapabilities?.() ?? {};
  }

  get #isMirror(): boolean {
    return this.state.value.lens === "front";
  }

  /** Of the view's picture, in its pixels. */
  get #size(): { width: number; height: number } {
    return this.#drawn ?? { width: this.video.videoWidth, height: this.video.videoHeight };
  }

  /** Width by height. */
  get #shape(): number {
    return this.view.clientWidth / this.view.clientHeight;
  }

  async #wish(wish: Wish): Promise<void> {
    // What a camera can't do it leaves.
    await this.#track
      ?.applyConstraints({ ...this.#detail, advanced: [wish as MediaTrackConstraintSet] })
      .catch(() => {});
  }

  async #find(lens: Lens, before: string | undefined): Promise<MediaStream> {
    const open = (wish: MediaTrackConstraints) =>
      navigator.mediaDevices.getUserMedia({
        video: { ...this.#detail, zoom: true, ...wish } as MediaTrackConstraints,
      });
    const stream = await open({ facingMode: lens === "front" ? "user" : "environment" });
    if (!before || stream.getVideoTracks()[0]!.getSettings().deviceId !== before) return stream;
    // A desktop's cameras don't tell which way they look.
    const other = (await devices()).find(({ deviceId }) => deviceId !== before);
    if (!other) return stream;
    stop(stream);
    return open({ deviceId: { exact: other.deviceId } });
  }

  /** The part of the camera's picture that a view of this shape shows, in its pixels. */
  #seen(shape: number, enlargement = this.#enlargement) {
    const whole = this.#size;
    const width = Math.min(whole.width, whole.height * shape) / enlargement;
    const height = width / shape;
    return { x: (whole.width - width) / 2, y: (whole.height - height) / 2, width, height };
  }

  #draw(context: CanvasRenderingContext2D): void {
    const { width, height } = context.canvas;
    const seen = this.#seen(width / height);
    context.setTransform(this.#isMirror ? -1 : 1, 0, 0, 1, this.#isMirror ? width : 0, 0);
    context.drawImage(this.view, seen.x, seen.y, seen.width, seen.height, 0, 0, width, height);
  }
}

function stop(stream: MediaStream): void {
  for (const track of stream.getTracks()) {
    // Browsers keep the track, and with it whoever listens to it.
    track.onended = null;
    track.stop();
  }
}

const devices = async (): Promise<readonly MediaDeviceInfo[]> =>
  (await navigator.mediaDevices.enumerateDevices()).filter(({ kind }) => kind === "videoinput");

/** Browsers take a while to find the phone's cameras the first time. Whoever may need one soon lets them begin. */
export const lookForCameras = (): void => void devices().catch(() => {});

/** Videos have no odd sides. */
const even = (length: number) => 2 * Math.floor(length / 2);

function canvas(width: number, height: number) {
  const element = document.createElement("canvas");
  Object.assign(element, { width, height });
  return { element, context: element.getContext("2d", { alpha: false })! };
}
