// Where a live companion's own stage lies in the arena.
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

/** The scale at which it stands on the origin, and the point of its stage that is there. */
export function standingOf({ outline }: LiveCompanion): { scale: number; middle: number; soles: number } {
  const scale = Math.min(BODY_SIZE / outline.height, LONGEST_BODY / outline.width);
  // An animal stands behind its head, which is where blows land.
  const middle = Math.max(STAGE_CENTER_X, outline.x + outline.width - FRONT / scale);
  return { scale, middle, soles: outline.y + outline.height };
}

/** Where an animal carries its weapon. Null for whoever has hands, and until the animal has been drawn. */
export function muzzleOf({ fighter, body: { live }, pose }: StagedFighter): Point | null {
  if (!live?.face || live.isHuman) return null;
  const { scale, middle, soles } = standingOf(live);
  const mouth = mouthOf(live.face);
  const across = (1 + pose.squash) * scale * (mouth.x - middle);
  const up = (1 - pose.squash) * scale * (soles - mouth.y);
  const [cos, sin] = [Math.cos(pose.lean), Math.sin(pose.lean)];
  const { position, facing } = fighter;
  return {
    x: position.x + facing * (pose.ahead - STANDS_BACK + cos * across + sin * up),
    y: position.y - pose.lift + sin * across - cos * up,
  };
}
