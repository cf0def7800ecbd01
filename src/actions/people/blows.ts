// What the face plays while blows are dealt and taken.
import { beats } from "../faces/face-beats";
import { LOOKS } from "../faces/looks";

const { intent, gathering, proud, startled, hurt, dazed, sulking } = LOOKS;

/** The shout comes with each blow, wherever that falls. */
export const ATTACKING = beats([0, intent], [0.14, gathering], [0.84, proud]);

export const STRUCK = beats([0, startled], [0.1, hurt], [0.42, dazed, "stunned"], [0.82, sulking]);

export const PUMMELED = beats(
  [0, startled],
  [0.05, hurt],
  [0.15, startled],
  [0.22, hurt],
  [0.32, startled],
  [0.39, hurt],
  [0.62, dazed, "stunned"],
);
