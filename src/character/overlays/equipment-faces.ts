// What the face plays during the actions of weapons and shields.
import { beats, type FacePlay } from "../../actions/faces/face-beats";
import type { FaceMood } from "../../actions/faces/face-mood";
import { LOOKS } from "../../actions/faces/looks";
import type { ShieldActionId } from "../../rig/equipment/shield-catalog";

const { startled, hurt, straining, curious, winking, intent, gathering, proud, shouting } = LOOKS;

/** A weapon's blow lands near the middle of its clip. She keeps her eyes on her mark. */
const striking = (glance?: -1 | 1): FacePlay =>
  beats(
    [0, { ...intent, glance }],
    [0.14, { ...gathering, glance }],
    [0.36, { ...shouting, glance }],
    [0.58, straining],
    [0.78, proud],
  );

/** By the step to the side that the attack's direction takes. */
export const WEAPON_FACES = { [-1]: striking(-1), 0: striking(), 1: striking(1) } as const;

const WARY: FaceMood = { ...gathering, glance: -1 };

/** The blow comes from the side of the shield. */
export const SHIELD_FACES: Readonly<Record<ShieldActionId, FacePlay>> = {
  block: beats([0, startled], [0.16, WARY], [0.44, hurt], [0.6, straining], [0.76, { ...curious, glance: -1 }]),
  parry: beats([0, WARY], [0.36, { ...shouting, glance: -1 }], [0.6, winking]),
};
