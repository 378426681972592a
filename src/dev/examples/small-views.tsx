/*
 * Shows small components beside each other: app bars, an emblem, a glow, switches, radio buttons,
 * chips and the icons for kinds of posts. Only the emblem and the radio buttons have state here;
 * the other callbacks do nothing.
 */
import IconDots from "@tabler/icons-react/icons/IconDots";
import IconHeartFilled from "@tabler/icons-react/icons/IconHeartFilled";
import { useState } from "react";
import { Post, StaticMetadata } from "~/data/posts/post";
import { PillButton } from "~/ui/buttons/action-buttons";
import { IconButton } from "~/ui/buttons/icon-button";
import { Chip } from "~/ui/controls/chip";
import { Radios } from "~/ui/controls/radios";
import { SwitchButton } from "~/ui/controls/switch-button";
import { Glow } from "~/ui/motion/glow";
import { PopIn } from "~/ui/motion/pop-in";
import { AppBar } from "~/ui/navigation/app-bar";
import { ContentTypeIcon } from "~/ui/posts/content-type-icon";
import { Example } from "../example";
import { picture } from "../samples";

/**
 * Pairs of the value that is kept and the label for it. `as const` keeps the values as literal
 * types instead of widening them to `string`.
 */
const colours = [
  ["red", "Red"],
  ["blue", "آبی"],
] as const;

/**
 * The backgrounds under the icons of posts are picked by the length of the type's name: "VIDEO"
 * and "ALBUM" both give picture 5, "PICTURE" gives picture 7.
 */
export default function SmallViews() {
  // Serves as the key of `PopIn`. Going from 0 to 1 makes React throw the old emblem away and
  // mount a new one, so it comes in again; without a new key it would merely be rendered once
  // more.
  const [round, setRound] = useState(0);
  // Has to start as the first half of a pair in `colours`, so that one choice is selected from the
  // beginning. `onSelect` writes the new value here, and it comes back as `selected`.
  const [colour, setColour] = useState("red");
  // The switches get this as `onChange`, so which side one is on isn't kept here.
  const nothing = () => {};
  return (
    <>
      <AppBar title="With a way back and an action" onBack={nothing}>
        <IconButton name="More" onClick={nothing}>
          <IconDots size={25} />
        </IconButton>
      </AppBar>
      <br />
      <AppBar title="عنوان فارسی" />
      <Example title="Emblem that pops in">
        <PopIn key={round}>
          <IconHeartFilled size={62} color="var(--primary)" />
        </PopIn>
        <PillButton onClick={() => setRound(round + 1)}>Again</PillButton>
      </Example>
      <Example title="Glow behind an icon">
        <Glow radius={20} color="var(--primary)">
          <IconHeartFilled size={20} />
        </Glow>
      </Example>
      <Example title="Switch">
        <SwitchButton label="Likes" left="Off" right="On" width={78} onChange={nothing} />
        <SwitchButton label="Likes" left="Off" right="On" width={78} startsRight onChange={nothing} />
        <SwitchButton label="Time" left="This week" right="All time" width="70%" onChange={nothing} />
      </Example>
      <Example title="One choice out of a few">
        <Radios label="Colour" choices={colours} selected={colour} onSelect={setColour} />
      </Example>
      <Example title="Chips">
        {["#tehran", "#عکاسی", "@sara", "#street"].map((name, index) => (
          <Chip key={name} text={name} index={index} />
        ))}
      </Example>
      <Example title="Kinds of posts">
        {(["VIDEO", "ALBUM", "PICTURE"] as const).map((contentType) => (
          <div
            key={contentType}
            style={{
              position: "relative",
              width: 90,
              height: 90,
              borderRadius: 10,
              background: `url("${picture(contentType.length)}")`,
              backgroundSize: "cover",
            }}
          >
            <ContentTypeIcon post={Post.create({ staticMetadata: StaticMetadata.create({ contentType }) })} />
          </div>
        ))}
      </Example>
    </>
  );
}
