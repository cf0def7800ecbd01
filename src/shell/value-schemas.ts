import { z } from "zod";

/** A finite number; both ends are allowed. */
export const between = (low: number, high: number) => z.number().min(low).max(high);

/** Any text that the date parser accepts. */
export const dateTextSchema = z.string().refine((text) => !Number.isNaN(Date.parse(text)));

/** In lower-case hexadecimal digits. */
export const sha256Schema = z.string().regex(/^[a-f0-9]{64}$/);

export const areDistinct = (values: readonly unknown[]) => new Set(values).size === values.length;

export type Parser<Value> = (value: unknown) => Value | null;

/** A schema as a function that returns the normalized value, or null when any rule fails. */
export function parserOf<Value>(schema: z.ZodType<Value>): Parser<Value> {
  return (value) => schema.safeParse(value).data ?? null;
}
