import { findShot } from "../library";
import captions from "../texts/captions.json";
import type { Medium } from "../world";

/** What people post: each picture or clip with its topic and the captions that were written about it. */
export const shots = captions.map(({ shows, subject, topic, texts }) => {
  const medium: Medium = { ...findShot(shows), subject };
  return { medium, topic, texts };
});
