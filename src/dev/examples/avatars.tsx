/*
 * Sets the avatar components side by side in groups, so that a change to one can be judged by eye.
 * The names and pictures come from the shared samples, and nothing here keeps state.
 */
import { NamedAvatar } from "~/ui/avatars/named-avatar";
import { AvatarPicture, PageAvatar } from "~/ui/avatars/page-avatar";
import { TextAvatar } from "~/ui/avatars/text-avatar";
import { Example } from "../example";
import { names, picture } from "../samples";

/**
 * The first two groups draw the same names, once without and once with their place as `index`, so
 * that the two ways of colouring can be compared. The null text, the page without a picture, the
 * broken data address and the empty `url` are there for the cases in which there is nothing to
 * show.
 */
export default function Avatars() {
  return (
    <>
      <Example title="First letters, coloured by letter">
        {names.map((name) => (
          <TextAvatar key={name} text={name} />
        ))}
        <TextAvatar text={null} />
      </Example>
      <Example title="Coloured by place, other sizes">
        {names.map((name, index) => (
          <TextAvatar key={name} text={name} index={index} />
        ))}
        <TextAvatar text="sara" index={3} radius={50} />
      </Example>
      <Example title="Pictures; one that doesn't load">
        <PageAvatar name="sara" picture={picture(1)} />
        <PageAvatar name="sara" picture={null} index={4} />
        <AvatarPicture url={picture(4)} radius={40} />
        <AvatarPicture url="data:image/png,broken" />
      </Example>
      <Example title="The owner of a post">
        <div
          style={{ display: "flex", gap: 60, padding: 24, background: `url("${picture(7)}") center / cover` }}
        >
          <NamedAvatar name="sara.ahmadi" url={picture(2)} />
          <NamedAvatar name="a.very.long.name@network" url="" />
          <NamedAvatar name="نیلوفر" url={picture(3)} />
        </div>
      </Example>
    </>
  );
}
