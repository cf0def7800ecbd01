/*
 * Turns each kind of companion command into a flat message that keeps the command's id and has a
 * type of its own. Actions and expressions both end as an animation state, looked up by id in the
 * shared tables, so the receiving side plays them in one way. The other payloads are spread in
 * unchanged, which means that their field names must match those of the dispatch type.
 */
import type { AnimationState } from "../../rig/clips/clip";
import { COMPANION_ACTIONS, COMPANION_EXPRESSIONS } from "../companion-commands";
import type { CompanionCommand } from "./companion-command";

/** What an accepted command asks of the receiving desktop. */
export type PetDispatch = { commandId: string } & (
  | { type: "play-animation"; animationState: AnimationState }
  | { type: "move-pet"; preview: boolean; displayId: string; xNorm: number; yNorm: number }
  | { type: "show-speech"; text: string }
  | { type: "clear-speech" }
  | { type: "set-affinity"; score: number }
  | { type: "set-viewer-visibility"; visibility: "foreground" | "background" }
);

export function toPetDispatch({ commandId, kind, payload }: CompanionCommand): PetDispatch {
  switch (kind) {
    case "pet.action":
      return { commandId, type: "play-animation", animationState: COMPANION_ACTIONS[payload.actionId] };
    case "pet.expression":
      return { commandId, type: "play-animation", animationState: COMPANION_EXPRESSIONS[payload.expressionId] };
    case "pet.move.preview":
    case "pet.move.commit":
      // Both kinds of move carry the same position, so only the flag tells them apart: a commit
      // gives preview false.
      return { commandId, type: "move-pet", preview: kind === "pet.move.preview", ...payload };
    case "speech.show":
      return { commandId, type: "show-speech", ...payload };
    case "speech.clear":
      return { commandId, type: "clear-speech" };
    case "relationship.affinity":
      return { commandId, type: "set-affinity", ...payload };
    case "session.viewerVisibility":
      return { commandId, type: "set-viewer-visibility", ...payload };
  }
}
