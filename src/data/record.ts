import { StoredMember, StoredRecord, type StoredValue } from "./store/bytes";

/**
 * Records are declared once: `record({ id: text, count: integer }, typeNumber)`. The type, the reader of the
 * server's replies and the stored form all come from that declaration. Absent values are null everywhere.
 */

type Json = { [key: string]: unknown };

/** A value of another kind than declared. It costs the record that carries it, never more. */
export class WrongKind extends TypeError {}

const isObject = (value: unknown): value is Json =>
  typeof value === "object" && value !== null && !Array.isArray(value);

interface FieldRules<T> {
  /** The value from a reply; an absent key comes as null. Throws for a wrong kind. */
  read(value: unknown): T;
  store(value: T): StoredValue;
  load(value: StoredValue): T;
  /** The key in the reply, where it is not the field's name. */
  key?: string;
  /** A wrong value here fails the record that carries this one as well. */
  strict?: boolean;
}

export class Field<T> {
  constructor(readonly rules: FieldRules<T>) {}

  /** Read from another key than the field's own name. */
  as(key: string): Field<T> {
    return new Field({ ...this.rules, key });
  }

  /** The value that stands in for an absent one. */
  or<D extends NonNullable<T>>(absent: D): Field<NonNullable<T> | D> {
    const { read, load, store } = this.rules;
    return new Field({
      ...this.rules,
      read: (value) => read(value) ?? absent,
      load: (value) => load(value) ?? absent,
      store,
    } as FieldRules<NonNullable<T> | D>);
  }

  /** An absent value fails the record. */
  required(): Field<NonNullable<T>> {
    const { read } = this.rules;
    return new Field({
      ...this.rules,
      read(value) {
        const found = read(value);
        if (found === null || found === undefined) throw new WrongKind("A required value is missing.");
        return found;
      },
    } as FieldRules<NonNullable<T>>);
  }
}

function scalar<T extends StoredValue & (string | number | boolean | Date)>(
  is: (value: unknown) => value is T,
): Field<T | null> {
  const read = (value: unknown): T | null => {
    if (value === null || value === undefined) return null;
    if (!is(value)) throw new WrongKind(`Unexpected ${typeof value}.`);
    return value;
  };
  return new Field({ read, load: read, store: (value) => value });
}

export const text = scalar((value) => typeof value === "string");
export const truth = scalar((value) => typeof value === "boolean");
export const integer = scalar((value): value is number => Number.isInteger(value));
/** Any number: a reply's 5.0 and 5 are the same here. */
export const real = scalar((value) => typeof value === "number");
export const dateTime = scalar((value) => value instanceof Date);

/** A value that no reply fills; every record starts with the given one. */
export const local = <T extends StoredValue>(initial: T): Field<T> =>
  new Field({ read: () => initial, load: () => initial, store: (value) => value });

/** Whatever JSON value stands there, unchecked. */
export const anything: Field<unknown> = new Field({
  read: (value) => value ?? null,
  store: plainToStored,
  load: storedToPlain,
});

/** A JSON object as it stands, such as names and values that a user chose. */
export const object = new Field<Json | null>({
  read(value) {
    if (value === null || value === undefined) return null;
    if (!isObject(value)) throw new WrongKind("Not an object.");
    return value;
  },
  store: plainToStored,
  load: (value) => storedToPlain(value) as Json | null,
});

function plainToStored(value: unknown): StoredValue {
  if (Array.isArray(value)) return value.map(plainToStored);
  if (isObject(value))
    return new Map(Object.entries(value).map(([key, field]) => [key, plainToStored(field)]));
  return (value ?? null) as StoredValue;
}

function storedToPlain(value: StoredValue): unknown {
  if (Array.isArray(value)) return value.map(storedToPlain);
  if (value instanceof Map)
    return Object.fromEntries([...value].map(([key, field]) => [key, storedToPlain(field)]));
  return value;
}

/** A closed set of names. The texts are those of the replies; a name's place is its stored code. */
export function enumeration<Name extends string>(
  texts: Record<Name, string>,
  typeId = -1,
): Field<Name | null> {
  const names = Object.keys(texts) as Name[];
  const byText = new Map(names.map((name) => [texts[name], name]));
  return new Field<Name | null>({
    read: (value) => byText.get(value as string) ?? null,
    store: (name) => name && new StoredMember(typeId, names.indexOf(name)),
    load: (value) => (value instanceof StoredMember ? (names[value.code] ?? null) : null),
  });
}

interface ListOptions {
  /** A reply without the list is one of another shape: the record that carries it can't be read. */
  required?: boolean;
  /** The reply wraps the list in an object, under its "content". */
  wrapped?: boolean;
}

/** Holds no nulls: an element that can't be read is left out, and costs no other. */
export function list<T>(element: Field<T>, options: ListOptions = {}): Field<NonNullable<T>[]> {
  const { required = false, wrapped = false } = options;
  const { read, store, load } = element.rules;
  const readElement = (value: unknown): T | null => {
    try {
      return read(value);
    } catch {
      return null;
    }
  };
  return new Field({
    strict: required,
    read(value) {
      const values = wrapped ? (value as Json | null)?.content : value;
      if (Array.isArray(values))
        return values.map(readElement).filter((one) => one !== null && one !== undefined);
      if (required) throw new WrongKind("A list is missing.");
      return [];
    },
    store: (elements) => elements.map(store),
    load: (values) => {
      if (values === null) return [];
      if (!Array.isArray(values)) throw new WrongKind("Not a list.");
      return values.map(load).filter((one) => one !== null && one !== undefined);
    },
  });
}

type Fields = { [name: string]: Field<any> };
type Values<F extends Fields> = { [Name in keyof F]: F[Name] extends Field<infer T> ? T : never };

class RecordType<F extends Fields> extends Field<Values<F> | null> {
  readonly #fields: [string, FieldRules<unknown>][];
  readonly #checked: [string, FieldRules<unknown>][];

  constructor(
    fields: F,
    readonly typeId: number,
    checked: Fields,
  ) {
    super({
      read: (value) => {
        if (value === null || value === undefined) return null;
        if (!isObject(value)) throw new WrongKind("Not an object.");
        return this.fromJson(value);
      },
      store: (value) => (value === null ? null : this.#store(value)),
      load: (value) => (value === null ? null : this.#load(value)),
    });
    const rules = (declared: Fields) =>
      Object.entries(declared).map(([name, field]): [string, FieldRules<unknown>] => [name, field.rules]);
    this.#fields = rules(fields);
    this.#checked = rules(checked);
  }

  /** The record, or null when a value has the wrong kind. Throws only where a required list is missing. */
  fromJson(json: unknown): Values<F> | null {
    if (!isObject(json)) return null;
    const values: Json = {};
    const read = ([name, rules]: [string, FieldRules<unknown>]) =>
      rules.read(json[rules.key ?? name] ?? null);
    for (const field of this.#fields) if (field[1].strict) values[field[0]] = read(field);
    try {
      for (const field of this.#fields) if (!field[1].strict) values[field[0]] = read(field);
      for (const field of this.#checked) read(field);
    } catch {
      return null;
    }
    return values as Values<F>;
  }

  /** A record made here; what is not given is absent. */
  create(values: Partial<Values<F>>): Values<F> {
    const empty = this.#fields.map(([name, rules]) => [name, rules.load(null)]);
    return { ...Object.fromEntries(empty), ...values };
  }

  #store(value: Values<F>): StoredRecord {
    const fields = this.#fields.map(([name, rules], number): [number, StoredValue] => [
      number,
      rules.store(value[name]),
    ]);
    return new StoredRecord(this.typeId, new Map(fields));
  }

  #load(value: StoredValue): Values<F> {
    if (!(value instanceof StoredRecord) || value.typeId !== this.typeId)
      throw new WrongKind("Another record.");
    return Object.fromEntries(
      this.#fields.map(([name, rules], number) => [name, rules.load(value.fields.get(number) ?? null)]),
    ) as Values<F>;
  }
}

/**
 * `typeId` is the record's number in the store; a field's place is its stored number, so new fields go to the end.
 * `checked` values must be readable where the reply has them, and are not kept.
 */
export const record = <F extends Fields>(fields: F, typeId = -1, checked: Fields = {}): RecordType<F> =>
  new RecordType(fields, typeId, checked);

export type Infer<R> = R extends Field<infer T> ? NonNullable<T> : never;
