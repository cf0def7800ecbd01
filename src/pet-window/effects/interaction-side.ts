import type { InteractionState } from "../../rig/clips/interaction-states";
import type { InteractionEffect } from "./interaction-effects";

/** These come from the left, or are tied to the tail. All others come from the right. */
const BEHIND: ReadonlySet<InteractionState> = new Set(["remoteRocketBlast", "remoteBalloonFly"]);

/** The side to which a character turns that is seen from the side. */
export const sideOfInteraction = ({ state }: InteractionEffect) => (BEHIND.has(state) ? "left" : "right");
