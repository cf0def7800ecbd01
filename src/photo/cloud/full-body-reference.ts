// The picture that a video character starts from: the subject of a photo, completed from head to foot.
import { z } from "zod";
import type { CloudPicture } from "./standard-pose";

export const FULL_BODY_PROMPT_VERSION = "ultra-full-body-identity-lock-v2";

export const ultraVideoSubjectKindSchema = z.enum(["human", "pet"]);
export type UltraVideoSubjectKind = z.infer<typeof ultraVideoSubjectKindSchema>;

export interface FullBodyReferenceResult extends CloudPicture {
  schemaVersion: 1;
  subjectKind: UltraVideoSubjectKind;
  promptVersion: typeof FULL_BODY_PROMPT_VERSION;
}
