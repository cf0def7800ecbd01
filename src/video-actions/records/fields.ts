// The rules that the fields of video records and requests share.
import { z } from "zod";
import { ULTRA_VIDEO_ID_PATTERN } from "../../character/project/character-project";
import { collapseWhiteSpace, hasControlCharacters } from "../../shell/plain-text";

export const idSchema = z.string().regex(ULTRA_VIDEO_ID_PATTERN);
export const trimmedIdSchema = z.string().trim().pipe(idSchema);

/** The cloud's own ids may hold a colon. They never name a file. */
export const cloudTaskIdSchema = z.string().regex(/^[A-Za-z0-9][A-Za-z0-9._:-]{0,127}$/);

export const issueCodeSchema = z.string().regex(/^[a-z0-9][a-z0-9-]{0,95}$/);
export const pixelsSchema = z.int().min(1).max(8192);

/** UTC with milliseconds, so that two times compare as texts. */
export const timeSchema = z.iso.datetime({ precision: 3 });

/** One line of 1 to `maxLength` characters, once its white space is collapsed. */
export const textSchema = (maxLength: number) =>
  z
    .string()
    .overwrite(collapseWhiteSpace)
    .min(1)
    .max(maxLength)
    .refine((text) => !hasControlCharacters(text));

/** A name that every file system takes. */
export const isFileName = (name: string) => !/[<>:"/\\|?*]|\.$/.test(name) && !hasControlCharacters(name);

/** A number that may have been written as a text. */
export const numeric = (schema: z.ZodType<number>) =>
  z.preprocess((value) => (typeof value === "string" ? Number(value) : value), schema);

export const containsDataUrl = (text: string) => /data:[a-z0-9.+/-]+(?:;[a-z0-9=.+/-]+)*,/i.test(text);
