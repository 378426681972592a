import { useEffect } from "react";
import { ApiUrl } from "~/core/api-url";
import { Bloc } from "~/core/bloc";
import { showToast } from "~/core/toast";
import { postRepository } from "~/data/api/post-repository";
import { request } from "~/data/http/request";
import { ContentMetadata } from "~/data/models/post";
import { list, record } from "~/data/record";
import { useBloc, useBlocStates, useOwnBloc } from "~/ui/use-notifier";

const ContentsPage = record({
  posts: list(ContentMetadata, { wrapped: true }).as("contentMetadataResources"),
});

type FeedsEvent = { type: "FeedsFetch" } | { type: "Like"; id: string; author: string };
type Post = { id: string; title: string; author: string; likes: number };

class FeedsBloc extends Bloc<FeedsEvent, Post[]> {
  protected async *handle(event: FeedsEvent) {
    if (event.type === "Like") {
      await postRepository.likeAdd(event.id, event.author, { env: "FEED" });
    }
    const posts = await request({
      url: ApiUrl.feed(),
      read: (reply) =>
        ContentsPage.fromJson(reply.json)?.posts.map((post) => ({
          id: post.postId,
          title: post.staticMetadata?.title ?? "",
          author: post.staticMetadata?.page?.pageId ?? "",
          likes: post.dynamicMetadata?.likeCount ?? 0,
        })),
    });
    if (posts) yield posts;
  }
}

export function FeedScreen() {
  const bloc = useOwnBloc(() => new FeedsBloc([]));
  const posts = useBloc(bloc);
  useBlocStates(bloc, (state) => showToast(`${state.length} posts`));
  useEffect(() => bloc.add({ type: "FeedsFetch" }), [bloc]);
  return (
    <ul>
      {posts.map((post) => (
        <li key={post.id}>
          {post.title}{" "}
          <button type="button" onClick={() => bloc.add({ type: "Like", id: post.id, author: post.author })}>
            ♥ {post.likes}
          </button>
        </li>
      ))}
    </ul>
  );
}
