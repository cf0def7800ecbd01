import type { CharacterProjectIn } from "../../character/project/character-project";
import type { RigDocument } from "../../rig/document/rig-document";

/** Asks for the picture of whichever companion is the Echomate, in the place of an id. */
export const THE_ECHOMATE = "echomate";

/** What a still picture of a companion is drawn from; pictures are PNG data URLs. */
export type PortraitSource =
  | { project: CharacterProjectIn<"template-face">; face: string | null }
  /** A photo, or what a video character was made from. The rig tells where the head is. */
  | { picture: string; rig: RigDocument | null };
