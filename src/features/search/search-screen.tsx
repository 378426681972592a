import IconSearch from "@tabler/icons-react/icons/IconSearch";
import { type ReactNode, useContext, useState } from "react";
import type { PagedList } from "~/core/paged-list";
import { search } from "~/data/search/search";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { Finding } from "~/ui/lists/finding";
import { RowList } from "~/ui/lists/list-view";
import { TagRow } from "~/ui/lists/tag-row";
import { Notice } from "~/ui/loading/notice";
import { LayerContext } from "~/ui/navigation/navigation";
import { SafeArea } from "~/ui/navigation/safe-area";
import { SearchBar } from "~/ui/navigation/search-bar";
import { useHiddenShortcuts } from "~/ui/navigation/use-hidden-shortcuts";
import { PeopleList } from "~/ui/people/people-list";
import { PostListView } from "~/ui/posts/post-list-view";
import { TabbedPages } from "~/ui/tabs/tabbed-pages";
import { followerCount, postCount } from "~/ui/text/count-texts";
import styles from "./search.module.css";
import { SearchField } from "./search-field";
import { text } from "./texts";
import { trackFound } from "./track-found";

const kinds = ["posts", "users", "hashtags"] as const;

/** Finds posts by what is written under them, people by name, and hashtags. */
export function SearchScreen() {
  const layer = useContext(LayerContext);
  useHiddenShortcuts();
  const found = {
    posts: useOwn(() => new Finding(search.posts, "Post Search", "post")),
    users: useOwn(() => new Finding(search.users, "User Search", "user")),
    hashtags: useOwn(() => new Finding(search.hashtags, "Hashtag Search", "tag")),
  };
  const [kind, setKind] = useState<(typeof kinds)[number]>("posts");
  const [typed, setTyped] = useState("");

  const change = (index: number) => {
    (document.activeElement as HTMLElement | null)?.blur();
    setKind(kinds[index]!);
    found[kinds[index]!].keepUpWith(typed.trim());
  };
  return (
    <SafeArea>
      <SearchBar onBack={() => layer?.close()}>
        <SearchField
          kind={kind}
          typed={typed}
          onTyped={setTyped}
          onSearch={(term) => void found[kind].find(term)}
        />
      </SearchBar>
      <TabbedPages
        label={text("Search")}
        onChange={change}
        tabs={[
          {
            name: text("Posts"),
            view: (
              <Found finding={found.posts}>
                {(list, about) => (
                  <PostListView
                    list={list}
                    seenIn={{ list: "SEARCH_POST", about }}
                    empty={text("Nothing was found.")}
                    onSeen={(object) => trackFound("POST_PREVIEW", object, about)}
                  />
                )}
              </Found>
            ),
          },
          {
            name: text("People"),
            view: (
              <Found finding={found.users}>
                {(list, about) => (
                  <PeopleList
                    list={list}
                    seenIn={{ list: "SEARCH_PAGE", about }}
                    empty={text("Nothing was found.")}
                    onSeen={({ pageId }) => trackFound("PAGE_PREVIEW", pageId, about)}
                  />
                )}
              </Found>
            ),
          },
          {
            name: text("Hashtags"),
            view: (
              <Found finding={found.hashtags}>
                {(list, about) => (
                  <RowList
                    list={list}
                    empty={text("Nothing was found.")}
                    row={(tag) => (
                      <TagRow
                        tag={tag}
                        about={`${postCount(tag.tagPostsCount ?? 0)} · ${followerCount(tag.tagSubscribersCount ?? 0)}`}
                        seenIn={{ list: "SEARCH_TAG", about }}
                        onSeen={() => trackFound("TAG_PREVIEW", tag.tagName, about)}
                      />
                    )}
                  />
                )}
              </Found>
            ),
          },
        ]}
      />
    </SafeArea>
  );
}

interface FoundProps<Item> {
  finding: Finding<string, Item>;
  children: (list: PagedList<Item>, typed: string) => ReactNode;
}

/** What was found in one tab, or what can be looked for there. */
function Found<Item>({ finding, children }: FoundProps<Item>) {
  const { sought, list } = useNotifier(finding.state);
  if (!list) return <Notice Icon={IconSearch} message={text("Find posts, people and hashtags")} />;
  return (
    <div key={finding.state.deliveries} className={styles.found}>
      {children(list, sought ?? "")}
    </div>
  );
}
