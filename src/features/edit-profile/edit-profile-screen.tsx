/*
 * Lets the user edit the text details of their own page and saves them together. The screen keeps
 * just the differences from the stored details and lays them over these for showing, so details
 * loaded anew don't wipe out what was typed. Typing goes through correction and cutting into
 * enter, then the checks decide on errors and on the Save button; saving asks first and sends the
 * differences. The picture goes its own way through OwnPicture and isn't part of them.
 */
import IconDeviceFloppy from "@tabler/icons-react/icons/IconDeviceFloppy";
import { type ComponentProps, useContext, useState } from "react";
import { Loading } from "~/core/loading";
import { showFailure } from "~/core/toast";
import { latinDigits, localDigits } from "~/core/translations";
import { type Details, detailsOf, ownPage } from "~/data/people/own-page";
import { loadOwnPage } from "~/data/people/profile";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { LayerContext } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import type { Screens } from "~/ui/navigation/screens";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { correctTyped, cutTyped } from "~/ui/text/correct-typed";
import { TextField } from "~/ui/text/text-field";
import { isRight } from "./details";
import styles from "./edit-profile.module.css";
import { OwnPicture } from "./own-picture";
import { text } from "./texts";

interface Field extends Pick<ComponentProps<"input">, "inputMode" | "autoComplete"> {
  name: keyof Details;
  label: () => string;
  /** So many characters at most. */
  longest?: number;
  /** How many a longer text may have. */
  lines?: number;
  /** Shown where what was typed can't be right. */
  example?: string;
}

/**
 * A field that has a rule in details.ts needs an example here, since the error text reads it
 * without checking. That now holds for mobileNumber and email.
 */
const fields: readonly Field[] = [
  { name: "title", label: () => text("Name"), longest: 20, autoComplete: "name" },
  { name: "mobileNumber", label: () => text("Mobile"), inputMode: "tel", example: "9123456789" },
  { name: "email", label: () => text("Email"), inputMode: "email", example: "name@example.com" },
  { name: "address", label: () => text("Address") },
  { name: "info", label: () => text("Bio"), lines: 5, longest: 300 },
];

/** What the user's page tells about them: picture, name, ways to reach them, and a few lines. */
export function EditProfileScreen({ page }: Screens["editProfile"]) {
  const layer = useContext(LayerContext);
  // Another device may have changed it since the page was loaded.
  const fresh = useNotifier(useOwn(() => new Loading(loadOwnPage)).state).value;
  // The page handed in fills the fields until the fresh one is there. From then on untouched
  // fields show the fresh values, and changes are measured against them.
  const stored = detailsOf(fresh ?? page);
  const [changes, setChanges] = useState<Partial<Details>>({});
  const details = { ...stored, ...changes };
  const isChanged = (name: keyof Details) => details[name] !== stored[name];
  // What was there before counts as right, whatever it is.
  const isWrong = (name: keyof Details) => isChanged(name) && !isRight(name, details[name]);

  // Compares values, not the mere presence of a change, so a text typed back to what is stored
  // doesn't count.
  useLeaveQuestion(() => fields.some(({ name }) => isChanged(name)));

  const enter = (name: keyof Details, value: string) => {
    // Takes the field out first, so that returning to the stored value leaves no entry to send.
    // With "Sara" stored, typing "Sara K" gives { title: "Sara K" }, and deleting the addition
    // gives {}.
    const { [name]: _, ...others } = changes;
    setChanges(value === stored[name] ? others : { ...others, [name]: value });
  };

  const send = async () => {
    sendAnalyticsEvent("edit_profile_screen", "edit_profile");
    const outcome = await ownPage.edit(changes);
    // After a failure the screen stays open with the changes still in state, so the user can try
    // again.
    if (outcome.ok) layer?.close();
    else showFailure(outcome);
  };
  const save = () =>
    void confirm({
      icon: <IconDeviceFloppy size={50} color="var(--primary)" />,
      question: text("Save changes?"),
      detail: text("Everyone who sees your profile will see this information."),
      accept: text("Save"),
      act: send,
    });

  return (
    <Screen title={text("Edit profile")} report="edit_profile_screen">
      <div className={styles.scroller}>
        <OwnPicture name={page.name} />
        <h2>{page.name}</h2>
        {fields.map(({ name, label, example, longest, ...field }) => (
          <TextField
            key={name}
            {...field}
            label={label()}
            error={
              isWrong(name)
                ? text("Please check this. Example: {example}", { example: localDigits(example!) })
                : null
            }
            enterKeyHint={field.lines ? undefined : "done"}
            value={details[name]}
            onChange={({ target }) => {
              // The rule for numbers accepts Latin digits alone, so others are turned into these
              // before enter reads the field. Both corrections work on the input itself and must
              // come before that reading.
              if (name === "mobileNumber") correctTyped(target, latinDigits);
              if (longest) cutTyped(target, details[name], longest);
              enter(name, target.value);
            }}
            onKeyDown={(event) => {
              if (event.key !== "Enter") return;
              // Enter ends typing in a field of one line. In the bio it adds a line while there
              // are fewer than five: a text with four line breaks already has five lines, so the
              // key is stopped.
              if (!field.lines) event.currentTarget.blur();
              else if (details[name].split("\n").length >= field.lines) event.preventDefault();
            }}
          />
        ))}
        <CornerButton filled disabled={fields.some(({ name }) => isWrong(name))} onClick={save}>
          {text("Save")}
        </CornerButton>
      </div>
    </Screen>
  );
}
