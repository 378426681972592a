import { Notifier } from "~/core/notifier";
import type { LabelContent } from "../client/client-metadata";

/** The culture whose posts the user has chosen to see; explore shows them. */
export const chosenCulture = new Notifier<LabelContent | null>(null);

/** The topic that a link asks for; explore shows it and empties this. */
export const linkedTopic = new Notifier("");
