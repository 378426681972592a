/*
 * Builds the reply for a post from a static half, which describes the post and its media, and a
 * dynamic half, which holds its counts, latest likes and first comments. The dynamic half and the
 * comment view can also be used alone. Pages, media and topics come from the neighbouring views,
 * and the reader is passed down because addresses and follow status depend on it.
 */
import type { Reader } from "../access";
import { repostsOf } from "../rules";
import type { Comment, Person, Post } from "../world";
import { api, firstPage, type Link, wrapped } from "./links";
import { mediaAddress, mediaView } from "./media";
import { pageLinks, pageView } from "./page";
import { topicView } from "./topic";

/**
 * Tags carry their "#", which the link builder encodes as %23; a bare one would cut the address
 * off there.
 */
export const tagLinks = (tag: string): Link[] => [
  firstPage("recent", "tags/get_latest_contents/", tag),
  firstPage("hottestLastDay", "tags/get_hottest_contents/day/", tag),
  firstPage("hottestLastWeek", "tags/get_hottest_contents/week/", tag),
];

/**
 * People come in the order in which the network holds them, not that of the text, and a person
 * mentioned twice appears once.
 */
const mentionsView = (reader: Reader, people: Person[]) =>
  wrapped(people.map((person) => ({ pageId: person.name, links: pageLinks(reader, person) })));

export const commentView = (reader: Reader, comment: Comment) => ({
  id: comment.uuid,
  page: pageView(reader, comment.author),
  message: comment.text,
  creationTimestamp: comment.at,
  creationTimestampUuid: comment.uuid,
  mentions: mentionsView(reader, reader.world.peopleIn(comment.text)),
});

/**
 * The list is either empty or has one entry per item of the post, so that an entry's place tells
 * which item it belongs to. Sounds of null and "7" give an entry with no links and then sound 7,
 * while null and null give an empty list.
 */
const musicsView = (reader: Reader, post: Post) =>
  wrapped(
    post.sounds.every((id) => id === null)
      ? []
      : post.sounds.map((id) => {
          const sound = id === null ? undefined : reader.world.sounds.get(id);
          // An id that the network doesn't know is treated like null: the entry stays, to keep the
          // later ones in place.
          if (!sound) return { links: [] };
          const cover = mediaAddress(reader, "sounds", sound.cover.files.low);
          return {
            musicId: sound.id,
            musicName: sound.name,
            artistName: sound.artist,
            links: [
              firstPage("recent", "musics/get_latest_contents/", sound.id),
              { rel: "musicThumbnail", href: cover },
            ],
          };
        }),
  );

/** Product tags stand one below the other, where the app's own controls leave room. */
const shopTagsView = ({ world }: Reader, post: Post) =>
  wrapped(
    post.products.map((id, index) => ({
      shopTagId: `${post.id}-${id}`,
      productId: id,
      name: world.products.get(id)!.name,
      price: world.products.get(id)!.rials,
      position: { x: 40 + 60 * index, y: 200 + 110 * index, w: 130, h: 60 },
      links: [api("product", "products/", id)],
    })),
  );

/**
 * More than one item makes an album, even if all are clips; a single item is a clip when it has a
 * still. A repost is described by its own title, media and settings, and only the id and page of
 * the original are added.
 */
function staticView(reader: Reader, post: Post) {
  const { world } = reader;
  const author = world.people.get(post.author)!;
  const original = post.repostOf === null ? null : world.posts.get(post.repostOf)!;
  return {
    page: pageView(reader, post.author),
    title: post.title,
    ...(author.source && { source: author.source, originalLink: `https://example.org/${post.id}` }),
    preferContent: 0,
    creationTimestamp: post.createdAt,
    updateTimestamp: post.createdAt,
    contentType: post.contents.length > 1 ? "ALBUM" : post.contents[0]?.still ? "VIDEO" : "PICTURE",
    topics: wrapped(post.topic ? [topicView(post.topic)] : []),
    tags: wrapped(post.tags.map((tagName) => ({ tagName, links: tagLinks(tagName) }))),
    mentions: mentionsView(reader, world.peopleIn(post.title)),
    musics: musicsView(reader, post),
    shopTags: shopTagsView(reader, post),
    repost: original !== null,
    ...(original && {
      mainPostId: original.id,
      mainPage: pageView(reader, original.author),
    }),
    isPublic: post.isPublic,
    preventComment: post.preventComment,
    preventRepost: post.preventRepost,
    preventSave: post.preventSave,
    contents: mediaView(reader, post.id, post.contents),
    contentCount: post.contents.length,
    links: [],
  };
}

export function dynamicView(reader: Reader, post: Post) {
  const { world } = reader;
  // The reposts are gathered for this reader, and both their number and the sum of their likes
  // rest on that one list: reposts with 2, 0 and 5 likes give a count of 3 and a sum of 7.
  const reposts = repostsOf(reader, post);
  // Ties come newest first, so these are the three latest likes, while the count covers all of
  // them. Each liker must still be among the people, because their links are built from the
  // person.
  const likers = world.likes.to(post.id).slice(0, 3);
  return {
    viewCount: post.views,
    likeCount: world.likes.countTo(post.id),
    commentCount: post.comments.length,
    repostCount: reposts.length,
    repostLikeCount: reposts.reduce((sum, repost) => sum + world.likes.countTo(repost.id), 0),
    likes: likers.map(({ actor }) => ({
      user: { userName: actor, links: pageLinks(reader, world.people.get(actor)!) },
    })),
    comments: post.comments.slice(0, 2).map((comment) => commentView(reader, comment)),
    links: [
      firstPage("comments", "content_metadata/get_metadata/dynamic/comments/", post.id),
      firstPage("likes", "content_metadata/get_metadata/dynamic/likes/", post.id),
    ],
  };
}

export const postView = (reader: Reader, post: Post) => ({
  postId: post.id,
  staticMetadata: staticView(reader, post),
  dynamicMetadata: dynamicView(reader, post),
  links: [
    api("self", "content_metadata/get_metadata/", post.id),
    firstPage("similarPosts", "content_metadata/get_similar/", post.id),
  ],
});

export const postsView = (reader: Reader, posts: Post[]) =>
  wrapped(posts.map((post) => postView(reader, post)));
