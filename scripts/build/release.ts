import packageJson from "../../package.json" with { type: "json" };

export const { version } = packageJson;

/** A number that grows with time. */
export const build = Math.floor(Date.now() / 1000);
