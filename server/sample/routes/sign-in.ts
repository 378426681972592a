import { Hono } from "hono";
import { body, issueToken, refuse, textOf } from "../access";
import { world } from "../world";

const codes = new Map<string, string>();

export const signIn = new Hono()
  .post("/auth", async (context) => {
    const mobile = textOf(await body(context), "mobile");
    if (!/^\+\d{8,15}$/.test(mobile)) refuse(400, "That is no mobile number.");
    const code = process.env.SAMPLE_CODE ?? String(Math.floor(10_000 + Math.random() * 90_000));
    codes.set(mobile, code);
    console.log(`The sign-in code for ${mobile} is ${code}`);
    return context.json({ message: "The code was sent." });
  })
  .post("/auth/login-fetch-activities", async (context) => {
    const values = await body(context);
    const mobile = textOf(values, "mobile");
    const code = codes.get(mobile);
    if (!code || code !== textOf(values, "otp")) return context.json({ message: "Wrong code." }, 401);
    const person = [...world.people.values()].find((known) => known.mobile === mobile);
    if (!person) return context.json({ message: "This number has no account yet." }, 404);
    codes.delete(mobile);
    return context.json({
      jwtToken: issueToken(person.name),
      profilePictureLink: "",
      isPublic: person.isPublic,
      likedPosts: world.posts
        .filter((post) => post.likes.has(person.name))
        .map((post) => ({
          id: post.id,
          creationTimestampUuid: post.likes.get(person.name),
          followStatus: 0,
        })),
    });
  });
