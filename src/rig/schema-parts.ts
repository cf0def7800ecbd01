// The rig's schemas only ever judge a value; the value itself is kept, so that members unknown to this version survive.

import { z } from "zod";
import { areDistinct, between } from "../shell/value-schemas";

export const fractionSchema = between(0, 1);

export const idSchema = z.string().min(1);

export const labelSchema = z.string().min(1).max(128);

export function matches<T>(schema: z.ZodType<T>, value: unknown): value is T {
  return schema.safeParse(value).success;
}

export const haveDistinctIds = (records: readonly { id: string }[]) => areDistinct(records.map(({ id }) => id));
