import type { ReactNode } from "react";
import styles from "./chat-bubble.module.css";

/** The frame of a chat message: the corner next to whoever wrote it is square. */
export const ChatBubble = (props: { isMine: boolean; color: string; children: ReactNode }) => (
  <div className={`${styles.bubble} ${props.isMine ? styles.mine : ""}`} style={{ background: props.color }}>
    {props.children}
  </div>
);
