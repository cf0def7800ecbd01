import { stitch } from "../felt/needlework";
import { slab } from "../felt/outlines";
import { INK } from "./kit/cloth";
import { Diorama } from "./kit/diorama";
import type { Hour } from "./kit/lighting";

/** Side of a scene picture: twice the card on the pet canvas. */
export const SCENE_SIZE = 576;

/**
 * A place for a life scene, drawn twice: as the companion finds it, and `busy`, while the activity lasts.
 * The pet window lays rectangles of the busy picture over the companion, so whatever hides it has a straight
 * upper edge there, and small things in front of it stay below that edge.
 */
export interface Scene {
  hour: Hour;
  /** The hour of the busy picture, where the light changes as the activity begins. */
  laterHour?: Hour;
  draw(stage: Diorama, busy: boolean): void;
}

/** The seam follows the round corners that the pet window cuts the card to. */
const CARD_SEAM = slab(10, 10, SCENE_SIZE - 20, SCENE_SIZE - 20, 31);

export function paintScene(scene: Scene, busy: boolean) {
  const stage = new Diorama(SCENE_SIZE, SCENE_SIZE, { hour: (busy && scene.laterHour) || scene.hour });
  scene.draw(stage, busy);
  stitch(stage, CARD_SEAM, { closed: true, length: 8, gap: 5, width: 2.2, color: INK.thread });
  return stage.finishLit();
}
