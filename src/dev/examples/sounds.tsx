/*
 * Shows covers of sounds, rows of sounds with and without posts, and rows of hashtags. The data is
 * built once at module level from sample pictures, and the rows of sounds share a single preview
 * that `Sounds` gets from its hook.
 */
import { Sound } from "~/data/music/music";
import { Content, Post, StaticMetadata, Tag } from "~/data/posts/post";
import { FollowTagButton } from "~/ui/buttons/follow-tag-button";
import { TagRow } from "~/ui/lists/tag-row";
import { SoundCover } from "~/ui/sounds/sound-cover";
import { SoundRow } from "~/ui/sounds/sound-row";
import { useSoundPreview } from "~/ui/sounds/use-sound-preview";
import { Example } from "../example";
import { picture } from "../samples";

/**
 * Both qualities have the same picture, so it makes no difference to the example which one a
 * component takes.
 */
const contentOf = (seed: number) => Content.create({ links: { low: picture(seed), medium: picture(seed) } });
/**
 * Four picture posts with the ids "1" to "4", each showing the sample picture of its own number.
 */
const posts = [1, 2, 3, 4].map((seed) =>
  Post.create({
    postId: String(seed),
    staticMetadata: StaticMetadata.create({ contentType: "PICTURE", contents: [contentOf(seed)] }),
  }),
);
/**
 * Starts with no posts; a sound that needs some has to replace the empty list afterwards.
 */
const sound = (musicId: string, musicName: string, artistName: string) =>
  Sound.create({ musicId, musicName, artistName, contents: [contentOf(0), contentOf(6)], posts: [] });

/**
 * In the first entry `posts` has to come after the spread, or the empty list from `sound` would
 * win. The length of that list also picks the title of the example further down: 4 gives "With its
 * posts", 0 gives "A long name".
 */
const sounds = [
  { ...sound("1", "Reed at Dusk", "Sarv Ensemble"), posts },
  sound("2", "یک آهنگ با نامی بسیار بلند که در یک خط جا نمی‌شود", "گروه سرو"),
];

export default function Sounds() {
  // Called once here rather than per row, so that both rows get the same preview.
  const preview = useSoundPreview();
  return (
    <>
      <Example title="Covers: paused, playing, loading, without a picture">
        {(["paused", "playing", "loading"] as const).map((is) => (
          <SoundCover key={is} url={picture(5)} size={72} is={is} />
        ))}
        <SoundCover url={null} size={72} is="paused" />
      </Example>
      {sounds.map((sound) => (
        <Example key={sound.musicId} title={sound.posts.length > 0 ? "With its posts" : "A long name"}>
          <div style={{ width: 390 }}>
            <SoundRow sound={sound} preview={preview} seenIn={{ list: "NULL" }} />
          </div>
        </Example>
      ))}
      <Example title="Hashtags">
        <div style={{ width: 390 }}>
          <TagRow
            tag={Tag.create({ tagName: "#night" })}
            about="12 posts · 3 followers"
            seenIn={{ list: "NULL" }}
          />
          <TagRow tag={Tag.create({ tagName: "#شب" })} seenIn={{ list: "NULL" }}>
            <FollowTagButton tag={{ tagName: "#شب" }} />
          </TagRow>
        </div>
      </Example>
    </>
  );
}
