import { links } from "../links";
import { Page } from "../people/page";
import { enumeration, type Infer, integer, list, local, real, record, text, truth } from "../record";
import { TranslatedName } from "../translated-name";

export const ContentType = enumeration({
  AUDIO: "AUDIO",
  VIDEO: "VIDEO",
  PICTURE: "PICTURE",
  ALBUM: "ALBUM",
  SOUND: "SOUND",
  TEXT: "TEXT",
  COMPOSITE: "COMPOSITE",
  THUMBNAIL: "THUMBNAIL",
  GIF: "GIF",
  IMAGE_TEXT: "IMAGE_TEXT",
});
export type ContentType = Infer<typeof ContentType>;

export const Thumbnail = record({
  size: real,
  displayWidth: real.required(),
  displayHeight: real.required(),
  links,
});

/** One media item of a post or story. */
export const Content = record(
  {
    contentType: ContentType,
    size: real,
    displayWidth: integer,
    displayHeight: integer,
    thumbnail: Thumbnail,
    links,
  },
  undefined,
  { thumbnailText: text },
);
export type Content = Infer<typeof Content>;

export const Tag = record({ tagName: text, tagPostsCount: integer, tagSubscribersCount: integer, links });
export type Tag = Infer<typeof Tag>;

export const ContentMention = record({ pageId: text, links });
export type ContentMention = Infer<typeof ContentMention>;

/** The pages that a caption or comment names. */
const Mention = record({ content: list(ContentMention), links });

export const Comment = record(
  { page: Page, message: text, creationTimestamp: integer, creationTimestampUuid: text, mentions: Mention },
  undefined,
  { id: text },
);
export type Comment = Infer<typeof Comment>;

const PositionShopTag = record({ x: real, y: real, w: real, h: real });

/** A product tag on a picture. */
export const ShopTagContent = record({
  name: text,
  shopTagId: text,
  productId: text,
  price: real,
  position: PositionShopTag,
  links,
});
export type ShopTagContent = Infer<typeof ShopTagContent>;

const ShopTag = record({ content: list(ShopTagContent), links });

const ContentMusic = record({ artistName: text, musicId: text, musicName: text, links });

/** The sounds of a post or story. */
export const Music = record({ content: list(ContentMusic), links });

export const Topic = record({ topicName: text.as("topicString"), links, topicI18n: TranslatedName });
export type Topic = Infer<typeof Topic>;

const User = record({ userName: text, links });
const Like = record({ user: User });

/** What only its author changes about a post. */
export const StaticMetadata = record({
  page: Page,
  title: text,
  source: text,
  originalLink: text,
  preferContent: integer,
  creationTimestamp: integer,
  updateTimestamp: integer,
  contentType: ContentType,
  topics: list(Topic, { wrapped: true }),
  tags: list(Tag, { wrapped: true }),
  mentions: Mention,
  musics: Music,
  shopTags: ShopTag,
  /** For a repost: the author and the id of the original. */
  mainPage: Page,
  repost: truth,
  mainPostId: text,
  preventRepost: truth,
  preventComment: truth,
  preventSave: truth,
  isPublic: truth,
  contents: list(Content, { wrapped: true }),
  contentCount: integer,
  links,
});

/** What changes as others see, like and answer a post, as it was when the post was loaded. */
export const DynamicMetadata = record({
  viewCount: integer,
  likeCount: integer,
  commentCount: integer,
  repostCount: integer,
  repostLikeCount: integer,
  likes: list(Like),
  comments: list(Comment),
  links,
});

export const Post = record({
  postId: text.required(),
  staticMetadata: StaticMetadata,
  dynamicMetadata: DynamicMetadata,
  /** The tile's size in the explore grid, in cells. */
  width: local<number>(1),
  height: local<number>(1),
  links,
});
export type Post = Infer<typeof Post>;
