import type { Diorama } from "./kit/diorama";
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
