import { availableParallelism, loadavg } from "node:os";

/** Whether nothing else was at work when this began. Else what takes long may be waiting for its turn. */
const isQuiet = loadavg()[0] < availableParallelism() / 4;

/** What counts on a quiet machine only. */
export const ifQuiet = (figure) => (isQuiet ? figure : "unknown: the machine is busy");
