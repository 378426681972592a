import { VideoSample } from "mediabunny";

/** One plane of a picture in half its width and height, each point the mean of four. */
function halvePlane(from: Uint8Array, stride: number, to: Uint8Array, width: number, height: number): void {
  for (let y = 0; y < height; y++) {
    let above = 2 * y * stride;
    let below = above + stride;
    for (let x = y * width; x < (y + 1) * width; x++) {
      to[x] = (from[above++]! + from[above++]! + from[below++]! + from[below++]! + 2) >> 2;
    }
  }
}

/**
 * A decoded picture in half its size, in place of the given one. Without a graphics chip that is several times faster
 * than to have a canvas draw a large picture small. Null where the picture has another form, as from such a chip.
 */
export async function halved(sample: VideoSample): Promise<VideoSample | null> {
  const { format, visibleRect, timestamp, rotation, flip, colorSpace } = sample;
  const [width, height] = [visibleRect.width / 2, visibleRect.height / 2];
  if (format !== "I420" || width % 2 || height % 2) return null;
  const whole = new Uint8Array(sample.allocationSize());
  const planes = await sample.copyTo(whole);
  const half = new Uint8Array((width * height * 3) / 2);
  let end = 0;
  for (const [index, { offset, stride }] of planes.entries()) {
    const [across, down] = index === 0 ? [width, height] : [width / 2, height / 2];
    halvePlane(whole.subarray(offset), stride, half.subarray(end), across, down);
    end += across * down;
  }
  sample.close();
  const size = { codedWidth: width, codedHeight: height };
  return new VideoSample(half, {
    format,
    ...size,
    timestamp,
    rotation,
    flip,
    colorSpace: colorSpace.toJSON(),
  });
}
