import { isSafeIdentifier } from "../hub/values";

/** Where the pet stands, seen from the speech card. */
export type PetSide = "left" | "right";

/** What the query of a "#/conversation" route asks for. */
export interface ChatRoute {
  surface: "bubble" | "notebook" | "friends";
  mode: string | null;
  /** A friend's membership id. */
  target: string | null;
  petId: string | null;
  petSide: PetSide;
}

export function parseChatRoute(hash: string): ChatRoute {
  const query = new URLSearchParams(hash.replace(/^[^?]*/, ""));
  const mode = query.get("mode");
  const target = query.get("target")?.trim();
  const otherSurface = mode === "local-pet" ? "notebook" : "friends";
  return {
    surface: query.get("surface") === "bubble" ? "bubble" : otherSurface,
    mode,
    target: isSafeIdentifier(target) ? target : null,
    petId: query.get("pet"),
    petSide: query.get("side") === "left" ? "left" : "right",
  };
}
