import IconDots from "@tabler/icons-react/icons/IconDots";
import IconHeartFilled from "@tabler/icons-react/icons/IconHeartFilled";
import { useState } from "react";
import { Post, StaticMetadata } from "~/data/posts/post";
import { PillButton } from "~/ui/buttons/action-buttons";
import { IconButton } from "~/ui/buttons/icon-button";
import { AppBar } from "~/ui/small/app-bar";
import { ChatBubble } from "~/ui/small/chat-bubble";
import { Chip } from "~/ui/small/chip";
import { ContentTypeIcon } from "~/ui/small/content-type-icon";
import { Glow } from "~/ui/small/glow";
import { PopIn } from "~/ui/small/pop-in";
import { Radios } from "~/ui/small/radios";
import { SwitchButton } from "~/ui/small/switch-button";
import { Tooltip } from "~/ui/small/tooltip";
import { Example } from "../example";
import { picture } from "../samples";

const colours = [
  ["red", "Red"],
  ["blue", "آبی"],
] as const;

export default function SmallViews() {
  const [round, setRound] = useState(0);
  const [colour, setColour] = useState("red");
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
        <SwitchButton
          label="Time"
          left="This week"
          right="All time"
          width="70%"
          fontSize={14}
          onChange={nothing}
        />
      </Example>
      <Example title="One choice out of a few">
        <Radios label="Colour" choices={colours} selected={colour} onSelect={setColour} />
      </Example>
      <Example title="Chips">
        {["#tehran", "#عکاسی", "@sara", "#street"].map((name, index) => (
          <Chip key={name} text={name} index={index} />
        ))}
      </Example>
      <section>
        <ChatBubble isMine={false} color="var(--card)">
          Hello! How was the trip?
        </ChatBubble>
        <ChatBubble isMine color="var(--primary)">
          عالی بود! عکس‌ها را می‌فرستم
        </ChatBubble>
      </section>
      <Example title="Kinds of posts; tooltip">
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
        <Tooltip>Hold to record</Tooltip>
      </Example>
    </>
  );
}
