import { useRef } from "react";
import { text } from "~/core/translations";
import { useScrollKeys } from "../lists/use-scroll-keys";
import { back } from "../navigation";
import { TavloAppBar } from "../small/tavlo-app-bar";
import { TavloSafeArea } from "../small/tavlo-safe-area";
import { chapters } from "./policy-text";
import styles from "./privacy-policy.module.css";

/** The rules of the service, its terms and its privacy policy. They are in Persian in every language. */
export function PrivacyPolicy() {
  const article = useRef<HTMLElement>(null);
  useScrollKeys(article);
  return (
    <TavloSafeArea>
      <TavloAppBar title={text("privacy Policy")} onBack={back} />
      <article ref={article} className={styles.policy} lang="fa" dir="rtl">
        {chapters.map(({ title, paragraphs }) => (
          <section key={title}>
            <h2>{title}</h2>
            {paragraphs.map((paragraph) => (
              <p key={paragraph}>{paragraph}</p>
            ))}
          </section>
        ))}
      </article>
    </TavloSafeArea>
  );
}
