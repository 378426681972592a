/*
 * Shows rows of people and grids of posts in the states a paged list can be in, without a server.
 * `load` makes a loader for a state, which takes the page number as its address and answers with
 * made-up items, a refusal or no answer. `People` and `Posts` each give such a loader to a
 * `PagedList` of their own and draw it; `Lists` picks which of them is shown.
 */
import { useState } from "react";
import { mapped, noAnswer, type Outcome, refused, succeeded } from "~/core/outcome";
import { type ListPage, PagedList } from "~/core/paged-list";
import { showToast } from "~/core/toast";
import { Page } from "~/data/people/page";
import { postKey } from "~/data/posts/load-posts";
import { Content, type ContentType, Post, StaticMetadata, Thumbnail } from "~/data/posts/post";
import { PillButton } from "~/ui/buttons/action-buttons";
import { useOwn } from "~/ui/hooks/use-notifier";
import { RowList } from "~/ui/lists/list-view";
import { PageRow } from "~/ui/lists/page-row";
import { PostListView } from "~/ui/posts/post-list-view";
import { withLargeTiles } from "~/ui/posts/tile-places";
import { TabbedPages } from "~/ui/tabs/tabbed-pages";
import styles from "../gallery.module.css";
import { names, picture } from "../samples";

const pause = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));
/**
 * The indexes on one page, counted over the whole list: page 2 of size 30 holds 60 to 89.
 */
const numbers = (page: number, size: number) =>
  Array.from({ length: size }, (_, index) => page * size + index);
const kinds = ["PICTURE", "VIDEO", "ALBUM"] as const satisfies ContentType[];

/**
 * Every third page lacks a title and every fourth a picture, so index 12 has neither. The index
 * within the id keeps it unique although the names repeat.
 */
const somePage = (index: number) =>
  Page.create({
    pageId: `${names[index % names.length]}_${index}`,
    title: index % 3 ? "عکاس و مسافر" : "",
    links: index % 4 ? { profilePicture: picture(index) } : {},
  });

/**
 * The kinds take turns by index, and the content and its thumbnail share one picture.
 */
function somePost(index: number): Post {
  const links = { low: picture(index) };
  return Post.create({
    postId: String(index),
    staticMetadata: StaticMetadata.create({
      page: somePage(index),
      contentType: kinds[index % 3],
      contents: [Content.create({ links, thumbnail: Thumbnail.create({ links }) })],
    }),
  });
}

const rowStates = ["many", "empty", "offline", "refused", "next page fails", "loading"] as const;
/**
 * The first six are states of the list of people; the last three choose another view instead.
 */
const states = [...rowStates, "posts", "profile", "tabs"] as const;
type State = (typeof states)[number];

/**
 * Takes the state and the maker of items first, and returns the loader that a `PagedList` calls
 * with each address.
 */
const load =
  <Item,>(state: State, make: (index: number) => Item) =>
  async (url: string): Promise<Outcome<ListPage<Item>>> => {
    // For "loading" this is more than a day, so the list stays in that state for as long as anyone
    // looks.
    await pause(state === "loading" ? 1e8 : 700);
    const page = Number(url);
    if (state === "refused") return refused(500);
    // Page 0 still succeeds for "next page fails", so there are rows on the screen when page 1
    // gets no answer.
    if (state === "offline" || (state === "next page fails" && page > 0)) return noAnswer;
    const size = state === "empty" ? 0 : 30;
    // The next address is the next page number as text, and null ends the list. Pages 0 to 40 make
    // 1230 items; an empty list ends with its first page.
    return succeeded({
      items: numbers(page, size).map(make),
      more: page < 40 && size ? String(page + 1) : null,
    });
  };

function People({ state }: { state: State }) {
  const list = useOwn(
    () => new PagedList<Page>({ url: "0", load: load(state, somePage), keyOf: ({ pageId }) => pageId! }),
  );
  // Removing goes through the list itself and compares by identity, so the very object that was
  // drawn is taken out.
  return (
    <RowList
      list={list}
      row={(page, index) => (
        <PageRow page={page} index={index} onOpen={() => showToast(page.pageId!)}>
          <PillButton
            filled={index % 2 === 0}
            onClick={() => list.change((pages) => pages.filter((one) => one !== page))}
          >
            Remove
          </PillButton>
        </PageRow>
      )}
    />
  );
}

const loadPosts = load("posts", somePost);
/**
 * The second argument is the place of the page's first item in the whole list, 60 for page 2. The
 * 30 has to match the page size in `load`.
 */
const loadTiles = async (url: string) =>
  mapped(await loadPosts(url), ({ items, more }) => ({
    items: withLargeTiles(items, Number(url) * 30),
    more,
  }));

function Posts({ isProfile }: { isProfile: boolean }) {
  const list = useOwn(
    () => new PagedList<Post>({ url: "0", load: isProfile ? loadPosts : loadTiles, keyOf: postKey }),
  );
  // The staggered layout goes with `loadTiles`, which marks the large tiles; the profile takes the
  // posts as they are loaded.
  return (
    <PostListView
      list={list}
      seenIn={{ list: isProfile ? "PAGE_RECENT" : "EXPLORE_WEEK" }}
      layout={isProfile ? "firstLarge" : "staggered"}
      header={isProfile && <h1>A header that scrolls away</h1>}
    />
  );
}

export default function Lists() {
  const [state, setState] = useState<State>("many");
  // The `key` mounts a new view when the state changes, so its list starts anew with the loader
  // for that state instead of keeping the rows of the one before.
  return (
    <div className={styles.filled}>
      <div className={styles.choices}>
        {states.map((name) => (
          <button key={name} type="button" aria-pressed={name === state} onClick={() => setState(name)}>
            {name}
          </button>
        ))}
      </div>
      {state === "tabs" ? (
        <TabbedPages
          label="What to see"
          header={<h1>Makes room for the list</h1>}
          tabs={[
            { name: "People", view: <People state="many" /> },
            { name: "Posts", view: <Posts isProfile={false} /> },
            { name: "هیچ", view: <People state="empty" /> },
          ]}
        />
      ) : state === "posts" || state === "profile" ? (
        <Posts key={state} isProfile={state === "profile"} />
      ) : (
        <People key={state} state={state} />
      )}
    </div>
  );
}
