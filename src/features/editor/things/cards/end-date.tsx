/*
 * Opens a sheet with wheels for the day, the hour and the minute of a moment. A turn of one wheel
 * is joined with what the other two show, brought into the allowed range, kept as state and told
 * to the caller at once. There is no button to confirm, so closing the sheet takes nothing back.
 */
import { useState } from "react";
import { language, localDigits } from "~/core/translations";
import { Wheel } from "~/ui/controls/wheel";
import { openSheet, SheetHandle } from "~/ui/sheets/sheet";
import { text } from "../../texts";
import styles from "./end-date.module.css";

const hour = 3_600_000;
const mostDays = 99;

const numbers = (count: number) =>
  Array.from({ length: count }, (_, number) => localDigits(String(number).padStart(2, "0")));

/** Lets the user choose a moment, which is told at each turn. */
export const chooseEndDate = (end: number, onChange: (end: number) => void) =>
  openSheet(() => <EndDate end={end} onChange={onChange} />, { label: text("Choose an end date") });

function EndDate(props: { end: number; onChange: (end: number) => void }) {
  // Read once, so that the range and the list of days stay put while the sheet is open, even past
  // midnight.
  const [opened] = useState(() => Date.now());
  const [first, last] = [opened + hour, opened + mostDays * 24 * hour];
  // From one hour to 99 days after opening. An end that has passed therefore starts the wheels at
  // the first moment allowed.
  const within = (moment: number) => Math.min(last, Math.max(first, moment));
  const [end, setEnd] = useState(() => within(props.end));

  /** Midnight of a day from today on. */
  const dayAt = (place: number) => {
    const day = new Date(opened);
    // Counts calendar days instead of adding 24 hours, which would miss midnight where the clocks
    // change. Days beyond the month roll over: 30 January and place 3 give 2 February.
    return new Date(day.getFullYear(), day.getMonth(), day.getDate() + place);
  };
  const days = Array.from({ length: mostDays + 1 }, (_, place) => dayAt(place));
  const shown = new Date(end);
  // Today's midnight is before any moment in range, so a place is always found.
  const day = days.findLastIndex((day) => day <= shown);
  const choose = (place: number, hours: number, minutes: number) => {
    // When opened at 15:20, today at 10:00 becomes 16:20, and the wheels follow.
    const moment = within(dayAt(place).setHours(hours, minutes));
    setEnd(moment);
    props.onChange(moment);
  };
  const inWords = new Intl.DateTimeFormat(language.value, {
    weekday: "short",
    day: "numeric",
    month: "short",
  });
  const [hours, minutes] = [shown.getHours(), shown.getMinutes()];
  return (
    <>
      <SheetHandle />
      <h2 className={styles.title}>{text("Choose an end date")}</h2>
      <div className={styles.wheels}>
        <Wheel
          label={text("Day")}
          items={days.map((day) => inWords.format(day))}
          chosen={day}
          onChange={(day) => choose(day, hours, minutes)}
          isUpright
        />
        <Wheel
          label={text("Hour")}
          items={numbers(24)}
          chosen={hours}
          onChange={(hours) => choose(day, hours, minutes)}
          isEndless
          isUpright
        />
        <Wheel
          label={text("Minute")}
          items={numbers(60)}
          chosen={minutes}
          onChange={(minutes) => choose(day, hours, minutes)}
          isEndless
          isUpright
        />
      </div>
    </>
  );
}
