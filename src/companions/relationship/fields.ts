// The field rules that the stored state and the reducers' arguments share.
import { z } from "zod";
import { collapseWhiteSpace, hasControlCharacters } from "../../shell/plain-text";

export const RELATIONSHIP_ID_MAX_LENGTH = 160;
export const RELATIONSHIP_PEER_NAME_MAX_LENGTH = 80;
export const RELATIONSHIP_TEXT_MAX_LENGTH = 200;

const withoutControls = (maxLength: number) =>
  z
    .string()
    .min(1)
    .max(maxLength)
    .refine((text) => !hasControlCharacters(text));

/** Ids are also the keys of maps, and a map can't be read back with the key "__proto__". */
export const shortTextSchema = z
  .string()
  .trim()
  .refine((text) => text !== "__proto__")
  .pipe(withoutControls(RELATIONSHIP_ID_MAX_LENGTH));

export const peerNameSchema = z
  .string()
  .transform(collapseWhiteSpace)
  .pipe(withoutControls(RELATIONSHIP_PEER_NAME_MAX_LENGTH));

export const messageTextSchema = z.string().trim().min(1).max(RELATIONSHIP_TEXT_MAX_LENGTH);
export const directionSchema = z.enum(["incoming", "outgoing"]);
export const countSchema = z.int().min(0);
export const quantitySchema = z.int().min(1);
export const affinitySchema = z.int().min(0).max(100).nullable();

/** Epoch milliseconds. */
export const timestampSchema = z.int().min(0);

/** Minutes east of UTC. */
export const timezoneSchema = z.int().min(-840).max(840);

export function requireValid<Value>(schema: z.ZodType<Value>, value: unknown, message: string): Value {
  const result = schema.safeParse(value);
  if (!result.success) throw new RangeError(message);
  return result.data;
}

export function requireText(value: unknown, label: string, schema: z.ZodType<string> = shortTextSchema): string {
  if (typeof value !== "string") throw new TypeError(`${label} must be a string`);
  return requireValid(schema, value, `${label} is invalid`);
}

export function requireTimestamp(value: unknown, label: string): number {
  return requireValid(timestampSchema, value, `${label} must be a non-negative timestamp`);
}

export function safeSum(a: number, b: number, label: string): number {
  return requireValid(countSchema, a + b, `${label} exceeds the safe integer limit`);
}

/** A map's own entry: an id such as "constructor" must not find what every object inherits. */
export function entryOf<Value>(map: Readonly<Record<string, Value>>, key: string): Value | undefined {
  return Object.hasOwn(map, key) ? map[key] : undefined;
}
