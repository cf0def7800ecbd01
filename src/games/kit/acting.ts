// How the companion follows a game with its face and its arms. A face knows a look again by its record, so each
// is made once.
import type { FaceMood } from "../../actions/faces/face-mood";
import { LOOKS } from "../../actions/faces/looks";
import type { CompanionRole } from "./companion-role";

type Arms = NonNullable<CompanionRole["arms"]>;

/** On its own skeleton, whatever sprites it has: only so are its arms free. */
export const acting = (look: FaceMood, arms: Arms): CompanionRole => ({ state: "skeletalIdle", look, arms });

/** The same, of somebody who looks or moves so far to the right. */
export const turned = (role: CompanionRole, across: number): CompanionRole => ({
  ...role,
  facing: across < 0 ? "left" : "right",
});

const lookingAbout = (look: FaceMood) =>
  ({ left: { ...look, glance: -1 }, ahead: look, right: { ...look, glance: 1 } }) as const;

export const WATCHING = lookingAbout({ mouth: "mouth-soft-smile" });
export const EXCITED = lookingAbout({ brows: "raised", mouth: "mouth-open" });
export const ANXIOUS = lookingAbout({ eyes: "startled", brows: "worried", mouth: "mouth-wave" });

/** Nearer to straight ahead than this, in stage units, the eyes need not turn. */
const AHEAD = 34;

/** Which of those looks sees what is so far to the right. */
export const eyesTo = (across: number) => (Math.abs(across) < AHEAD ? "ahead" : across < 0 ? "left" : "right");

/** Both arms in the air, waving in turn. */
export function cheering(ticks: number): CompanionRole {
  const wave = 0.18 * Math.sin(ticks * 0.32);
  return acting(LOOKS.laughing, [0.82 + wave, 0.82 - wave]);
}

export const DEJECTED = acting(LOOKS.sulking, [0.08, 0.08]);
