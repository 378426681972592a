import type { Plugin } from "vite";

/** Puts the style sheets behind what the page draws by itself, which shows without waiting for them. */
export const stylesLast: Plugin = {
  name: "styles-last",
  apply: "build",
  transformIndexHtml: {
    order: "post",
    handler(html) {
      const sheet = /<link rel="stylesheet".*?>/g;
      const sheets = html.match(sheet) ?? [];
      return html.replace(sheet, "").replace("</body>", `${sheets.join("")}</body>`);
    },
  },
};
