import type { TextKey } from "~/core/translations";

export interface IntroductionPage {
  title: TextKey;
  body: TextKey;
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

const imageOf = (name: string) => `/assets/images/intro/${name}.jpg`;

export const pages: readonly IntroductionPage[] = [
  {
    title: "Trending",
    body: "View top and trending posts from various social media",
    image: imageOf("trend"),
    color: "#6e288a",
    bodySize: [34, 33],
  },
  {
    title: "Music recognition",
    body: "Enjoy viewing the published posts with your favorite music",
    image: imageOf("music"),
    color: "#5cc4b9",
    ground: "#10242e",
    titleSize: [48, 42],
    bodySize: [34, 30],
    isRoomy: true,
  },
  {
    title: "Similar posts",
    body: "Find similar posts to your favorite photo",
    image: imageOf("similar"),
    color: "#790b0c",
  },
  {
    title: "Post searching",
    body: "Search for your favorite topic and see posts related to it",
    image: imageOf("search_post"),
    color: "#0c9507",
    bodySize: [31, 31],
  },
  {
    title: "Template",
    body: "Create attractive templates with your favorite images",
    image: imageOf("template"),
    color: "#484357",
    bodySize: [31, 31],
  },
  {
    title: "Top users",
    body: "Find and follow top tavlo users",
    image: imageOf("top_useres"),
    color: "#7159c9",
  },
];
