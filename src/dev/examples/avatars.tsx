import { AvatarWidget, PageAvatar } from "~/ui/avatars/avatar-widget";
import { CustomAvatarWidget } from "~/ui/avatars/custom-avatar-widget";
import { TextAvatar } from "~/ui/avatars/text-avatar";
import { Example } from "../example";
import { names, picture } from "../samples";

export default function Avatars() {
  return (
    <>
      <Example title="First letters, coloured by letter">
        {names.map((name) => (
          <TextAvatar key={name} text={name} />
        ))}
        <TextAvatar text={null} />
      </Example>
      <Example title="Coloured by place, other sizes, square">
        {names.map((name, index) => (
          <TextAvatar key={name} text={name} index={index} />
        ))}
        <TextAvatar text="sara" index={3} size={50} fontSize={40} />
        <TextAvatar text="sara" index={8} isSquare />
      </Example>
      <Example title="Pictures; one that doesn't load">
        <PageAvatar name="sara" picture={picture(1)} />
        <PageAvatar name="sara" picture={null} index={4} />
        <AvatarWidget url={picture(4)} size={40} />
        <AvatarWidget url={picture(5)} isSquare />
        <AvatarWidget url="data:image/png,broken" />
      </Example>
      <Example title="The owner of a post">
        <div
          style={{ display: "flex", gap: 60, padding: 24, background: `url("${picture(7)}") center / cover` }}
        >
          <CustomAvatarWidget name="sara.ahmadi" url={picture(2)} />
          <CustomAvatarWidget name="a.very.long.name@network" url="" />
          <CustomAvatarWidget name="نیلوفر" url={picture(3)} />
        </div>
      </Example>
    </>
  );
}
