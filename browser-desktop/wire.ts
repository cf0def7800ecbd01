// Carries what Electron's channels carry, the values of a structured clone, and refuses what they refuse.
// A frame is the length of a JSON text, that text, and the bytes of the binary values that it points at.

const TAG = "\u0000wire";
/**
 * Room for one unsigned 32-bit number, which both ends read and write big-endian, the default of
 * `DataView`.
 */
const LENGTH_BYTES = 4;

/**
 * `value` is a text, an index into the blocks, or a list of packed members, depending on the kind.
 */
type Packed = { [TAG]: string; value?: unknown };

// By name and not by `instanceof`: the values come from other frames, which have classes of their own.
const classOf = (value: unknown) => Object.prototype.toString.call(value).slice(8, -1);

const mapMembers = (record: object, map: (member: unknown) => unknown) =>
  Object.fromEntries(Object.entries(record).map(([key, member]) => [key, map(member)]));

/** Returns what JSON can hold, and adds all bytes to `blocks`. */
function pack(value: unknown, blocks: Uint8Array[]): unknown {
  const kind = classOf(value);
  const inner = (member: unknown) => pack(member, blocks);
  const tagged = (content?: unknown): Packed => ({ [TAG]: kind, value: content });
  // `push` returns the new length, so the first block gets index 0.
  const block = (bytes: Uint8Array) => tagged(blocks.push(bytes) - 1);

  // Comes before the switch because a view's kind is its class name, such as `Float32Array`. The
  // offset and length keep the rest of a shared buffer out.
  if (ArrayBuffer.isView(value)) return block(new Uint8Array(value.buffer, value.byteOffset, value.byteLength));
  switch (kind) {
    case "Null":
    case "Boolean":
    case "String":
      return value;
    case "Number":
      // JSON would turn NaN and the infinities into null.
      return Number.isFinite(value) ? value : tagged(String(value));
    case "Undefined":
      return tagged();
    case "BigInt":
      return tagged(String(value));
    case "Date":
      // Goes through the number because a date's own text drops the milliseconds.
      return tagged(String(Number(value)));
    case "Error":
      return tagged((value as Error).message);
    case "Map":
    case "Set":
      // A map yields `[key, value]` arrays, which are packed as arrays, so keys may be objects
      // too.
      return tagged(Array.from(value as Iterable<unknown>, inner));
    case "ArrayBuffer":
      return block(new Uint8Array(value as ArrayBuffer));
    case "Array":
      // Unlike `map`, `Array.from` visits holes, which arrive as undefined.
      return Array.from(value as unknown[], inner);
    case "Object":
      return mapMembers(value as object, inner);
    default:
      throw new TypeError("An object could not be cloned.");
  }
}

function unpack(packed: unknown, blocks: readonly ArrayBuffer[]): unknown {
  const inner = (member: unknown) => unpack(member, blocks);
  if (typeof packed !== "object" || packed === null) return packed;
  if (Array.isArray(packed)) return packed.map(inner);
  if (!(TAG in packed)) return mapMembers(packed, inner);

  const { [TAG]: kind, value } = packed as Packed;
  switch (kind) {
    case "Undefined":
      return undefined;
    case "Number":
      return Number(value);
    case "BigInt":
      return BigInt(String(value));
    case "Date":
      return new Date(Number(value));
    case "Error":
      return new Error(String(value));
    case "Map":
      return new Map(inner(value) as [unknown, unknown][]);
    case "Set":
      return new Set(inner(value) as unknown[]);
    case "ArrayBuffer":
      return blocks[Number(value)];
    default:
      // The kind comes out of the message, so only names shaped like a view class are looked up
      // among the globals.
      if (!/^(DataView|\w+\d+(Clamped)?Array)$/.test(kind)) throw new TypeError(`No value is a ${kind}`);
      return Reflect.construct(Reflect.get(globalThis, kind), [blocks[Number(value)]]);
  }
}

export function toWire(message: unknown): Uint8Array<ArrayBuffer> {
  const blocks: Uint8Array[] = [];
  const packed = pack(message, blocks);
  // The block lengths travel inside the text, as nothing separates the blocks themselves. A bare
  // null gives `[null,[]]`, 9 bytes, and so a frame of 13.
  const text = new TextEncoder().encode(JSON.stringify([packed, blocks.map(({ length }) => length)]));

  const frame = new Uint8Array([text, ...blocks].reduce((sum, { length }) => sum + length, LENGTH_BYTES));
  new DataView(frame.buffer).setUint32(0, text.length);
  let at = LENGTH_BYTES;
  for (const bytes of [text, ...blocks]) {
    frame.set(bytes, at);
    at += bytes.length;
  }
  return frame;
}

export function fromWire<Message>(frame: ArrayBuffer): Message {
  let at = LENGTH_BYTES;
  // Each call moves the cursor on, so blocks must be taken in the order they were written. The
  // copy starts at offset 0, which a `Float32Array` needs: within the frame a block may begin at
  // an unaligned byte.
  const next = (length: number) => {
    at += length;
    return frame.slice(at - length, at);
  };
  const [packed, lengths] = JSON.parse(new TextDecoder().decode(next(new DataView(frame).getUint32(0))));
  return unpack(packed, lengths.map(next)) as Message;
}
