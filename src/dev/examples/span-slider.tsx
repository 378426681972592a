/*
 * Shows the span slider twice over a range from 0 to 65, once with room for the whole range and
 * once with a limit of 20.
 */
import { useState } from "react";
import type { Span } from "~/media/composition";
import { SpanSlider } from "~/ui/controls/span-slider/span-slider";
import { Example } from "../example";

function Slider({ longest }: { longest: number }) {
  // The first span is 15 - 4 = 11 long, which lies within both limits and above the shortest
  // length of 1.
  const [value, setValue] = useState<Span>([4, 15]);
  return (
    <SpanSlider range={[0, 65]} shortest={1} longest={longest} value={value} onChange={setValue}>
      {null}
    </SpanSlider>
  );
}

export default function SpanSliders() {
  return (
    <>
      <Example title="A part of a sound">
        <Slider longest={65} />
      </Example>
      <Example title="At most 20 seconds: an end takes the other one along">
        <Slider longest={20} />
      </Example>
    </>
  );
}
