/*
 * Pins down how records treat unreadable replies, and how they pass through bytes. Damage is meant
 * to stay as local as possible: a bad nested object or list item is lost alone, unless something
 * required is missing. Stored values must survive a round trip, also when fields have been added
 * since.
 */
import { describe, expect, test } from "vitest";
import { Page } from "./people/page";
import { Post } from "./posts/post";
import { PostsResponse } from "./posts/post-lists";
import { integer, list, record, text } from "./record";
import { ByteReader, ByteWriter } from "./store/bytes";

const names = record({ names: list(text, { required: true }) });
const carrier = record({ inner: names, count: integer });

describe("a reply's object", () => {
  test.each([
    ["a value of another kind", { postId: "1", links: [], staticMetadata: [] }],
    ["a missing list of links", { postId: "1" }],
    ["a missing id", { links: [] }],
  ])("with %s can't be read", (_, json) => {
    expect(Post.fromJson(json)).toBeNull();
  });

  // Here the nested value is an object with one bad field, so it alone becomes null; an array in
  // its place, as above, costs the whole post.
  test("keeps what is readable around a nested object that isn't", () => {
    const post = Post.fromJson({
      postId: "1",
      links: [],
      staticMetadata: { title: 5, links: [] },
    });
    expect(post).toMatchObject({ postId: "1", staticMetadata: null });
  });

  // `{ postId: "2" }` fails for want of its links, the others for their kind.
  test.each([null, 5, { postId: 7 }, { postId: "2" }, "x"])(
    "that is %j costs its list only itself",
    (bad) => {
      const post = { postId: "1", links: [] };
      const reply = { contentMetadataResources: { content: [bad, post] }, links: [] };
      expect(PostsResponse.fromJson(reply)?.posts).toMatchObject([{ postId: "1" }]);
    },
  );

  // An empty `inner` lacks its required names and takes the carrier along, while an absent `inner`
  // is merely null.
  test("loses its carrier too where a required list is missing", () => {
    expect(carrier.fromJson({ inner: {}, count: 1 })).toBeNull();
    expect(carrier.fromJson({ count: 1 })).toEqual({ inner: null, count: 1 });
  });
});

test("a record reads back from its bytes, and from those of an older build with fewer fields", () => {
  // The id starts with a byte order mark, which text decoders drop by default; it has to come back
  // too.
  const page = Page.create({
    pageId: "\ufeffسارا",
    isPublic: true,
    followStatus: 2,
    links: { more: "/next", self: null },
  });
  const bytes = (value: Page) => {
    const writer = new ByteWriter();
    writer.value(Page.rules.store(value));
    return writer.take();
  };
  expect(Page.rules.load(new ByteReader(bytes(page)).value())).toEqual(page);
  const older = record({ pageId: text }, 4);
  const writer = new ByteWriter();
  writer.value(older.rules.store({ pageId: "ali" }));
  // Fields that the older record didn't have must equal those that `create` fills in.
  expect(Page.rules.load(new ByteReader(writer.take()).value())).toEqual(Page.create({ pageId: "ali" }));
  // Bytes that end too early must throw, not yield half a page.
  expect(() => new ByteReader(bytes(page).subarray(0, 20)).value()).toThrow("Not enough bytes available.");
});

test("values of every size read back, wherever the writer has to grow", () => {
  // Lengths from 0 to 299 shift where the later values fall in the buffer, and take the text past
  // 255 bytes.
  const read = Array.from({ length: 300 }, (_, length) => {
    const writer = new ByteWriter();
    const value = ["x".repeat(length), 7, null, "end"];
    writer.value(value);
    return [value, new ByteReader(writer.take()).value()];
  });
  for (const [value, found] of read) expect(found).toEqual(value);
});
