import { Hono } from "hono";
import { member, type Reader, refuse, type Sample, startSession } from "../access";
import { body, choiceOf, textOf, type Values } from "../input";
import { newPerson } from "../new-person";
import { avatarAddress } from "../views/page";
import type { World } from "../world";
import { interactions } from "./state";

const patience = 5 * 60 * 1000;

/** The number whose code was given; where none is waiting, the refusal is `missing`. */
function checkCode(world: World, values: Values, missing: 401 | 404): string {
  const mobile = textOf(values, "mobile");
  const waiting = world.signInCodes.get(mobile);
  if (!waiting || waiting.until < Date.now()) refuse(missing, "Ask for a code first.");
  return waiting.code === textOf(values, "otp") ? mobile : refuse(401, "Wrong code.");
}

const userName = /^[a-z\d](?!.*\.\.)[\w.]{2,14}$/i;

export const signIn = new Hono<Sample>()
  .post("/auth", async (context) => {
    const mobile = textOf(await body(context), "mobile");
    if (!/^\+\d{8,15}$/.test(mobile)) refuse(400, "That is no mobile number.");
    const fixed = process.env.SAMPLE_CODE;
    const code = fixed ?? String(Math.floor(10_000 + Math.random() * 90_000));
    context.var.reader.world.signInCodes.set(mobile, { code, until: Date.now() + patience });
    if (!fixed) console.log(`The sign-in code for ${mobile} is ${code}`);
    return context.json({ message: "The code was sent." });
  })
  .post("/auth/login-fetch-activities", async (context) => {
    const { reader } = context.var;
    const mobile = checkCode(reader.world, await body(context), 401);
    const person = [...reader.world.people.values()].find((known) => known.mobile === mobile);
    if (!person) refuse(404, "This number has no account yet.");
    reader.world.signInCodes.delete(mobile);
    const state = interactions({ ...reader, person });
    return context.json({
      jwtToken: startSession(reader.world, person.name),
      accountCategory: "PERSONAL",
      isPublic: person.isPublic,
      ...state,
    });
  })
  .post("/auth/register-with-form", async (context) => {
    const { reader } = context.var;
    const values = await body(context);
    const mobile = checkCode(reader.world, values, 404);
    const name = textOf(values, "username");
    choiceOf(values, "age", 120);
    if (!userName.test(name)) refuse(400, "That is no user name.");
    const { people } = reader.world;
    if (isTaken(reader, name)) refuse(409, "This name is taken.");
    if ([...people.values()].some((known) => known.mobile === mobile))
      refuse(400, "This number has an account.");
    const { language } = reader;
    const person = newPerson({ name, mobile, language, title: textOf(values, "title") });
    people.set(name, person);
    reader.world.signInCodes.delete(mobile);
    reader.world.onNewcomer(person);
    return context.json({
      jwtToken: startSession(reader.world, name),
      profilePictureLink: avatarAddress(reader, person),
      isPublic: true,
    });
  })
  .get("/auth/check-username/:name", (context) => {
    const name = context.req.param("name");
    if (!userName.test(name)) refuse(400, "That is no user name.");
    if (isTaken(context.var.reader, name)) refuse(409, "This name is taken.");
    return context.json({ message: "This name is free." });
  })
  .post("/auth/suggest", async (context) => {
    const title = textOf(await body(context), "title");
    const words = title.toLowerCase().match(/[a-z\d]+/g) ?? ["user"];
    const number = () => Math.floor(10 + Math.random() * 90);
    const ideas = [
      words.join("_"),
      words.join("."),
      `${words[0]}${number()}`,
      `${words.join("")}_${number()}`,
    ];
    const names = ideas.map((idea) => idea.slice(0, 15)).filter((idea) => userName.test(idea));
    return context.json({
      result: [...new Set(names)].filter((idea) => !isTaken(context.var.reader, idea)),
    });
  })
  .post("/auth/firebase_token", async (context) => {
    member(context);
    textOf(await body(context), "firebaseToken");
    return context.json({ message: "Noted." });
  })
  .post("/auth/logout", async (context) => {
    const { world, session } = member(context);
    textOf(await body(context), "firebaseToken");
    world.endedSessions.add(session);
    return context.json({ message: "Signed out." });
  });

const isTaken = ({ world }: Reader, wanted: string): boolean =>
  [...world.people.keys()].some((name) => name.toLowerCase() === wanted.toLowerCase());
