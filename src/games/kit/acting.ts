// The faces and arms with which the companion follows a game. Each look is made once, because the drawn faces are
// cached by the look's object.
import type { FaceMood } from "../../actions/faces/face-mood";
import { LOOKS } from "../../actions/faces/looks";
import type { CompanionRole } from "./companion-role";

type Arms = NonNullable<CompanionRole["arms"]>;

/** Moves the companion by its skeleton even if it has sprites, whose arms can't be raised. */
export const acting = (look: FaceMood, arms: Arms): CompanionRole => ({ state: "skeletalIdle", look, arms });

/** Turns a role to the left if `across`, a distance or a speed, is below 0, and else to the right. */
export const turned = (role: CompanionRole, across: number): CompanionRole => ({
  ...role,
  facing: across < 0 ? "left" : "right",
});

const lookingAbout = (look: FaceMood) =>
  ({ left: { ...look, glance: -1 }, ahead: look, right: { ...look, glance: 1 } }) as const;

export const WATCHING = lookingAbout({ mouth: "mouth-soft-smile" });
export const EXCITED = lookingAbout({ brows: "raised", mouth: "mouth-open" });
export const ANXIOUS = lookingAbout({ eyes: "startled", brows: "worried", mouth: "mouth-wave" });

/** The eyes look straight ahead at what is less than this far to the side, in stage units. */
const AHEAD = 34;

/** The name of the look whose eyes point at something so far to the right. */
export const eyesTo = (across: number) => (Math.abs(across) < AHEAD ? "ahead" : across < 0 ? "left" : "right");

/** Both arms in the air, waving in turn. */
export function cheering(ticks: number): CompanionRole {
  const wave = 0.18 * Math.sin(ticks * 0.32);
  return acting(LOOKS.laughing, [0.82 + wave, 0.82 - wave]);
}

export const DEJECTED = acting(LOOKS.sulking, [0.08, 0.08]);
