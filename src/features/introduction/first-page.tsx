import { renderToStaticMarkup } from "react-dom/server";
import { type Language, language, supportedLocales } from "~/core/translations";
import styles from "./introduction.module.css";
import { PageView } from "./page-view";
import { PagerIndicator } from "./pager-indicator";
import { pages } from "./pages";

function draw(spoken: Language): string {
  language.set(spoken);
  return renderToStaticMarkup(
    <div className="newcomer" lang={spoken}>
      <main className={styles.introduction}>
        <PageView page={pages[0]!} visible={1} />
        <PagerIndicator state={{ active: 0, next: 0, direction: 0, revealed: 0 }} count={pages.length} />
      </main>
    </div>,
  );
}

/** What the page shows a new user before any script has run, in each language. The build writes it into the HTML. */
export const firstPage: string = supportedLocales.map(draw).join("");
