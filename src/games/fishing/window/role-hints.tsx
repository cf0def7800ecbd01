import type { KeyHint } from "../../kit/window/frame/key-hints";
import { Verbatim } from "../../kit/window/verbatim";
import type { FISHING_COPY } from "../fishing-texts";
import type { FishingRole } from "../state";

export function roleHints(role: FishingRole, copy: Record<keyof typeof FISHING_COPY, string>): KeyHint[] {
  return [
    { keys: ["W", "A", "S", "D"], label: <Verbatim>{copy[`${role}MoveKeys`]}</Verbatim> },
    { keys: ["F"], label: <Verbatim>{copy[`${role}PullKey`]}</Verbatim> },
    { keys: [role === "fish" ? "G" : "H"], label: <Verbatim>{copy[`${role}TrickKey`]}</Verbatim> },
  ];
}
