import { links } from "../links";
import { Page } from "../people/page";
import { Content, ContentType, Music } from "../posts/post";
import { type Infer, integer, list, real, record, text, truth } from "../record";

const StaticStoryMetadata = record({
  expirationTimestamp: integer,
  creationTimestamp: integer,
  updateTimestamp: integer,
  /** Null until the signed-in user has seen the story. */
  lastSeen: integer,
  contentType: ContentType,
  contents: list(Content, { wrapped: true }),
  musics: Music,
  page: Page,
  contentCount: integer,
  /** For a repost: the id of the original, a number here, and its author. */
  mainStoryId: integer,
  repost: truth,
  mainPage: Page,
  latitude: real,
  longitude: real,
  links,
});

const DynamicStoryMetadata = record({ seenCount: integer });

export const StoryMetadata = record({
  storyId: text,
  staticStoryMetadata: StaticStoryMetadata,
  dynamicStoryMetadata: DynamicStoryMetadata,
  links,
});
export type StoryMetadata = Infer<typeof StoryMetadata>;

/** The stories of one page. */
export const StoryResource = record({ content: list(StoryMetadata) }, undefined, { links });

/** One page with its stories, as the story strip shows it. */
const StoriesOfPage = record({ pageResource: Page, storyMetadataResources: StoryResource }, undefined, {
  links,
});

const StoryMetadataResponseResource = record(
  { content: list(StoriesOfPage, { required: true }) },
  undefined,
  { links },
);

/** The active stories, grouped by page. */
export const StoryResponse = record(
  { userStoryMetadataResponseResources: StoryMetadataResponseResource },
  undefined,
  { links },
);

const ArchiveStoryMetadataResource = record({
  content: list(StoryMetadata, { required: true }),
  links,
});

export const ArchiveStoryResponse = record({
  archivedStoryMetadataResources: ArchiveStoryMetadataResource,
  links,
});

const SeenStoryContent = record({ page: Page }, undefined, { links, creationTimestampUuid: text });

const Seens = record({ content: list(SeenStoryContent, { required: true }) }, undefined, { links });

/** Who has seen one of the user's own stories. */
export const SeenStoryResponse = record({
  dynamicStoryMetadataResource: DynamicStoryMetadata,
  links,
  seens: Seens,
});
