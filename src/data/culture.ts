import { Notifier } from "~/core/notifier";
import type { LabelContent } from "./models/app-metadata";

/** The culture whose posts the user has chosen to see; explore shows them. */
export const chosenCulture = new Notifier<LabelContent | null>(null);
