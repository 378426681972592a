import { Hono } from "hono";
import { member, refuse, type Sample } from "../access";
import { body } from "../input";
import { page } from "../paging";
import { isBlocked } from "../rules";
import { wrapped } from "../views/links";
import { followView } from "../views/page";

/** A number as accounts have it: address books leave out the country, and put blanks and dashes in. */
function mobileOf(value: string): string {
  const digits = value.replace(/[^\d+]/g, "").replace(/^00/, "+");
  return digits.startsWith("+") ? digits : `+98${digits.replace(/^0/, "")}`;
}

export const contacts = new Hono<Sample>()
  .post("/me/contacts", async (context) => {
    const { person } = member(context);
    const { contactsList } = await body(context);
    if (!Array.isArray(contactsList)) refuse(400, '"contactsList" must be a list.');
    person.contacts = contactsList
      .flatMap(({ phone }) =>
        Array.isArray(phone) ? phone : refuse(400, "A contact has a list of numbers."),
      )
      .filter(({ value }) => typeof value === "string")
      .map(({ value }) => mobileOf(value));
    return context.json({ message: "Synced." });
  })
  .get("/me/mutual_contacts", (context) => {
    const reader = member(context);
    const { world, person } = reader;
    const known = [...world.people.values()].filter(
      ({ name, mobile }) => person.contacts.includes(mobile) && !isBlocked(world, person.name, name),
    );
    const { items, links } = page(context, known, ({ name }) => name);
    return context.json({
      followResources: wrapped(items.map(({ name }) => followView(reader, name))),
      links,
    });
  });
