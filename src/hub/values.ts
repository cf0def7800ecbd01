// The value rules that the hub's records, requests and commands are made of.

import { z } from "zod";
import { DESKTOP_GAME_IDS } from "../companions/games/desktop-games";
import { isRecord } from "../shell/records";
import { dateTextSchema, type Parser, parserOf } from "../shell/value-schemas";

const LATEST_DATE_MS = 8.64e15;
const MAX_UNREADABLE = 200;
const JSON_MAX_MEMBERS = 32;
const JSON_MAX_DEPTH = 4;
const JSON_MEMBER_NAME = /^[A-Za-z][A-Za-z0-9_-]{0,63}$/;

export type JsonValue = null | boolean | number | string | JsonValue[] | JsonObject;
export type JsonObject = { [name: string]: JsonValue };

/**
 * Leaves out what can't be read: a friend with a newer client may be the cause. A list with more of that than a hub
 * would send is none, and reading on would hold up every window.
 */
export function parseList<Value>(list: unknown, parse: Parser<Value>): Value[] | null {
  if (!Array.isArray(list)) return null;
  const values: Value[] = [];
  let unreadable = 0;
  for (const element of list) {
    const value = parse(element);
    if (value !== null) values.push(value);
    else if (++unreadable > MAX_UNREADABLE) return null;
  }
  return values;
}

/** The length is checked before any element, since a long list of nonsense takes seconds to read. */
export const listOf = <Schema extends z.ZodType>(element: Schema, { min = 0, max }: { min?: number; max: number }) =>
  z.custom<unknown[]>((list) => Array.isArray(list) && list.length >= min && list.length <= max).pipe(z.array(element));

/** A record that is no instance of a class: a page can send dates and maps, too. */
export function isPlainRecord(value: unknown): value is Record<string, unknown> {
  return isRecord(value) && [Object.prototype, null].includes(Object.getPrototypeOf(value));
}

/** Lengths count UTF-16 code units, as the hub does. */
export const boundedString = (max: number, min = 0) =>
  z.string().refine(({ length }) => length >= min && length <= max);

export const filledString = (max: number) => boundedString(max, 1);

export const trimmedString = (max: number) => z.string().trim().pipe(filledString(max));

/** Whatever is not such a text reads as null, absence included. */
export const optionalBoundedString = (max: number) => boundedString(max).nullable().default(null).catch(null);

/** The same, but the member must be there. */
export const presentBoundedString = (max: number) =>
  z.custom((value) => value !== undefined).pipe(boundedString(max).nullable().catch(null));

/** Absence reads as null; a wrong value is still wrong. */
export const orNull = <Schema extends z.ZodType>(schema: Schema) => schema.nullable().default(null);

/** Demanded of every id that is sent. */
export const safeIdentifier = z.string().regex(/^[A-Za-z0-9._:-]{1,128}$/);

export const isSafeIdentifier = (value: unknown): value is string => safeIdentifier.safeParse(value).success;

/** The hub's own ids may be any text. */
export const hubId = filledString(128);

export const count = z.int().min(0);

export const desktopGameId = z.enum(DESKTOP_GAME_IDS);

export const dateText = boundedString(128).pipe(dateTextSchema);

/** A date text as it came, or epoch milliseconds as ISO-8601 text. */
export const timestamp = z.union([
  dateText,
  z
    .int()
    .positive()
    .max(LATEST_DATE_MS)
    .transform((ms) => new Date(ms).toISOString()),
]);

export const normalizeTimestamp = parserOf(timestamp);

export function parseEpochMs(value: unknown): number | null {
  const ms = typeof value === "string" ? Date.parse(value) : value;
  return z.int().positive().safeParse(ms).data ?? null;
}

function isBoundedJsonValue(value: unknown, depth = 1): value is JsonValue {
  if (value === null || typeof value === "boolean" || typeof value === "string") return true;
  if (typeof value === "number") return Number.isFinite(value);
  if (depth > JSON_MAX_DEPTH) return false;
  const isList = Array.isArray(value);
  if (!isList && !isPlainRecord(value)) return false;
  const members = isList ? value : Object.values(value);
  return (
    members.length <= JSON_MAX_MEMBERS &&
    (isList || Object.keys(value).every((name) => JSON_MEMBER_NAME.test(name))) &&
    members.every((member) => isBoundedJsonValue(member, depth + 1))
  );
}

export const boundedJson = z.custom<JsonValue>((value) => isBoundedJsonValue(value));

/** What another client has published. The rest of its record counts without it, but the member must be there. */
export const publishedJson = z.custom((value) => value !== undefined).pipe(boundedJson.catch(null));

export const boundedJsonObject = z.custom<JsonObject>((value) => isRecord(value) && isBoundedJsonValue(value));

/** Measures the compact JSON text in UTF-8. */
export const isJsonWithinBytes = (value: JsonValue, maxBytes: number) =>
  new TextEncoder().encode(JSON.stringify(value)).length <= maxBytes;
