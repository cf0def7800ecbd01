import { z } from "zod";

/** A finite number; both ends are allowed. */
export const between = (low: number, high: number) => z.number().min(low).max(high);

/** Any text that the date parser accepts. */
export const dateTextSchema = z.string().refine((text) => !Number.isNaN(Date.parse(text)));
