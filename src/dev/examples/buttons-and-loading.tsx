/*
 * Lays out the buttons, spinners, progress rings and placeholders in the looks they can take.
 * Nearly all of it is fixed by its props; the exception is one pill button, which a tap makes busy
 * for three seconds through the component's single state.
 */
import IconArrowLeft from "@tabler/icons-react/icons/IconArrowLeft";
import IconDots from "@tabler/icons-react/icons/IconDots";
import IconPlus from "@tabler/icons-react/icons/IconPlus";
import { useState } from "react";
import { localPercent, commonText as text } from "~/core/translations";
import { CornerButton, PillButton } from "~/ui/buttons/action-buttons";
import { FloatingButton } from "~/ui/buttons/floating-button";
import { GlassButton } from "~/ui/buttons/glass-button";
import { IconButton } from "~/ui/buttons/icon-button";
import { PercentRing } from "~/ui/loading/percent-ring";
import { RandomLoader } from "~/ui/loading/random-loader";
import { PlaceholderGrid, PlaceholderRows } from "~/ui/loading/skeleton";
import { Spinner } from "~/ui/loading/spinner";
import { Example } from "../example";

export default function ButtonsAndLoading() {
  // Drives the "Tap me" button alone. The dialog button that is busy has the prop fixed, so its
  // look stays on the screen without a tap.
  const [busy, setBusy] = useState(false);
  // Given to the buttons that are there to be looked at and pressed, without any effect of their
  // own.
  const nothing = () => {};
  // The rings take a share from 0 to 1, here both ends and one value between, and the label inside
  // is made from the same number. That number is also the key, so a value added to the list has to
  // differ from the others. The loaders get the kinds 0 to 14, counted from the index.
  return (
    <>
      <Example title="Pill buttons: filled, outlined, busy">
        <PillButton filled onClick={nothing}>
          {text("Follow")}
        </PillButton>
        <PillButton onClick={nothing}>{text("Unfollow")}</PillButton>
        <PillButton
          busy={busy}
          onClick={() => {
            // The busy look comes at once and the timer takes it away again, so both changes can
            // be watched with one tap.
            setBusy(true);
            setTimeout(() => setBusy(false), 3000);
          }}
        >
          Tap me
        </PillButton>
      </Example>
      <Example title="Dialog buttons">
        <CornerButton filled onClick={nothing}>
          {text("OK")}
        </CornerButton>
        <CornerButton onClick={nothing}>{text("Cancel")}</CornerButton>
        <CornerButton filled busy onClick={nothing}>
          {text("OK")}
        </CornerButton>
      </Example>
      <Example title="Icon buttons">
        <IconButton name="Back" onClick={nothing}>
          <IconArrowLeft size={25} />
        </IconButton>
        <IconButton name="More" onClick={nothing}>
          <IconDots size={25} />
        </IconButton>
      </Example>
      <Example title="On a picture">
        <GlassButton name="Back" onClick={nothing}>
          <IconArrowLeft size={25} />
        </GlassButton>
        <GlassButton onClick={nothing}>
          <IconDots size={20} />
          {text("More")}
        </GlassButton>
      </Example>
      <Example title="Over a list, at the corner of the screen">
        <FloatingButton Icon={IconPlus} onClick={nothing}>
          Something new
        </FloatingButton>
      </Example>
      <Example title="Spinner, percent ring">
        <Spinner />
        <Spinner size={24} />
        {[0, 0.37, 1].map((value) => (
          <PercentRing key={value} value={value} size={80} lineWidth={6} track="var(--divider)">
            {localPercent(value)}
          </PercentRing>
        ))}
      </Example>
      <Example title="Something is being prepared">
        {Array.from({ length: 15 }, (_, kind) => kind).map((kind) => (
          <RandomLoader key={kind} kind={kind} />
        ))}
      </Example>
      <PlaceholderRows count={3} />
      <PlaceholderGrid count={6} />
    </>
  );
}
