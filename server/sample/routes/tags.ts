/*
 * Serves the pages of single hashtags and the list of trending ones. Each hashtag route hands
 * tagPage a way to order posts; tagPage narrows the open posts to the tag, orders them and only
 * then cuts out a page. Trending goes through trendingTags instead, which groups posts by tag, and
 * pages over the groups.
 */
import { Hono } from "hono";
import type { Call, Reader, Sample } from "../access";
import { page } from "../paging";
import { eachPictureOnce, hottest, openPosts } from "../rules";
import { firstPage, wrapped } from "../views/links";
import { postsView, tagLinks } from "../views/post";
import type { Post } from "../world";

export const tagView = ({ world }: Reader, tagName: string) => ({
  tagName,
  tagPostsCount: [...world.posts.values()].filter(({ tags }) => tags.includes(tagName)).length,
  tagSubscribersCount: world.tagFollows.countTo(tagName),
  links: tagLinks(tagName),
});

/** A hashtag's page. One that nobody has used yet is an empty page. */
function tagPage(context: Call, order: (posts: Post[]) => Post[]) {
  const { reader } = context.var;
  const asked = context.req.param("tag")!;
  // Takes the first tag that tagsIn finds in the asked text, or the text as it stands if it finds
  // none, so that any address still gets an answer.
  const tag = reader.world.tagsIn(asked)[0] ?? asked;
  const posts = openPosts(reader).filter(({ tags }) => tags.includes(tag));
  const { items, links } = page(context, order(posts), ({ id }) => id);
  return context.json({
    tagStatisticsResource: tagView(reader, tag),
    contentMetadataResources: postsView(reader, items),
    links: [...links, firstPage("hottestLastWeek", "tags/get_hottest_contents/week/", tag)],
  });
}

/** Posts by hashtag, the liveliest hashtags first. */
export function trendingTags(reader: Reader): [tag: string, posts: Post[]][] {
  const byTag = new Map<string, Post[]>();
  for (const post of hottest(reader, openPosts(reader), 7)) {
    // Posts arrive hottest first and are appended, so each tag's list keeps that order.
    for (const tag of post.tags) byTag.set(tag, [...(byTag.get(tag) ?? []), post]);
  }
  // The sort is stable: tags with equally many posts stay in the order of their hottest post.
  return [...byTag].sort(([, a], [, b]) => b.length - a.length);
}

export const tags = new Hono<Sample>()
  .get("/tags/get_latest_contents/:tag", (context) => tagPage(context, (posts) => posts))
  .get("/tags/get_hottest_contents/day/:tag", (context) =>
    tagPage(context, (posts) => hottest(context.var.reader, posts, 1)),
  )
  .get("/tags/get_hottest_contents/week/:tag", (context) =>
    tagPage(context, (posts) => hottest(context.var.reader, posts, 7)),
  )
  .get("/trending/get_trending_tags", (context) => {
    const { reader } = context.var;
    const { items, links } = page(context, trendingTags(reader).slice(0, 60), ([tag]) => tag, { size: 8 });
    // Repeated pictures go before the cut to six, or they would use up places that other posts
    // could fill.
    const content = items.map(([tagName, posts]) => ({
      tagName,
      contentMetadataResources: postsView(reader, eachPictureOnce(posts).slice(0, 6)),
      links: tagLinks(tagName),
    }));
    return context.json({
      count: items.length,
      trendingTagsItemResponseResources: wrapped(content),
      links,
    });
  });
