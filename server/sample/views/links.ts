/** The address that the sample server gives for itself; the gateway turns it into the app's own. */
export const base = "https://sample.invalid";

export type Link = { rel: string; href: string };

/** A link into the API. What is put into the path is encoded. */
export const api = (rel: string, path: string, name = "", template = ""): Link => ({
  rel,
  href: `${base}/api/v1/${path}${encodeURIComponent(name)}${template}`,
});

/** A link to the first page of a list. */
export const firstPage = (rel: string, path: string, name = ""): Link =>
  api(rel, path, name, "{?pageSize,nextToken}");

/** A list as replies embed it. */
export const wrapped = (content: object[], links: Link[] = []) => ({ content, links });

export const pageAddress = (name: string): string => api("", "pages/get_latest_contents/", name).href;
export const postAddress = (id: string): string => api("", "content_metadata/get_metadata/", id).href;
