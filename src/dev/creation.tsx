import { useRef, useState } from "react";
import { createRoot } from "react-dom/client";
import { showToast } from "~/core/toast";
import { uploadPost, uploadStory } from "~/data/uploads/publish";
import { isUploading, type UploadFile } from "~/data/uploads/uploads";
import styles from "./creation.module.css";

async function withSize(file: File): Promise<UploadFile> {
  const { width, height } = await createImageBitmap(file);
  return { file, width, height };
}

/** Pictures go out as they are, after a moment in which a real creation would work on them. */
async function prepare(files: readonly File[], onProgress: (share: number) => void): Promise<UploadFile[]> {
  for (let share = 0; share < 1; share += 0.1) {
    onProgress(share);
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  return Promise.all(files.map(withSize));
}

/** Stands in for the creation of posts and stories: it hands pictures over to be sent. */
function Creation() {
  const picker = useRef<HTMLInputElement>(null);
  const [title, setTitle] = useState("");
  const handOver = (kind: "post" | "story") => {
    if (isUploading(kind)) return showToast(`A ${kind} is on its way already.`);
    const files = [...picker.current!.files!];
    const make = (onProgress: (share: number) => void) => prepare(files, onProgress);
    const allowed = { isPrivate: false, preventComment: false, preventSave: false, preventRepost: false };
    void (kind === "story" ? uploadStory(make) : uploadPost({ title, ...allowed }, make));
  };
  return (
    <div className={styles.panel}>
      <input ref={picker} type="file" aria-label="Pictures" accept="image/*" multiple />
      <input aria-label="Caption" value={title} onChange={({ target }) => setTitle(target.value)} />
      <button type="button" onClick={() => handOver("post")}>
        Send post
      </button>
      <button type="button" onClick={() => handOver("story")}>
        Send story
      </button>
    </div>
  );
}

// The app would take the page's own path for a link.
history.replaceState(null, "", "/");
void import("../main");
createRoot(document.getElementById("creation")!).render(<Creation />);
