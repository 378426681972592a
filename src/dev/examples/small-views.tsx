import IconDots from "@tabler/icons-react/icons/IconDots";
import IconHeartFilled from "@tabler/icons-react/icons/IconHeartFilled";
import { useState } from "react";
import { ContentMetadata, StaticMetadata } from "~/data/models/post";
import { PillButton } from "~/ui/buttons/action-buttons";
import { IconButton } from "~/ui/buttons/icon-button";
import { ChipsItem } from "~/ui/small/chips-item";
import { ContentTypeIcon } from "~/ui/small/content-type-icon";
import { CustomBubble } from "~/ui/small/custom-bubble";
import { PopIn } from "~/ui/small/pop-in";
import { SwitchButton } from "~/ui/small/switch-button";
import { TavloAppBar } from "~/ui/small/tavlo-app-bar";
import { Tooltip } from "~/ui/small/tooltip";
import { Example } from "../example";
import { picture } from "../samples";

export default function SmallViews() {
  const [round, setRound] = useState(0);
  const nothing = () => {};
  return (
    <>
      <TavloAppBar title="With a way back and an action" onBack={nothing}>
        <IconButton name="More" onClick={nothing}>
          <IconDots size={25} />
        </IconButton>
      </TavloAppBar>
      <br />
      <TavloAppBar title="عنوان فارسی" />
      <Example title="Emblem that pops in">
        <PopIn key={round}>
          <IconHeartFilled size={62} color="var(--primary)" />
        </PopIn>
        <PillButton onClick={() => setRound(round + 1)}>Again</PillButton>
      </Example>
      <Example title="Switch">
        <SwitchButton label="Likes" leftText="Off" rightText="On" width={78} onChanged={nothing} />
        <SwitchButton
          label="Likes"
          leftText="Off"
          rightText="On"
          width={78}
          startsRight
          onChanged={nothing}
        />
        <SwitchButton
          label="Time"
          leftText="This Week"
          rightText="All Time"
          width="70%"
          fontSize={14}
          onChanged={nothing}
        />
      </Example>
      <Example title="Chips">
        {["#tehran", "#عکاسی", "@sara", "#street"].map((name, index) => (
          <ChipsItem key={name} text={name} index={index} />
        ))}
      </Example>
      <section>
        <CustomBubble isMine={false} color="var(--card)">
          Hello! How was the trip?
        </CustomBubble>
        <CustomBubble isMine color="var(--primary)">
          عالی بود! عکس‌ها را می‌فرستم
        </CustomBubble>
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
            <ContentTypeIcon
              post={ContentMetadata.create({ staticMetadata: StaticMetadata.create({ contentType }) })}
            />
          </div>
        ))}
        <Tooltip>Hold to record</Tooltip>
      </Example>
    </>
  );
}
