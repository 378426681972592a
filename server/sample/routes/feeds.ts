/*
 * Puts together the lists of posts that a reader can browse: the home feed, suggestions, explore,
 * topics, cultures and similar posts. Most handlers start from openPosts, narrow or rank that
 * list, and leave paging and the answer's shape to answer. The home feed and the suggestions build
 * their own answers, since they carry other fields. Order matters throughout: ranking comes before
 * the steps that drop repeated pictures or arrange the opening, and paging comes last. Routes
 * under /me/ need a member, while the others take whatever reader the context holds.
 */
import { Hono } from "hono";
import { type Call, member, type Reader, refuse, type Sample } from "../access";
import { body, textsOf } from "../input";
import { wellBegun } from "../opening";
import { page } from "../paging";
import { eachPictureOnce, findPost, hottest, isBlocked, openPosts } from "../rules";
import { api, wrapped } from "../views/links";
import { profileView } from "../views/page";
import { postsView } from "../views/post";
import { culturesView, topicNamed, topicNames, topicView } from "../views/topic";
import type { Post } from "../world";

/** Answers with a page of posts, but for those that the app names as shown already. */
async function answer(context: Call, posts: Post[], { name = "", topics = [] as object[] } = {}) {
  // Some routes serve GET and POST with the same handler. Just a POST has its body read; for a GET
  // the list is empty and no post is skipped.
  const shown = context.req.method === "POST" ? textsOf(await body(context), "postIds") : [];
  const { items, links } = page(context, posts, ({ id }) => id, { skip: ({ id }) => shown.includes(id) });
  return context.json({
    name,
    contentMetadataResources: postsView(context.var.reader, items),
    topics: wrapped(topics),
    links,
  });
}

/** What strangers are shown: reposts would only repeat it. */
const originals = (posts: Post[]): Post[] => posts.filter(({ repostOf }) => repostOf === null);

const halfLives: Record<string, number> = { last_day: 1, last_week: 7 };
/**
 * The number goes to hottest as its last argument: "last_week" gives 7, and a period without an
 * entry, such as "last_month", is refused with 404.
 */
const halfLifeOf = (period: string): number => halfLives[period] ?? refuse(404, "There is no such period.");

function postsOn(reader: Reader, name: string): Post[] {
  // An unknown topic is refused here, so an empty list means a known topic without open posts. A
  // post counts when the topic is its main or its second one.
  const topic = topicNamed(name) ?? refuse(404, "There is no such topic.");
  return openPosts(reader).filter((post) => post.topic === topic || post.alsoOn === topic);
}

/** A culture's posts, on one topic where the address names one. */
async function culture(context: Call, order: (posts: Post[]) => Post[]) {
  const label = context.req.param("label")!;
  // The label keeps its prefix for the check against the known cultures and for the answer's name,
  // while posts store the bare accent. So "accent:north" is compared with posts as "north".
  const accent = label.replace(/^accent:/, "");
  const { reader } = context.var;
  if (!culturesView(reader).some((known) => known.label === label)) refuse(404, "There is no such culture.");
  const all = openPosts(reader).filter((post) => post.accent === accent);
  const topic = context.req.query("topic");
  // The topics are gathered from all posts of the culture, before the choice of one topic narrows
  // them. Otherwise choosing a topic would leave a reader no other topic to change to.
  const topics = topicNames.filter((name) => all.some((post) => post.topic === name));
  const posts = order(topic ? all.filter((post) => post.topic === topic) : all);
  // The posts are in their final order by now, so dropping repeated pictures works on the ranking
  // that the reader will see.
  return answer(context, eachPictureOnce(posts), {
    name: label,
    topics: topics.map((name) => topicView(name, label)),
  });
}

export const feeds = new Hono<Sample>()
  .get("/me/feed", (context) => {
    const reader = member(context);
    const { world, person } = reader;
    const posts = openPosts(reader);
    // A post gets in for one of three reasons: it is the member's own, its author is followed, or
    // one of its tags is followed.
    const chosen = posts.filter(
      ({ author, tags }) =>
        author === person.name ||
        world.follows.has(person.name, author) ||
        tags.some((tag) => world.tagFollows.has(person.name, tag)),
    );
    // Whoever follows hardly anybody yet has something to watch all the same.
    const popular = chosen.length < 10 ? hottest(reader, originals(posts), 7).slice(0, 60) : [];
    // A popular post may be among the chosen ones too; the Set keeps its first place and drops the
    // second. With 9 chosen posts up to 60 popular ones join them, with 10 none do.
    const all = wellBegun(reader, [...new Set([...chosen, ...popular])]);
    const { items, links } = page(context, all, ({ id }) => id);
    return context.json({
      contentMetadataResources: postsView(reader, items),
      links: [...links, api("user_suggests", "me/user_suggests")],
    });
  })
  .post("/me/user_suggests", async (context) => {
    const reader = member(context);
    const { world, person } = reader;
    const known = textsOf(await body(context), "usernames");
    const friends = new Set(world.follows.from(person.name).map(({ object }) => object));
    // Counts those whom the member follows and who follow this page in turn. If two people follow
    // the page and the member follows one of them, the count is 1.
    const shared = (name: string) => world.follows.to(name).filter(({ actor }) => friends.has(actor)).length;
    // Sorting is stable, so the second sort, which moves pages offered before to the end, keeps
    // the order by shared follows within both groups. Swapping the two sorts would let a page
    // offered before come first again.
    const strangers = [...world.people.values()]
      .filter(({ name, isPublic }) => isPublic && name !== person.name)
      .filter(({ name }) => !friends.has(name) && !isBlocked(world, person.name, name))
      .sort((a, b) => shared(b.name) - shared(a.name))
      // Whoever was offered before comes again when nobody else is left.
      .sort((a, b) => Number(known.includes(a.name)) - Number(known.includes(b.name)));
    const posts = openPosts(reader);
    // At most 12 pages are offered, each with up to 3 of its open posts. A page without open posts
    // still comes, with an empty list.
    const content = strangers.slice(0, 12).map((stranger) => ({
      pageStatisticsResource: profileView(reader, stranger),
      contentMetadataResources: postsView(
        reader,
        posts.filter(({ author }) => author === stranger.name).slice(0, 3),
      ),
      links: [],
    }));
    return context.json({
      count: 4,
      period: 8,
      userSuggestListResponseResources: wrapped(content),
      links: [],
    });
  })
  .post("/me/foryou", (context) => {
    const reader = member(context);
    const { world, person } = reader;
    // The `!` relies on a like never outliving its post, or reading the topic would throw.
    // Deleting a post therefore has to forget its likes as well, as the delete route in posts.ts
    // does.
    const liked = new Set(world.likes.from(person.name).map(({ object }) => world.posts.get(object)!.topic));
    const strangers = originals(openPosts(reader)).filter(({ author }) => author !== person.name);
    const ranked = hottest(reader, strangers, 14);
    // Liked posts without a topic put null into the set. The test for null keeps them from making
    // every post without a topic suit the member.
    const suits = ({ topic }: Post) => topic !== null && liked.has(topic);
    // The two filters split one ranking, so both the suiting posts and the rest stay in order of
    // hotness.
    return answer(
      context,
      wellBegun(reader, [...ranked.filter(suits), ...ranked.filter((post) => !suits(post))]),
    );
  })

  .post("/explore/get_hottest_contents/:period", (context) => {
    const { reader } = context.var;
    const posts = hottest(reader, originals(openPosts(reader)), halfLifeOf(context.req.param("period")));
    return answer(context, wellBegun(reader, posts), { topics: topicNames.map((name) => topicView(name)) });
  })
  .post("/topics/get_hottest_contents/:period/:topic", (context) => {
    const { reader } = context.var;
    const { period, topic } = context.req.param();
    // Reposts aren't taken out here as they are for explore; it is left to eachPictureOnce to thin
    // out repeats, after the ranking.
    const posts = eachPictureOnce(hottest(reader, postsOn(reader, topic), halfLifeOf(period)));
    return answer(context, posts, { name: topic, topics: topicNames.map((name) => topicView(name)) });
  })
  .on(["GET", "POST"], "/topics/get_latest_contents/:topic", (context) => {
    const topic = context.req.param("topic");
    return answer(context, eachPictureOnce(postsOn(context.var.reader, topic)), { name: topic });
  })

  .get("/cultural/get_labels", (context) =>
    context.json({ labels: wrapped(culturesView(context.var.reader)), links: [] }),
  )
  .on(["GET", "POST"], "/cultural/get_latest_contents/:label", (context) =>
    culture(context, (posts) => posts),
  )
  .on(["GET", "POST"], "/cultural/get_hottest_contents/:label", (context) =>
    culture(context, (posts) => hottest(context.var.reader, posts, 7)),
  )

  .post("/content_metadata/get_similar/:post", (context) => {
    const { reader } = context.var;
    const post = findPost(reader, context.req.param("post"));
    // A subject may be null. The list keeps such entries, which is why likeness tests for null
    // before it looks a subject up.
    const subjects = post.contents.map(({ subject }) => subject);
    // A shared subject weighs 4, the same topic 2 and each shared tag 1. A post with the same
    // subject and topic and two common tags gets 4 + 2 + 2 = 8, while three common tags alone make
    // 3 and rank below one shared subject.
    const likeness = (other: Post) =>
      (other.contents.some(({ subject }) => subject !== null && subjects.includes(subject)) ? 4 : 0) +
      (other.topic === post.topic ? 2 : 0) +
      other.tags.filter((tag) => post.tags.includes(tag)).length;
    const others = openPosts(reader).filter((other) => other.id !== post.id && likeness(other) > 0);
    // Likeness decides first; as the sort is stable, posts that are equally alike stay in the
    // order of hottest.
    return answer(
      context,
      hottest(reader, others, 30).sort((a, b) => likeness(b) - likeness(a)),
    );
  })
  .get("/images/similar/:subject", (context) =>
    answer(
      context,
      openPosts(context.var.reader).filter(({ contents }) =>
        contents.some(({ subject }) => subject === context.req.param("subject")),
      ),
    ),
  );
