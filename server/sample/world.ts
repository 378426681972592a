/** All that the sample network knows, in memory. A restart brings it back to its beginning. */
export interface Person {
  name: string;
  title: string;
  info: string;
  mobile: string;
  avatar: string | null;
  isPublic: boolean;
}

export interface Post {
  id: string;
  author: string;
  title: string;
  createdAt: number;
  likes: Map<string, string>;
}

export const world = {
  people: new Map<string, Person>(),
  /** Newest first. */
  posts: [] as Post[],
};
