import { localDigits } from "~/core/translations";
import { Wheel } from "~/ui/controls/wheel";
import { text } from "./texts";

const youngest = 14;
const ages = Array.from({ length: 86 }, (_, index) => youngest + index);

/** Asks for the user's age. */
export const AgeWheel = ({ age, onChange }: { age: number; onChange: (age: number) => void }) => (
  <Wheel
    label={text("How old are you?")}
    items={ages.map(localDigits)}
    chosen={age - youngest}
    onChange={(place) => onChange(youngest + place)}
    isEndless
  />
);
