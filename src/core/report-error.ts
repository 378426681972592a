import { crashReports } from "~/platform/reports";

/** Where every unexpected error ends: the console, and the crash reports if an address is set for them. */
export function reportError(error: unknown): void {
  console.error(error);
  crashReports.record(error);
}
