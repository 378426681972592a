import { Hono } from "hono";
import { member, type Sample } from "../access";
import { reward } from "../acts";
import { page } from "../paging";
import { day } from "../rules";
import { wrapped } from "../views/links";
import { pageView, scoreOf } from "../views/page";
import { type Person, type Reward, rewards } from "../world";

/** By position: English first, Persian second. */
const names: Record<Reward, [en: string, fa: string]> = {
  DAILY: ["Daily wheel", "گردونهٔ روزانه"],
  POST: ["New posts", "پست‌های تازه"],
  LIKE: ["Likes given", "پسندیدن پست‌ها"],
  COMMENT: ["Comments", "نظرها"],
  FOLLOW: ["Accounts followed", "دنبال کردن حساب‌ها"],
  INVITE: ["Friends invited", "دعوت از دوستان"],
};

const sectors = [5, 20, 10, 50, 5, 30, 15, 100];

const turnView = ({ wheelTurn }: Person) =>
  wheelTurn && {
    lastTurnTimestamp: wheelTurn.at,
    denyUntilTimestamp: wheelTurn.at + day,
    result: wheelTurn.result,
  };

const mayTurn = ({ wheelTurn }: Person): boolean => !wheelTurn || wheelTurn.at + day <= Date.now();

export const score = new Hono<Sample>()
  .get("/score/user_rewards", (context) => {
    const { person } = member(context);
    return context.json({
      username: person.name,
      score: scoreOf(person, "weekly"),
      scoreTotal: scoreOf(person, "total"),
      details: wrapped(rewards.map((type) => ({ type, ...person.points[type], links: [] }))),
      userRewardTypeI18n: wrapped(
        rewards.map((item) => ({
          item,
          itemI18n: {
            name: item,
            translations: names[item].map((value, index) => ({ lang: ["en", "fa"][index], value })),
          },
          links: [],
        })),
      ),
      links: [],
    });
  })
  .get("/score/wheel", (context) => {
    const { person } = member(context);
    const status = mayTurn(person) ? "AVAILABLE" : "UNAVAILABLE";
    return context.json({ wheelData: { items: sectors, status }, lastTurn: turnView(person), links: [] });
  })
  .post("/score/turn_wheel", (context) => {
    const { person } = member(context);
    if (!mayTurn(person)) return context.json(turnView(person), 409);
    const result = Math.floor(Math.random() * sectors.length);
    person.wheelTurn = { at: Date.now(), result };
    reward(person, "DAILY", sectors[result]!);
    return context.json(turnView(person));
  })
  .get("/score/top_user_rewards", (context) => {
    const { reader } = context.var;
    const span = context.req.query("sortBy") === "TOTAL" ? "total" : "weekly";
    const best = [...reader.world.people.values()].sort((a, b) => scoreOf(b, span) - scoreOf(a, span));
    const { items, links } = page(context, best, ({ name }) => name);
    return context.json({ pageResources: wrapped(items.map(({ name }) => pageView(reader, name))), links });
  });
