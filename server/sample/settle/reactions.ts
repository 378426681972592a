/*
 * Goes through the posts to give them likes, saves, views and comments, and then through the
 * lively people to let them follow hashtags and save sounds. The second round reads the likes that
 * the first one made, so it cannot come earlier.
 */
import { addComment, addLike } from "../acts";
import { chance, one, since } from "../chance";
import { sounds } from "../library";
import { day } from "../rules";
import comments from "../texts/comments.json";
import type { Person, Post, World } from "../world";
import { profiles } from "./people";

/** Lets people like, save and answer the posts of those whom they follow, and some of the others. */
export function addReactions(world: World): void {
  const lively = profiles.filter((profile) => !profile.quiet).map(({ name }) => world.people.get(name)!);
  for (const post of world.posts.values()) {
    const author = world.people.get(post.author)!;
    const appeal = chance(post.id, "appeals");
    const readers = lively.filter(
      ({ name }) =>
        name !== author.name &&
        (world.follows.has(name, author.name) || (author.isPublic && chance(name, "meets", post.id) < 0.15)),
    );
    // Saving is drawn only among those who like the post, and bears the same time as the like.
    for (const reader of readers.filter(({ name }) => chance(name, "likes", post.id) < appeal)) {
      const at = since(post.createdAt, reader.name, post.id);
      addLike(world, reader, post, at);
      if (!post.preventSave && chance(reader.name, "saves", post.id) < 0.15) {
        world.savedPosts.add(reader.name, post.id, at);
      }
    }
    // Needs the likes from the loop above. With 4 of them, a post gets between 30 and 100 views,
    // and at 100 views at most 5 shares.
    post.views = Math.round((1 + world.likes.countTo(post.id)) * (6 + 14 * chance(post.id, "views")));
    post.shares = Math.round(post.views * 0.05 * chance(post.id, "shares"));
    if (!post.preventComment) talkAbout(post, author, readers, appeal);
  }
  for (const { name } of lively) {
    const tags = world.likes.from(name).flatMap(({ object }) => world.posts.get(object)!.tags);
    // A tag comes up once for each liked post that bears it, but the draw is keyed by name and
    // tag. It falls the same way each time, so many likes do not raise the chance.
    for (const tag of tags.filter((tag) => chance(name, "follows", tag) < 0.12)) {
      world.tagFollows.add(name, tag, since(Date.now() - 90 * day, name, tag));
    }
    for (const { id } of sounds.filter(({ id }) => chance(name, "saves", id) < 0.3)) {
      world.savedSounds.add(name, id, since(Date.now() - 40 * day, name, id));
    }
  }
}

/** Readers who speak the author's language say something about a post, each text once, and some get an answer. */
function talkAbout(post: Post, author: Person, readers: Person[], appeal: number): void {
  const texts = comments[author.language] as Record<string, string[]>;
  const said = new Map<string, { person: Person; at: number }>();
  for (const person of readers) {
    const of = (what: string) => chance(person.name, what, post.id);
    // The fourth power keeps talk to the most appealing posts: the limit is 0.65 at an appeal of
    // 1, but only about 0.18 at 0.5.
    if (person.language !== author.language || of("comments") > 0.15 + 0.5 * appeal ** 4) continue;
    const topic = of("on topic") < 0.9 ? post.topic : null;
    const text = one(texts[topic ?? ""]!, of);
    // Whoever draws a text that is taken, or one that mentions the author, stays silent; there is
    // no second draw.
    if (said.has(text) || text.includes(`@${author.name}`)) continue;
    const at = since(post.createdAt, person.name, "comments", post.id);
    said.set(text, { person, at });
    if (of("is answered") < (/[?؟]/.test(text) ? 0.5 : 0.1)) {
      const answer = `@${person.name} ${one(texts.answer!, of)}`;
      said.set(answer, { person: author, at: since(at, answer, post.id) });
    }
  }
  // Answers were put in right after their comments and readers came in list order, so the times
  // must be sorted before anything is added.
  const inOrder = [...said].sort(([, a], [, b]) => a.at - b.at);
  for (const [text, { person, at }] of inOrder) addComment(person, post, text, at);
}
