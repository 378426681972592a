import { Notifier } from "~/core/notifier";
import type { PagedList } from "~/core/paged-list";
import { withoutTemplate } from "~/core/server-address";
import type { LabelContent } from "~/data/client/client-metadata";
import { deleteAllExplorePages, explorePages, forYouPages, type Interval } from "~/data/posts/explore-store";
import { chosenCulture, linkedTopic } from "~/data/posts/explore-wish";
import { type FreshPosts, forYouUrl, topicUrl, trendingUrl } from "~/data/posts/load-posts";
import type { Post, Topic } from "~/data/posts/post";
import { allTopicsName, type SeenIn } from "~/data/posts/seen-in";
import { currentScreen, sendAnalyticsEvent } from "~/data/reports/analytics";
import { session } from "~/data/session/session";
import { exploreFeed, type PageReason } from "./explore-feed";

/** What explore shows posts of. */
interface Choice {
  /** What suits the user, instead of what is trending. */
  isForYou: boolean;
  /** Null: trending everywhere. */
  culture: LabelContent | null;
  /** Its name, or `allTopicsName`. */
  topic: string;
  interval: Interval;
}

interface ExploreState extends Choice {
  list: PagedList<Post>;
  /** Tells the lists apart. */
  key: string;
  /** The topics to choose from. */
  topics: readonly Topic[];
}

/** A link may name a topic in any language. */
export const isNamed = ({ topicName, topicI18n }: Topic, name: string): boolean =>
  topicName === name || topicI18n?.translations.some(({ value }) => value === name) === true;

const titleOf = (culture: LabelContent | null): string =>
  culture ? (culture.itemI18n?.translations[0]?.value ?? culture.label ?? "") : "Trending";

const forYouKey = "";

/** A refresh is reported as it begins and as it ends. */
const reportForYou = (why: PageReason) =>
  sendAnalyticsEvent("foryou_tab_screen", `${why === "load_more" ? why : "refresh"}_page_foryou`);

/** What the explore tab shows. Each choice has a list of its own, which stays as it was left. */
export class Explore {
  readonly state: Notifier<ExploreState>;
  readonly #lists = new Map<string, PagedList<Post>>();
  /** By the title of the culture. */
  readonly #topics = new Map<string, readonly Topic[]>();
  #hasHeardFromServer = false;
  #listening: (() => void)[] = [];

  constructor() {
    const culture = chosenCulture.value;
    const topic = linkedTopic.value || allTopicsName;
    const isForYou = session().hasToken && !culture && topic === allTopicsName;
    this.state = new Notifier(this.#stateOf({ isForYou, culture, topic, interval: "last_week" }));
  }

  start(): void {
    linkedTopic.set("");
    this.#listening = [
      chosenCulture.listen((culture) => this.choose({ isForYou: false, culture, topic: allTopicsName })),
      linkedTopic.listen((topic) => {
        if (!topic) return;
        linkedTopic.set("");
        this.choose({ isForYou: false, culture: null, topic });
      }),
    ];
    if (this.state.value.isForYou) sendAnalyticsEvent("foryou_tab_screen", "foryou");
    this.state.value.list.start();
  }

  close(): void {
    for (const stop of this.#listening) stop();
    for (const list of this.#lists.values()) list.close();
  }

  choose(change: Partial<Choice>): void {
    this.state.set(this.#stateOf({ ...this.state.value, ...change }));
    this.state.value.list.start();
  }

  chooseTopic(topic: Topic | null): void {
    const { topic: before, culture } = this.state.value;
    this.choose({ topic: topic?.topicName ?? allTopicsName });
    if (topic) sendAnalyticsEvent("topic_screen", "topic_view", { topic_name: this.reportedTopic });
    else sendAnalyticsEvent("explore_screen");
    // Of a culture only its topics are reported.
    if (!culture && this.state.value.topic !== before) this.#reportInterval();
  }

  chooseInterval(interval: Interval): void {
    this.choose({ interval });
    if (this.state.value.culture) return;
    const parameters = { topic_env_type_interval: interval, topic_name: this.reportedTopic };
    sendAnalyticsEvent(currentScreen, "topic_env_type", parameters);
  }

  get seenIn(): SeenIn {
    const { isForYou, topic, interval } = this.state.value;
    if (isForYou) return { list: "FORYOU" };
    const isWeek = interval === "last_week";
    if (topic === allTopicsName) return { list: isWeek ? "EXPLORE_WEEK" : "EXPLORE_DAY" };
    return { list: isWeek ? "TOPIC_WEEK" : "TOPIC_DAY", about: topic };
  }

  #stateOf({ isForYou, culture, topic, interval }: Choice): ExploreState {
    const choice = { isForYou, culture, topic, interval };
    const title = titleOf(culture);
    const key = isForYou ? forYouKey : JSON.stringify([title, topic, interval]);
    const list = this.#lists.get(key) ?? this.#newList(choice);
    this.#lists.set(key, list);
    return { ...choice, list, key, topics: this.#topics.get(title) ?? [] };
  }

  #newList(choice: Choice): PagedList<Post> {
    const { isForYou, culture, topic, interval } = choice;
    const title = titleOf(culture);
    const pages = isForYou ? forYouPages : explorePages(topic, interval, title);
    return exploreFeed({
      url: this.#urlOf(choice),
      kept: async () => {
        const copies = await pages.get();
        if (!isForYou) this.#takeTopics(title, copies[0]?.topics ?? []);
        return copies;
      },
      onAsked: (why) => {
        if (isForYou) reportForYou(why);
        else if (why === "refresh") this.#report(choice, why);
      },
      onAnswered: (why) => {
        if (isForYou && why !== "load_more") reportForYou(why);
        if (why === "refresh" && !isForYou && !culture) this.#reportInterval();
      },
      onPage: ({ body, topics, posts }, why) => {
        const isFurther = why === "load_more";
        if (!this.#hasHeardFromServer && !isFurther && posts.length > 0) {
          // What was kept of an earlier visit has had its day.
          this.#hasHeardFromServer = true;
          deleteAllExplorePages();
          forYouPages.clear();
        }
        if (!isFurther) pages.start(body);
        if (isForYou) return;
        if (isFurther) pages.add(body);
        this.#takeTopics(title, topics);
        if (isFurther) this.#report(choice, why);
      },
    });
  }

  #urlOf({ isForYou, culture, topic, interval }: Choice): string {
    if (isForYou) return forYouUrl();
    const isWeek = interval === "last_week";
    const isAll = topic === allTopicsName;
    const offered = this.#topics.get(titleOf(culture))?.find((known) => isNamed(known, topic));
    const links = isAll ? culture?.links : offered?.links;
    const link = isWeek ? links?.hottestLastWeek : culture ? links?.recent : links?.hottestLastDay;
    return withoutTemplate(link) ?? (isAll ? trendingUrl(interval) : topicUrl(topic, interval));
  }

  #report({ culture, topic }: Choice, act: Exclude<PageReason, "start">): void {
    if (culture) return;
    if (topic === allTopicsName) sendAnalyticsEvent("explore_screen", `${act}_page_explore`);
    else
      sendAnalyticsEvent("topic_screen", `${act}_page_topic`, { [`${act}_topic_name`]: this.reportedTopic });
  }

  /** How far back the list looks. */
  #reportInterval(): void {
    if (!["topic_screen", "explore_screen"].includes(currentScreen)) return;
    const { interval } = this.state.value;
    sendAnalyticsEvent(currentScreen, "topic_env_type", { topic_env_type_interval: interval });
  }

  /** The topic's English name, by which reports know it. */
  get reportedTopic(): string {
    const { topics, topic } = this.state.value;
    if (topic === allTopicsName) return "All";
    return topics.find((known) => isNamed(known, topic))?.topicI18n?.translations[0]?.value ?? topic;
  }

  #takeTopics(title: string, topics: FreshPosts["topics"]): void {
    if (topics.length === 0 || this.#topics.has(title)) return;
    this.#topics.set(title, topics);
    if (titleOf(this.state.value.culture) === title) this.state.set({ ...this.state.value, topics });
  }
}
