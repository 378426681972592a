import { useRef } from "react";
import { isPersian } from "~/core/translations";
import { useScrollKeys } from "~/ui/lists/use-scroll-keys";
import { Screen } from "~/ui/navigation/screen";
import { text } from "~/ui/texts";
import { chapters } from "./policy-text";
import styles from "./privacy-policy.module.css";

/** The rules of the service, its terms and its privacy policy. They are in Persian in every language. */
export function PrivacyPolicy() {
  const article = useRef<HTMLElement>(null);
  useScrollKeys(article);
  return (
    <Screen title={text("Terms and privacy")}>
      <article ref={article} className={styles.policy} lang="fa" dir="rtl">
        {!isPersian() && (
          <p lang="en" dir="ltr">
            This text is available in Persian only.
          </p>
        )}
        {chapters.map(({ title, paragraphs }) => (
          <section key={title}>
            <h2>{title}</h2>
            {paragraphs.map((paragraph) => (
              <p key={paragraph}>{paragraph}</p>
            ))}
          </section>
        ))}
      </article>
    </Screen>
  );
}
