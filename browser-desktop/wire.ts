// JSON that also carries what Electron's channels carry and JSON would lose: undefined, NaN and its kin, and bytes.

const TAG = "\u0000wire";

// By name and not by `instanceof`: the values come from other frames, which have classes of their own.
const classOf = (value: object) => Object.prototype.toString.call(value).slice(8, -1);

function toBase64(bytes: Uint8Array): string {
  let binary = "";
  for (let start = 0; start < bytes.length; start += 0x8000) {
    binary += String.fromCharCode(...bytes.subarray(start, start + 0x8000));
  }
  return btoa(binary);
}

function pack(value: unknown): unknown {
  if (value === undefined) return { [TAG]: "undefined" };
  if (typeof value === "number" && !Number.isFinite(value)) return { [TAG]: "number", text: String(value) };
  if (typeof value === "function") throw new TypeError("An object could not be cloned.");
  if (typeof value !== "object" || value === null) return value;
  if (Array.isArray(value)) return value.map(pack);
  const kind = classOf(value);
  if (kind === "Uint8Array" || kind === "ArrayBuffer") {
    return { [TAG]: kind, text: toBase64(new Uint8Array(value as ArrayBuffer)) };
  }
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, pack(member)]));
}

function unpack(value: unknown): unknown {
  if (typeof value !== "object" || value === null) return value;
  if (Array.isArray(value)) return value.map(unpack);
  if (!(TAG in value)) return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, unpack(member)]));

  const { [TAG]: kind, text = "" } = value as Record<string, string>;
  if (kind === "undefined") return undefined;
  if (kind === "number") return Number(text);
  const bytes = Uint8Array.from(atob(text), (character) => character.charCodeAt(0));
  return kind === "ArrayBuffer" ? bytes.buffer : bytes;
}

export const toWire = (message: unknown): string => JSON.stringify(pack(message));

export const fromWire = <Message>(text: string) => unpack(JSON.parse(text)) as Message;
