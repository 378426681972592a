/** The API's server. */
export const server = {
  /** Scheme and host without a closing slash: the page's own origin, until the server names another. */
  origin: globalThis.location?.origin ?? "http://localhost:8080",
};

type Values = (string | number | boolean)[];

/** As part of an address. Dots alone would lead up to another one, even when encoded once. */
const encoded = (value: Values[number]): string =>
  encodeURIComponent(value).replace(/^\.\.?$/, (dots) => "%252E".repeat(dots.length));

/** An address at the API's host. What is put into it is encoded, so that an id or typed text can't change the request. */
export const site = (parts: TemplateStringsArray, ...values: Values): string =>
  `${server.origin}/${String.raw({ raw: parts }, ...values.map(encoded))}`;

/** An address of the API: `api\`me/like/${pageId}/${postId}\``. */
export const api = (parts: TemplateStringsArray, ...values: Values): string =>
  `${server.origin}/api/v1/${String.raw({ raw: parts }, ...values.map(encoded))}`;

/** Reads an address of a reply; some begin behind the API's own. Null for what is none. */
export const readAddress = (address: string): URL | null =>
  URL.canParse(address, api``) ? new URL(address, api``) : null;

/** Cuts the template part ("{?pageSize,nextToken}") that the server leaves at the end of a link. */
export const withoutTemplate = (link: string | null | undefined): string | null =>
  link?.split("{")[0] ?? null;

const pageSize = 18;

/** The address of a list page with the page size set. */
export function withPageSize(link: string): string {
  const url = readAddress(link);
  if (!url) return link;
  url.searchParams.delete("pageSize");
  url.searchParams.append("pageSize", String(pageSize));
  return url.href;
}
