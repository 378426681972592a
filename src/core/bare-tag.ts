/** A hashtag without its "#". Servers name them either way. */
export const bareTag = (tag: string): string => tag.replace(/^#/, "");
