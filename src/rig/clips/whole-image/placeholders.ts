/*
 * Lists the states that have a length but no movement of their own, as plain records of name,
 * duration and loop flag. `Placeholder` leaves out the easing and the following state that full
 * clips carry, so an entry that does not loop cannot say here what comes after it.
 */
import { SUSTAINED_ACTIVITY_STATES } from "../activity-states";
import type { ClipTiming } from "../clip";

/** A state that only keeps time: the picture stands still while a sprite pack or a scene shows the action. */
export type Placeholder = Pick<ClipTiming, "name" | "duration" | "loop">;

/**
 * Durations are in milliseconds. The sustained activities all get the same loop of one minute, and
 * a name added to `SUSTAINED_ACTIVITY_STATES` gets its entry here without further work.
 */
export const PLACEHOLDERS: readonly Placeholder[] = [
  { name: "run", duration: 540, loop: true },
  { name: "lieSleep", duration: 1800, loop: true },
  { name: "hug", duration: 1200, loop: false },
  { name: "crouch", duration: 840, loop: false },
  { name: "attack", duration: 620, loop: false },
  { name: "heavyAttack", duration: 1260, loop: false },
  { name: "comboAttack", duration: 1420, loop: false },
  { name: "defense", duration: 840, loop: false },
  { name: "dodge", duration: 920, loop: false },
  { name: "parry", duration: 860, loop: false },
  { name: "getUp", duration: 1520, loop: false },
  { name: "stunned", duration: 1800, loop: false },
  { name: "turnAround", duration: 1160, loop: false },
  { name: "spinKick", duration: 1240, loop: false },
  { name: "knockAway", duration: 1160, loop: false },
  { name: "mountHorse", duration: 1580, loop: false },
  { name: "horseRide", duration: 920, loop: true },
  { name: "dismountHorse", duration: 1580, loop: false },
  { name: "headPat", duration: 1100, loop: false },
  { name: "binoculars", duration: 1200, loop: true },
  ...SUSTAINED_ACTIVITY_STATES.map((name) => ({ name, duration: 60_000, loop: true })),
];
