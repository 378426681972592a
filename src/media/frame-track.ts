/** A moving picture for a recorder, which is given one frame after the other. */
export interface FrameTrack {
  readonly track: MediaStreamTrack;
  /** Shows what is drawn on the canvas now. */
  showCanvas(): void;
  /** Shows a part of what a video or another canvas shows now. Nothing is drawn for that; null where the browser can't. */
  readonly showPart: ((source: HTMLVideoElement | HTMLCanvasElement, part: DOMRectInit) => void) | null;
}

/** Of today's browsers only Chromium takes frames as they are. The others look at the canvas. */
export function frameTrack(canvas: HTMLCanvasElement): FrameTrack {
  if (!("MediaStreamTrackGenerator" in window)) {
    const [track] = canvas.captureStream(30).getVideoTracks();
    return { track: track!, showCanvas() {}, showPart: null };
  }
  const track = new MediaStreamTrackGenerator({ kind: "video" });
  const writer = track.writable.getWriter();
  const show = (source: CanvasImageSource, visibleRect?: DOMRectInit) => {
    const frame = new VideoFrame(source, { timestamp: performance.now() * 1000, visibleRect });
    // The track may have ended meanwhile.
    writer.write(frame).catch(() => frame.close());
  };
  return { track, showCanvas: () => show(canvas), showPart: show };
}
