import { Notifier } from "~/core/notifier";
import type { Links } from "./models/links";

/** The culture whose posts the explore tab shows, by its translated name; null for none. */
export const culturalLabel = new Notifier<{ title: string; links: Links } | null>(null);
