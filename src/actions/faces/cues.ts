// A cue is a small drawn sign beside the face. Its drawing stands under the same key in src/character/overlays/window/.
import type { ExpressionState } from "../expressions";
import type { FaceMood } from "./face-mood";

/** What the face does during the cues that are no expression of their own. */
export const PLAIN_CUES = {
  sleep: { eyes: "closed" },
  smile: { eyes: "happy", mouth: "mouth-smile", flushed: true },
  talk: { mouth: "mouth-open" },
  blowKiss: { firstEye: "happy", mouth: "mouth-kiss", flushed: true },
  sneeze: { eyes: "squeezed", brows: "worried", mouth: "mouth-o" },
  celebrate: { eyes: "happy", mouth: "mouth-laugh" },
  impact: { eyes: "stern", brows: "cross", mouth: "mouth-fang" },
  stunned: { eyes: "squeezed", brows: "worried", mouth: "mouth-wave" },
} as const satisfies Record<string, FaceMood>;

export type PlainCue = keyof typeof PLAIN_CUES;
export type ActionCue = ExpressionState | PlainCue;
