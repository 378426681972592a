import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import { useState } from "react";
import { text } from "../first-texts";
import { LateSpinner } from "../loading/spinner";
import styles from "./image.module.css";
import { RemoteImage, type RemoteImageProps } from "./remote-image";

export interface ImageViewProps extends RemoteImageProps {
  /** Its place stays empty while it loads, and where it couldn't be loaded. */
  isSilent?: boolean;
}

/** A picture from the network, as large as the box around it. A tap on a failed one tries again. */
export const ImageView = (props: ImageViewProps) => <Attempts key={props.url} {...props} />;

function Attempts({ isSilent = false, onLoad, onFailed, ...picture }: ImageViewProps) {
  const [state, setState] = useState<"loading" | "loaded" | "failed">("loading");
  const [attempt, setAttempt] = useState(0);
  const retry = () => {
    setState("loading");
    setAttempt(attempt + 1);
  };
  return (
    <span className={styles.box}>
      <RemoteImage
        key={attempt}
        {...picture}
        onLoad={() => {
          setState("loaded");
          onLoad?.();
        }}
        onFailed={() => {
          setState("failed");
          onFailed?.();
        }}
      />
      {!isSilent && state === "loading" && <LateSpinner size={32} className={styles.loading} />}
      {!isSilent && state === "failed" && (
        <button type="button" className={styles.failed} onClick={retry}>
          <IconRefresh size={20} aria-hidden />
          {text("The photo couldn’t be loaded")}
        </button>
      )}
    </span>
  );
}
