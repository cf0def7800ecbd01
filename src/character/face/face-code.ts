import { z } from "zod";
import {
  FACE_BUILDER_PROFILES,
  type FaceBuilderSettings,
  normalizeFaceBuilderSettings,
  perFeature,
} from "./face-settings";

export const FACE_CODE_PREFIX = "HNFACE1.";
const LONGEST_CODE = 16_000;

/** The least that makes a payload a face; the normalizer repairs the rest. */
const recognizableFace = z.looseObject({
  profile: z.enum(FACE_BUILDER_PROFILES),
  base: z.looseObject({}),
  features: z.looseObject(perFeature(() => z.looseObject({ typeId: z.string() }))),
});

/** The text by which users share a face: its normalized settings as JSON, in base64url without padding. */
export function encodeFaceCode(settings: unknown): string {
  const base64 = btoa(JSON.stringify(normalizeFaceBuilderSettings(settings)));
  return FACE_CODE_PREFIX + base64.replaceAll("+", "-").replaceAll("/", "_").replaceAll("=", "");
}

/** Null for any text that is no usable face code. */
export function decodeFaceCode(text: string): FaceBuilderSettings | null {
  const code = text.trim();
  if (!code.startsWith(FACE_CODE_PREFIX) || code.length > LONGEST_CODE) return null;
  const payload = code.slice(FACE_CODE_PREFIX.length);
  if (!/^[\w-]+$/.test(payload)) return null;
  try {
    const json = atob(payload.replaceAll("-", "+").replaceAll("_", "/"));
    return normalizeFaceBuilderSettings(recognizableFace.parse(JSON.parse(json)));
  } catch {
    return null;
  }
}
