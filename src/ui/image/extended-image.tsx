import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import { useEffect, useState } from "react";
import { text } from "~/core/translations";
import { Spinner } from "../loading/spinner";
import styles from "./image.module.css";
import { RemoteImage, type RemoteImageProps } from "./remote-image";

interface Props extends Omit<RemoteImageProps, "onLoad" | "onFailed"> {
  /** In pixels. Without them the picture fills the box around it. */
  width?: number;
  height?: number;
  /** Says that the picture is loading or couldn't be loaded; otherwise its place stays empty. */
  enableLoadState?: boolean;
}

/** A picture from the network. A tap on a failed one tries again. */
export const ExtendedImage = (props: Props) => <States key={props.url} {...props} />;

function States({ width, height, enableLoadState = true, ...picture }: Props) {
  const [loadState, setLoadState] = useState<"loading" | "completed" | "failed">("loading");
  const [attempt, setAttempt] = useState(0);
  const retry = () => {
    setLoadState("loading");
    setAttempt(attempt + 1);
  };
  return (
    <span className={styles.box} style={{ width, height }}>
      <RemoteImage
        key={attempt}
        {...picture}
        onLoad={() => setLoadState("completed")}
        onFailed={() => setLoadState("failed")}
      />
      {enableLoadState && loadState === "loading" && (
        <span className={styles.loading}>
          <Spinner size={32} />
        </span>
      )}
      {enableLoadState && loadState === "failed" && (
        <button type="button" className={styles.failed} onClick={retry}>
          <IconRefresh size={20} aria-hidden />
          {text("Failed to load image")}
        </button>
      )}
    </span>
  );
}

/** A picture that lies on the device. */
export function FileImage({ file, fit }: { file: Blob; fit?: Props["fit"] }) {
  const [url, setUrl] = useState<string | null>(null);
  useEffect(() => {
    const address = URL.createObjectURL(file);
    setUrl(address);
    return () => URL.revokeObjectURL(address);
  }, [file]);
  return url && <ExtendedImage url={url} fit={fit} enableLoadState={false} />;
}
