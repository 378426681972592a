import { Notifier } from "~/core/notifier";
import type { Part } from "./composition";
import { frameTrack } from "./frame-track";
import { evenDown, type Size } from "./sizes";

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

type Area = Record<"x" | "y", number> & Size;

/** What the user sees of a video or canvas, in its own pixels. */
interface Shown {
  readonly source: HTMLVideoElement | HTMLCanvasElement;
  readonly area: Area;
  readonly isMirrored: boolean;
}

/** What an effect makes of the camera's pictures. */
export interface DrawnView {
  readonly element: HTMLCanvasElement;
  /** Draws the last picture once more, in another size. */
  redraw(size: Size): void;
}

/**
 * The phone's camera. Pictures and recordings are as the user sees them, in the shape of the view: a front camera as a
 * mirror, as close as it was brought, and with the effect that is on.
 */
export class Camera {
  /** What the lens sees, for the screen. */
  readonly video: HTMLVideoElement = document.createElement("video");
  readonly state = new Notifier<CameraState>({
    ...{ status: "opening", lens: "front", hasOtherLens: false, hasLight: false, canFocus: false },
  });
  #stream: MediaStream | null = null;
  #detail = details.photo;
  /** The latest request: the answer to an earlier one comes too late. */
  #asked: object | null = null;
  /** Covers the video. */
  #drawn: DrawnView | null = null;
  #onPictureShown = () => {};
  #zoom = 1;
  #enlargement = 1;
  /** The camera's own zoom when the lens was first opened. */
  #startZoom: number | null = null;
  #isLit = false;

  constructor(lens: Lens = "front") {
    this.state.set({ ...this.state.value, lens });
    this.video.muted = true;
    this.video.playsInline = true;
    // Firefox would lay a button of its own over it.
    this.video.disablePictureInPicture = true;
  }

  /** Whoever draws effects calls this after each picture; null uncovers the video. */
  show(drawn: DrawnView | null): void {
    if (drawn !== this.#drawn) this.#drawn?.element.remove();
    this.#drawn = drawn;
    // A video that leaves the page would pause.
    if (drawn && !drawn.element.isConnected) this.video.after(drawn.element);
    if (drawn) this.#onPictureShown();
  }

  /** The lens that was open before comes back as close as it was left. What was lit is lit again, with either lens. */
  async open(lens: Lens = this.state.value.lens): Promise<void> {
    const before = this.#track?.getSettings().deviceId;
    this.close();
    if (lens !== this.state.value.lens) {
      this.#zoom = 1;
      this.#startZoom = null;
    }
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
      this.#startZoom ??= (this.#track!.getSettings() as Wish).zoom ?? 1;
      this.zoomTo(this.#zoom);
      if (this.#isLit) void this.light(true);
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
    this.#drawn?.element.remove();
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
    const start = this.#startZoom ?? 1;
    const most = range ? Math.min(farthestZoom, range.max / start) : largestEnlargement;
    this.#zoom = Math.min(Math.max(zoom, range ? range.min / start : 1), most);
    this.#enlargement = range ? 1 : this.#zoom;
    if (range) void this.#wish({ zoom: this.#zoom * start });
    this.video.style.scale = `${this.#isMirror ? -this.#enlargement : this.#enlargement} ${this.#enlargement}`;
  }

  /** Sharpens what lies at this place of the view, in fractions of its size. */
  async focusAt(x: number, y: number): Promise<void> {
    const { part, isMirrored } = this.seen;
    const place = {
      x: part.x + (isMirrored ? 1 - x : x) * part.width,
      y: part.y + y * part.height,
    };
    await this.#wish({ pointsOfInterest: [place], focusMode: "single-shot" });
  }

  light(isOn: boolean): Promise<void> {
    this.#isLit = isOn;
    return this.#wish({ torch: isOn });
  }

  /** From 0, all black, to 1. */
  brightness(): number {
    const { context } = canvas({ width: 16, height: 16 });
    this.drawPlain(context);
    const { data } = context.getImageData(0, 0, 16, 16);
    return data.reduce((sum, value, index) => sum + (index % 4 === 3 ? 0 : value), 0) / (16 * 16 * 3 * 255);
  }

  async takePicture(): Promise<File> {
    const { area } = this.#plain(this.#shape);
    const size = { width: Math.round(area.width), height: Math.round(area.height) };
    const { element, context } = canvas(size);
    this.#drawn?.redraw(size);
    draw(this.#shown(size.width / size.height), context);
    const picture = await new Promise<Blob | null>((resolve) => element.toBlob(resolve, "image/jpeg", 0.92));
    if (!picture) throw new Error("The picture couldn't be written.");
    return new File([picture], `photo-${Date.now()}.jpg`, { type: picture.type });
  }

  /**
   * What the view shows, as a moving picture for a recorder. It goes on when another lens is opened. Drawing takes most of
   * the time of a slow phone, so the camera's own pictures are used wherever they are as the view shows them. A file
   * begins with the first picture that comes: `show` gives the one of this moment.
   */
  record(): { track: MediaStreamTrack; shape: number; show: () => void; stop: () => void } {
    const shape = this.#shape;
    const size = this.size;
    const { element, context } = canvas(size);
    const recorded = frameTrack(element);
    const add = () => {
      const shown = this.#shown(shape);
      const { source, area, isMirrored } = shown;
      const isAsItIs =
        !isMirrored && Math.abs(area.width - size.width) < 2 && Math.abs(area.height - size.height) < 2;
      if (isAsItIs && recorded.showPart) {
        recorded.showPart(source, { x: evenDown(area.x), y: evenDown(area.y), ...size });
      } else {
        draw(shown, context);
        recorded.showCanvas();
      }
    };
    let next = 0;
    const follow = () => {
      if (!this.#drawn) add();
      next = this.video.requestVideoFrameCallback(follow);
    };
    this.#onPictureShown = add;
    if (this.#drawn) {
      this.#drawn.redraw(size);
      add();
    }
    follow();
    return {
      track: recorded.track,
      shape,
      show: add,
      stop: () => {
        this.#onPictureShown = () => {};
        this.video.cancelVideoFrameCallback(next);
        recorded.track.stop();
      },
    };
  }

  /** Of what is recorded. */
  get size(): Size {
    const { width, height } = fitted(sizeOf(this.video), this.#shape);
    const scale = Math.min(1, recordedSide / Math.min(width, height));
    return { width: evenDown(width * scale), height: evenDown(height * scale) };
  }

  /** The part of the video that the user sees, in fractions of it. */
  get seen(): { part: Part; isMirrored: boolean } {
    const { area, isMirrored } = this.#plain(this.#shape);
    const { width, height } = sizeOf(this.video);
    return {
      part: {
        ...{ x: area.x / width, y: area.y / height },
        ...{ width: area.width / width, height: area.height / height },
      },
      isMirrored,
    };
  }

  /** Fills a canvas with what the user would see without an effect. */
  drawPlain(context: Drawing): void {
    draw(this.#plain(context.canvas.width / context.canvas.height), context);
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

  /** Width by height. */
  get #shape(): number {
    return this.video.clientWidth / this.video.clientHeight;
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

  #plain(shape: number): Shown {
    const area = fitted(sizeOf(this.video), shape, this.#enlargement);
    return { source: this.video, area, isMirrored: this.#isMirror };
  }

  #shown(shape: number): Shown {
    const source = this.#drawn?.element;
    return source ? { source, area: fitted(source, shape), isMirrored: false } : this.#plain(shape);
  }
}

type Drawing = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

function draw({ source, area, isMirrored }: Shown, context: Drawing): void {
  const { width, height } = context.canvas;
  context.setTransform(isMirrored ? -1 : 1, 0, 0, 1, isMirrored ? width : 0, 0);
  context.drawImage(source, area.x, area.y, area.width, area.height, 0, 0, width, height);
}

const sizeOf = ({ videoWidth, videoHeight }: HTMLVideoElement): Size => ({
  ...{ width: videoWidth, height: videoHeight },
});

/** The largest part of this shape around the middle, or a smaller one that is enlarged. */
function fitted(whole: Size, shape: number, enlargement = 1): Area {
  const width = Math.min(whole.width, whole.height * shape) / enlargement;
  const height = width / shape;
  return { x: (whole.width - width) / 2, y: (whole.height - height) / 2, width, height };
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

function canvas(size: Size) {
  const element = Object.assign(document.createElement("canvas"), size);
  return { element, context: element.getContext("2d", { alpha: false })! };
}
