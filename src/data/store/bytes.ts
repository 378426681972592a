/**
 * How the store writes a value: one byte that names its kind, then its bytes. A record is its type number, the
 * count of its fields and each field's number and value; an enumeration is its type number and the member's code.
 */
const kinds = {
  absent: 0,
  false: 1,
  true: 2,
  integer: 3,
  real: 4,
  text: 5,
  dateTime: 6,
  list: 7,
  map: 8,
  record: 9,
  enumeration: 10,
} as const;

const encoder = new TextEncoder();
/**
 * Without `ignoreBOM` a text that begins with U+FEFF would lose that character on reading.
 */
const decoder = new TextDecoder("utf-8", { ignoreBOM: true });

/**
 * The type number, the field numbers and the count of fields take one byte each, so each must lie
 * within 0 to 255.
 */
export class StoredRecord {
  constructor(
    readonly typeId: number,
    readonly fields: Map<number, StoredValue>,
  ) {}
}

/**
 * A class of its own lets the writer tell a member from a record, which is what its last branch
 * takes everything else for.
 */
export class StoredMember {
  constructor(
    readonly typeId: number,
    readonly code: number,
  ) {}
}

export type StoredValue =
  | null
  | boolean
  | number
  | string
  | Date
  | StoredValue[]
  | Map<StoredValue, StoredValue>
  | StoredRecord
  | StoredMember;

export class ByteWriter {
  #bytes = new Uint8Array(256);
  #view = new DataView(this.#bytes.buffer);
  #length = 0;

  /**
   * Reserves `by` bytes and returns where they start. The new array is twice the length needed, so
   * one growth is enough: 250 bytes and 10 more make 260, which gives 520. The view is bound to
   * the old buffer and has to be replaced with it.
   */
  #grow(by: number): number {
    const start = this.#length;
    this.#length += by;
    if (this.#length > this.#bytes.length) {
      const larger = new Uint8Array(this.#length * 2);
      larger.set(this.#bytes);
      this.#bytes = larger;
      this.#view = new DataView(larger.buffer);
    }
    return start;
  }

  // Growing replaces the array: take the place first, then the array.
  byte(value: number): void {
    const at = this.#grow(1);
    this.#bytes[at] = value;
  }

  /**
   * Four bytes, big-endian, which is the default of `DataView` on the reading side too.
   */
  #count(value: number): void {
    const at = this.#grow(4);
    this.#view.setUint32(at, value);
  }

  /**
   * Integers are stored as doubles as well, so they are exact up to 2^53 in size.
   */
  #number(kind: number, value: number): void {
    this.byte(kind);
    const at = this.#grow(8);
    this.#view.setFloat64(at, value);
  }

  value(value: StoredValue): void {
    if (value === null) this.byte(kinds.absent);
    else if (typeof value === "boolean") this.byte(value ? kinds.true : kinds.false);
    else if (typeof value === "number")
      this.#number(Number.isInteger(value) ? kinds.integer : kinds.real, value);
    else if (typeof value === "string") {
      // Encoded first, because the count is in UTF-8 bytes and not in characters: "é" is one
      // character but counts 2.
      const text = encoder.encode(value);
      this.byte(kinds.text);
      this.#count(text.length);
      const at = this.#grow(text.length);
      this.#bytes.set(text, at);
    } else if (value instanceof Date) this.#number(kinds.dateTime, value.getTime());
    else if (Array.isArray(value)) {
      this.byte(kinds.list);
      this.#count(value.length);
      for (const element of value) this.value(element);
    } else if (value instanceof Map) {
      this.byte(kinds.map);
      this.#count(value.size);
      for (const [key, element] of value) {
        this.value(key);
        this.value(element);
      }
    } else if (value instanceof StoredMember) {
      this.byte(kinds.enumeration);
      this.byte(value.typeId);
      this.byte(value.code);
    } else {
      // A record of type 2 whose field 1 is true becomes the bytes 9, 2, 1, 1, 2.
      this.byte(kinds.record);
      this.byte(value.typeId);
      this.byte(value.fields.size);
      for (const [number, field] of value.fields) {
        this.byte(number);
        this.value(field);
      }
    }
  }

  take(): Uint8Array<ArrayBuffer> {
    // A copy of just the bytes written, without the spare room behind them.
    return this.#bytes.slice(0, this.#length);
  }
}

/**
 * Reads back in exactly the order in which `ByteWriter` writes. Values are stored in this form, so
 * a change to either class must still read what is already there.
 */
export class ByteReader {
  #view: DataView;
  #at = 0;

  constructor(readonly bytes: Uint8Array) {
    // The bytes may be part of a larger buffer: a box passes them without their leading mark.
    // Without the offset the view would start at that mark.
    this.#view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  }

  #skip(by: number): number {
    const start = this.#at;
    this.#at += by;
    // Checked before anything is read, since `subarray` would quietly return a shorter text.
    // `Box.get` turns the error into a `DamagedStore`.
    if (this.#at > this.bytes.length) throw new RangeError("Not enough bytes available.");
    return start;
  }

  byte(): number {
    return this.#view.getUint8(this.#skip(1));
  }

  #count(): number {
    return this.#view.getUint32(this.#skip(4));
  }

  #number(): number {
    return this.#view.getFloat64(this.#skip(8));
  }

  value(): StoredValue {
    const kind = this.byte();
    switch (kind) {
      case kinds.absent:
        return null;
      case kinds.false:
      case kinds.true:
        return kind === kinds.true;
      case kinds.integer:
      case kinds.real:
        return this.#number();
      case kinds.text: {
        const length = this.#count();
        const start = this.#skip(length);
        return decoder.decode(this.bytes.subarray(start, start + length));
      }
      case kinds.dateTime:
        return new Date(this.#number());
      case kinds.list:
        return Array.from({ length: this.#count() }, () => this.value());
      case kinds.map: {
        const map = new Map<StoredValue, StoredValue>();
        // Arguments are evaluated from left to right, so the key is read before its value, as it
        // was written. Records and members below rely on the same order.
        for (let left = this.#count(); left > 0; left--) map.set(this.value(), this.value());
        return map;
      }
      case kinds.record: {
        const typeId = this.byte();
        const fields = new Map<number, StoredValue>();
        for (let left = this.byte(); left > 0; left--) fields.set(this.byte(), this.value());
        return new StoredRecord(typeId, fields);
      }
      case kinds.enumeration:
        return new StoredMember(this.byte(), this.byte());
      default:
        // The length of an unknown kind can't be told, so nothing after it could be read either.
        throw new TypeError(`The store knows no kind of value ${kind}.`);
    }
  }
}
