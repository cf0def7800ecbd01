// Where a live companion stands in the arena, and where its mouth is.
import { mouthOf } from "../../../character/overlays/effect-layout";
import { STAGE_CENTER_X } from "../../../pet-window/canvas/stage";
import type { Point } from "../../../shell/geometry";
import type { LiveCompanion } from "../../kit/window/live-companion";
import { STANDS_BACK } from "../staging/body-pose";
import type { StagedFighter } from "./fighter-bodies";

export const BODY_SIZE = 208;
const LONGEST_BODY = 176;
/** How far before its feet a body may reach at rest. */
const FRONT = 52;
/** How far before a beak that points out of the picture the weapon is gripped, so that it doesn't cover the face. */
const BEFORE_BEAK = 22;

/** The scale at which the companion is drawn, and the point of its own stage that lies on the fighter's feet. */
export function standingOf({ outline }: LiveCompanion): { scale: number; middle: number; soles: number } {
  const scale = Math.min(BODY_SIZE / outline.height, LONGEST_BODY / outline.width);
  // An animal is moved back until its head, which reaches far ahead, is where blows land.
  const middle = Math.max(STAGE_CENTER_X, outline.x + outline.width - FRONT / scale);
  return { scale, middle, soles: outline.y + outline.height };
}

/** The animal's mouth, which carries the weapon. Null for a human, and until the animal has been drawn. */
export function muzzleOf({ fighter, body: { live }, pose }: StagedFighter): Point | null {
  if (!live?.face || live.isHuman) return null;
  const { scale, middle, soles } = standingOf(live);
  const mouth = mouthOf(live.face);
  const across = (1 + pose.squash) * scale * (mouth.x - middle) + (live.isUpright ? BEFORE_BEAK : 0);
  const up = (1 - pose.squash) * scale * (soles - mouth.y);
  const [cos, sin] = [Math.cos(pose.lean), Math.sin(pose.lean)];
  const { position, facing } = fighter;
  return {
    x: position.x + facing * (pose.ahead - STANDS_BACK + cos * across + sin * up),
    y: position.y - pose.lift + sin * across - cos * up,
  };
}
