import { type Ref, useEffect, useState } from "react";
import { onReconnected } from "~/platform/device";
import styles from "./image.module.css";

const retries = 3;

/** Hosts that let their pictures be seen but not read. They are shown all the same, without a copy on the device. */
const closedHosts = new Set<string>();
const hostOf = (url: string) => /^https?:\/\/[^/]+/.exec(url)?.[0] ?? "";

export interface RemoteImageProps {
  url: string;
  /** Without one a small picture keeps its size, and a large one is shown whole. */
  fit?: "cover" | "contain" | "fill";
  /** "eager" for what stands beside the screen and may come into view at any moment. */
  loading?: "lazy" | "eager";
  /** Its width by its height: a larger one fails and stays hidden, for it would fill the phone's memory. */
  mostPixels?: number;
  onLoad?: () => void;
  onFailed?: () => void;
  ref?: Ref<HTMLImageElement>;
}

/**
 * The picture alone, as large as the box around it. A failed download is tried again before it counts, and once more
 * when there is a connection.
 */
export const RemoteImage = (props: RemoteImageProps) => <Attempts key={props.url} {...props} />;

function Attempts({ url, fit, loading = "lazy", mostPixels, onLoad, onFailed, ref }: RemoteImageProps) {
  const [failures, setFailures] = useState(0);
  const host = hostOf(url);
  const isLast = failures === retries;
  const hasFailed = failures > retries;
  useEffect(() => (hasFailed ? onReconnected(() => setFailures(0)) : undefined), [hasFailed]);
  if (hasFailed) return null;
  return (
    <img
      key={failures}
      ref={ref}
      src={url}
      alt=""
      crossOrigin={isLast || closedHosts.has(host) ? undefined : "anonymous"}
      decoding="async"
      loading={loading}
      draggable={false}
      className={styles.image}
      style={{ objectFit: fit, visibility: mostPixels ? "hidden" : undefined }}
      onLoad={({ currentTarget: { naturalWidth, naturalHeight, style } }) => {
        if (isLast) closedHosts.add(host);
        if (mostPixels && naturalWidth * naturalHeight > mostPixels) return onFailed?.();
        if (mostPixels) style.visibility = "visible";
        onLoad?.();
      }}
      onError={({ currentTarget }) => {
        // Else the browser's mark of a broken picture shows in its place.
        currentTarget.style.visibility = "hidden";
        if (isLast) onFailed?.();
        setTimeout(() => setFailures(failures + 1), isLast ? 0 : 100);
      }}
    />
  );
}
