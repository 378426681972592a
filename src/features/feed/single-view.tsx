import IconLinkOff from "@tabler/icons-react/icons/IconLinkOff";
import { useContext, useEffect, useMemo, useState } from "react";
import { Notifier } from "~/core/notifier";
import { text } from "~/core/translations";
import { Spinner } from "~/ui/loading/spinner";
import { LayerContext } from "~/ui/navigation";
import { Notice, RetryNotice } from "~/ui/small/notice";
import { TavloAppBar } from "~/ui/small/tavlo-app-bar";
import { useBloc, useOwnBloc } from "~/ui/use-notifier";
import { createPostList, type PostListSource } from "./create-post-list";
import styles from "./feed.module.css";
import { FeedsListTavlo } from "./feeds-list-tavlo";
import { useShownPosts } from "./use-shown-posts";

/** A list of posts that was opened on one of them, or by the link of a post. */
export function SingleView({ index = 0, ...source }: PostListSource & { index?: number }) {
  const { parentEnvType: env, envObject, contentMetaData } = source;
  const tapped = contentMetaData?.[index]?.postId ?? "";
  const list = useOwnBloc(() => createPostList(source));
  const { type, items } = useBloc(list);
  const [inView] = useState(() => new Notifier(tapped));
  const posts = useShownPosts(items, env, inView);
  const place = useMemo(() => ({ env, envObject }), [env, envObject]);
  const layer = useContext(LayerContext);

  // The last post was deleted or taken off the list.
  const isUsedUp = items.length > 0 && posts.length === 0;
  useEffect(() => {
    if (isUsedUp) layer?.close();
  }, [isUsedUp, layer]);

  if (posts.length > 0) {
    const startIndex = posts.findIndex(({ postId }) => postId === tapped);
    return (
      <FeedsListTavlo
        items={posts}
        list={list}
        place={place}
        inView={inView}
        startIndex={Math.max(0, startIndex)}
      />
    );
  }
  return (
    <>
      <TavloAppBar title="Tavlo" onBack={layer?.close} />
      {type === "Loading" && (
        <div className={styles.start}>
          <Spinner />
        </div>
      )}
      {type === "Retry" && <RetryNotice onRetry={() => list.add({ type: "Fetch" })} />}
      {type === "Loaded" && !isUsedUp && (
        <Notice
          Icon={IconLinkOff}
          title={text("Sorry, this post isn't available.")}
          message={text("The link you followed may be broken, or the page may have been removed")}
          action={`${text("Go back to")} Tavlo`}
          onAction={layer?.close}
        />
      )}
    </>
  );
}
