import type { FaceMood } from "./face-mood";

/** The looks that the beats of actions are made of. A face keeps the few that it wore last, by their identity. */
export const LOOKS = {
  eager: { eyes: "wide", brows: "raised", mouth: "mouth-open" },
  pleased: { mouth: "mouth-smile" },
  beaming: { eyes: "happy", mouth: "mouth-smile", flushed: true },
  laughing: { eyes: "happy", brows: "raised", mouth: "mouth-laugh" },
  blissful: { eyes: "closed", mouth: "mouth-cat", flushed: true },
  calm: { eyes: "closed", mouth: "mouth-smile" },
  snug: { eyes: "squeezed", brows: "raised", mouth: "mouth-w", flushed: true },
  winking: { firstEye: "happy", mouth: "mouth-smile", flushed: true },
  puckered: { eyes: "closed", brows: "raised", mouth: "mouth-kiss", flushed: true },
  curious: { eyes: "wide", brows: "raised", mouth: "mouth-o" },
  startled: { eyes: "startled", brows: "raised", mouth: "mouth-o" },
  drowsy: { eyes: "lidded", brows: "raised", mouth: "mouth-o" },
  yawning: { eyes: "squeezed", brows: "raised", mouth: "mouth-laugh" },
  intent: { brows: "set", mouth: "mouth-flat" },
  gathering: { eyes: "stern", brows: "cross", mouth: "mouth-flat" },
  shouting: { eyes: "stern", brows: "cross", mouth: "mouth-laugh" },
  straining: { eyes: "squeezed", brows: "set", mouth: "mouth-grin" },
  proud: { brows: "set", mouth: "mouth-smirk" },
  hurt: { eyes: "squeezed", brows: "worried", mouth: "mouth-o" },
  dazed: { eyes: "spiral", brows: "worried", mouth: "mouth-wave" },
  sulking: { eyes: "teary", brows: "worried", mouth: "mouth-sad" },
  sheepish: { eyes: "happy", brows: "worried", mouth: "mouth-grin", flushed: true },
  left: { glance: -1, mouth: "mouth-soft-smile" },
  right: { glance: 1, mouth: "mouth-soft-smile" },
} as const satisfies Record<string, FaceMood>;
