import headlineFont from "@fontsource/lalezar/index.css?inline";
import { renderToStaticMarkup } from "react-dom/server";
import { type Language, language, supportedLocales } from "~/core/translations";
import { tabIcons } from "~/features/home/tab-icons";
import styles from "~/features/introduction/introduction.module.css";
import css from "~/features/introduction/introduction.module.css?inline";
import { PageView } from "~/features/introduction/page-view";
import { PagerIndicator } from "~/features/introduction/pager-indicator";
import { pages } from "~/features/introduction/pages";

/** The introduction's first page. */
function introduction(spoken: Language): string {
  const before = language.value;
  language.set(spoken);
  const drawn = renderToStaticMarkup(
    <div className="newcomer" lang={spoken}>
      <main className={styles.introduction}>
        <PageView page={pages[0]!} visible={1} />
        <PagerIndicator state={{ active: 0, next: 0, direction: 0, revealed: 0 }} count={pages.length} />
      </main>
    </div>,
  );
  language.set(before);
  return drawn;
}

/** The tab bar and a post in outline. */
const outline = renderToStaticMarkup(
  <div className="frame" aria-hidden="true">
    <div className="post">
      <b />
      <b />
      <b />
      <i />
      <i />
    </div>
    <nav>
      {Object.values(tabIcons).map((Icon, place) => (
        <Icon key={place} size={26} />
      ))}
    </nav>
  </div>,
);

/** What the page shows before any script has run. The server writes it into the HTML. */
export const firstFrame = `<style>${headlineFont}${css}</style>${supportedLocales.map(introduction).join("")}${outline}`;
