import type { Reader } from "../access";
import cultures from "../texts/cultures.json";
import topics from "../texts/topics.json";
import { api, firstPage } from "./links";
import { mediaAddress } from "./media";

export const topicNames = topics.map(({ fa }) => fa);

/** The name that posts know a topic by. A link may have it in either language. */
export const topicNamed = (name: string): string | undefined =>
  topics.find(({ en, fa }) => name === fa || name.toLowerCase() === en.toLowerCase())?.fa;

/** The app takes the first translation for English and the second for Persian. */
const translations = (name: string, { en, fa }: { en: string; fa: string }) => ({
  name,
  translations: [
    { lang: "en", value: en },
    { lang: "fa", value: fa },
  ],
});

/** A topic chip. Within a culture's feed it leads to that culture's posts on the topic. */
export function topicView(name: string, accent?: string) {
  const within = (rel: string, path: string) =>
    api(rel, path, accent, `?topic=${encodeURIComponent(name)}{&pageSize,nextToken}`);
  return {
    topicString: name,
    topicI18n: translations(name, topics.find(({ fa }) => fa === name)!),
    links: accent
      ? [
          within("hottestLastWeek", "cultural/get_hottest_contents/"),
          within("recent", "cultural/get_latest_contents/"),
        ]
      : [
          firstPage("hottestLastWeek", "topics/get_hottest_contents/last_week/", name),
          firstPage("hottestLastDay", "topics/get_hottest_contents/last_day/", name),
          firstPage("recent", "topics/get_latest_contents/", name),
        ],
  };
}

/** The regional cultures, each with the picture of one of its posts. Their links are relative. */
export const culturesView = (reader: Reader) =>
  cultures.map((culture) => {
    const label = `accent:${culture.fa}`;
    const picture = [...reader.world.posts.values()].find(({ accent }) => accent === culture.fa)?.contents[0];
    const still = picture?.still ?? picture;
    const address = (list: string) =>
      `cultural/${list}/${encodeURIComponent(label)}{?topic,pageSize,nextToken}`;
    return {
      label,
      itemI18n: translations(label, culture),
      links: [
        { rel: "hottestLastWeek", href: address("get_hottest_contents") },
        { rel: "recent", href: address("get_latest_contents") },
        { rel: "imageUrl", href: still ? mediaAddress(reader, "cultures", still.files.low) : "" },
      ],
    };
  });
