import { text } from "./texts";

export interface IntroductionPage {
  title: () => string;
  body: () => string;
  image: string;
  /** Of the ground behind the white title, and of the body below it. */
  color: string;
  /** Behind the body; a light one where none is given. */
  ground?: string;
  /** Sizes in pixels, the first for Persian; without them those of the theme. */
  titleSize?: readonly [persian: number, other: number];
  bodySize?: readonly [persian: number, other: number];
  /** Outside Persian its lines stand a little further from the edges. */
  isRoomy?: true;
}

const imageOf = (name: string) => `/assets/images/intro/${name}.avif`;

export const pages: readonly IntroductionPage[] = [
  {
    title: () => text("Trending"),
    body: () => text("See the top and trending posts from all over social media"),
    image: imageOf("trend"),
    color: "#6e288a",
    bodySize: [34, 33],
  },
  {
    title: () => text("Music recognition"),
    body: () => text("Play a song and see the posts that use it"),
    image: imageOf("music"),
    color: "#5cc4b9",
    ground: "#10242e",
    titleSize: [48, 42],
    bodySize: [34, 30],
    isRoomy: true,
  },
  {
    title: () => text("Similar posts"),
    body: () => text("Find posts that look like your favorite photo"),
    image: imageOf("similar"),
    color: "#790b0c",
  },
  {
    title: () => text("Post search"),
    body: () => text("Search for a topic you love and see the posts about it"),
    image: imageOf("search_post"),
    color: "#0c9507",
    bodySize: [31, 31],
  },
  {
    title: () => text("Templates"),
    body: () => text("Turn your favorite photos into a video"),
    image: imageOf("template"),
    color: "#484357",
    bodySize: [31, 31],
  },
  {
    title: () => text("Top users"),
    body: () => text("Find and follow Tavlo’s top users"),
    image: imageOf("top_useres"),
    color: "#7159c9",
  },
];
