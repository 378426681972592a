import { findShot } from "../library";
import captions from "../texts/captions.json";
import type { Medium } from "../world";

/** What people post: each picture or clip with its topic, and who wrote what about it. */
export const shots = captions.map(({ shows, subject, ...about }) => {
  const medium: Medium = { ...findShot(shows), subject };
  return { shows, medium, ...about };
});
