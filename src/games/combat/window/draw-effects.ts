/*
 * Draws the effects around the fighters: picture strips for defences and impacts, words that pop
 * up, the burst of a broken guard and the red edge of low health. Nothing is remembered between
 * frames. Each effect is worked out from an age or the elapsed time in the state, so the same
 * state gives the same picture, and an effect ends when its age passes its limit. The strips and
 * words work in arena coordinates, so the caller sets up the camera first.
 */
import { faded } from "../../../felt/window/needlework";
import { drawCombatImpact } from "../../../rig/combat/window/draw-impact";
import type { MotionMode } from "../../../rig/equipment/effect-quality";
import { getShield } from "../../../rig/equipment/shield-catalog";
import { arcPath, glowLine, rays } from "../../../rig/equipment/window/light";
import { withAlpha } from "../../../shell/color";
import type { Point } from "../../../shell/geometry";
import { smoothstep, TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { GAME_FX_SHEETS } from "../../kit/art/effect-art";
import { type GameStrip, stripDurationMs, stripFrameAt } from "../../kit/art/game-art";
import { drawSheetFrame, type GamePictures } from "../../kit/window/canvas/game-pictures";
import { drawCallout } from "../../kit/window/canvas/labels";
import { translateForDocumentLocale } from "../../window/runtime-translator";
import { LABELS, OUTCOME_LABELS } from "../combat-phrases";
import type { CombatArenaState } from "../rules/arena-state";
import { ARENA_HEIGHT, ARENA_WIDTH, type CombatFighter, DANGER_HP_SHARE, healthShare } from "../rules/fighter";
import { metShield, shownContactPoint } from "../staging/shown-attack";

const { combatSwordSlash, combatClashBurst, combatGuardBarrier, combatParrySigil, combatEvadeTrail } = GAME_FX_SHEETS;
/**
 * Each strip drawn below has to be in this list, because the arena's list of pictures is built
 * from it.
 */
export const COMBAT_STRIPS = [
  combatSwordSlash,
  combatClashBurst,
  combatGuardBarrier,
  combatParrySigil,
  combatEvadeTrail,
];

const WORDS_MS = 760;
const GUARD_BREAK_BURST_MS = 720;
/**
 * Keyed by the outcome of a blow, so a new outcome needs a colour here.
 */
const WORD_COLORS = { miss: "#fffaf0", hit: "#ffd099", blocked: "#a8e6ff", parried: "#ffe27a", evaded: "#a8f0dc" };

interface Placement extends Point {
  size: number;
  facing: number;
  alpha?: number;
}

function drawStrip(
  context: Context2D,
  pictures: GamePictures,
  strip: GameStrip,
  ageMs: number,
  { x, y, size, facing, alpha = 1 }: Placement,
): void {
  const frame = stripFrameAt(strip, ageMs);
  if (frame === null) return;
  faded(context, alpha, () => {
    context.translate(x, y);
    // With the origin moved to the centre, a facing of -1 mirrors the strip in place.
    context.scale(facing, 1);
    drawSheetFrame(context, pictures, strip, frame, { x: -size / 2, y: -size / 2, width: size, height: size });
  });
}

export function drawDefenseEffect(context: Context2D, pictures: GamePictures, fighter: CombatFighter): void {
  const { position, facing, defenseMode, defenseElapsedMs: ageMs } = fighter;
  // Measures ahead in the direction of facing: for a fighter at x = 300 who faces left, 28 ahead
  // is x = 272. A negative distance lies behind.
  const before = (ahead: number, size: number) => ({
    x: position.x + facing * ahead,
    y: position.y - 102,
    size,
    facing,
  });
  if (defenseMode === "guard") {
    // A guard can outlast its strip, so the age wraps around. The opacity below uses the unwrapped
    // age, or the barrier would fade in again with each loop.
    const loopedMs = ageMs % stripDurationMs(combatGuardBarrier);
    drawStrip(context, pictures, combatGuardBarrier, loopedMs, {
      ...before(-10, 200),
      alpha: smoothstep(120, 188, ageMs),
    });
  }
  if (defenseMode === "parry") drawStrip(context, pictures, combatParrySigil, ageMs, before(28, 160));
  if (defenseMode === "evade") drawStrip(context, pictures, combatEvadeTrail, ageMs, before(84, 200));
}

/** Words that pop up, rise and fade. */
function drawWords(
  context: Context2D,
  words: string,
  { x, y }: Point,
  size: number,
  color: string,
  ageMs: number,
): void {
  // Fully visible for the first 456 ms, then fading until 760 ms.
  faded(context, 1 - smoothstep(0.6 * WORDS_MS, WORDS_MS, ageMs), () => {
    // Starts at one and a half times the size and settles within 130 ms.
    const pop = 1 + 0.5 * (1 - smoothstep(0, 130, ageMs));
    // Climbs 30 units in the first 500 ms and then stays there.
    context.translate(x, y - Math.min(30, 0.06 * ageMs));
    context.scale(pop, pop);
    drawCallout(context, words, 0, 0, size, color);
  });
}

export function drawImpact(
  context: Context2D,
  pictures: GamePictures,
  state: CombatArenaState,
  motion: MotionMode,
): void {
  const { lastImpact, fighters } = state;
  if (!lastImpact || lastImpact.ageMs > WORDS_MS) return;
  const { resolution, ageMs, attackerId, defenderId } = lastImpact;
  // A copy with the point where the contact is shown. The strips and the rig's own effect then
  // share one place, and the record of the rules stays as it was.
  const contact = { ...lastImpact.contact, point: shownContactPoint(lastImpact, state) };
  const { outcome, damage } = resolution;
  const place = { ...contact.point, facing: fighters[attackerId].facing };
  // The slash grows with the damage: 20 makes it 170 wide.
  if (outcome === "hit") drawStrip(context, pictures, combatSwordSlash, ageMs, { ...place, size: 130 + 2 * damage });
  if (metShield(lastImpact))
    drawStrip(context, pictures, combatClashBurst, ageMs, { ...place, size: outcome === "parried" ? 130 : 90 });
  drawCombatImpact(context, { contact, resolution, ageMs, motion });

  const { position } = fighters[defenderId];
  // Any damage is shown as a number, whatever the outcome, and the word appears only when there is
  // none. The colour still follows the outcome.
  const words = damage > 0 ? `-${damage}` : translateForDocumentLocale(OUTCOME_LABELS[outcome]);
  drawWords(
    context,
    words,
    { x: position.x, y: position.y - 196 },
    outcome === "hit" ? 20 + damage / 3 : 20,
    WORD_COLORS[outcome],
    ageMs,
  );
}

export function drawGuardBreakBurst(
  context: Context2D,
  { lastGuardBreak, fighters }: CombatArenaState,
  motion: MotionMode,
): void {
  if (!lastGuardBreak || lastGuardBreak.ageMs > GUARD_BREAK_BURST_MS) return;
  const { position, facing } = fighters[lastGuardBreak.fighterId];
  const age = lastGuardBreak.ageMs / GUARD_BREAK_BURST_MS;
  const color = getShield(lastGuardBreak.shieldId)?.accent ?? "#ffcc77";
  // Reduced motion gets fewer rays that don't turn. Otherwise the ten rays turn by 0.4 radians
  // over the whole burst.
  const [count, spin] = motion === "reduced" ? [6, 0] : [10, 0.4 * age];
  faded(context, 1 - age, () => {
    context.translate(position.x + facing * 42, position.y - 96);
    glowLine(
      context,
      rays(count, (ray) => [(TAU * ray) / count + spin, 16 + 8 * age, 34 + 32 * age]),
      color,
      2.4,
    );
    glowLine(context, arcPath(0, 0, 18 + 20 * age, 0, TAU), color, 2.4);
  });
  // Placed 18 units above the words of an impact, as both may appear over the same fighter at
  // once.
  drawWords(
    context,
    translateForDocumentLocale(LABELS.guardBreak),
    { x: position.x, y: position.y - 214 },
    20,
    "#fff1bf",
    lastGuardBreak.ageMs,
  );
}

/** A red edge that throbs while a fighter is nearly beaten. */
export function drawLowHealthVignette(
  context: Context2D,
  { fighters, elapsedMs, winner }: CombatArenaState,
  motion: MotionMode,
): void {
  // The weaker of the two sets the edge, whichever side they are on.
  const lowest = Math.min(healthShare(fighters.player), healthShare(fighters.rival));
  if (lowest > DANGER_HP_SHARE || winner) return;
  // Swings between 0.56 and 1, about once in 630 ms. Reduced motion holds it at full strength.
  const pulse = motion === "reduced" ? 1 : 0.78 + 0.22 * Math.sin(0.01 * elapsedMs);
  const [x, y] = [ARENA_WIDTH / 2, ARENA_HEIGHT / 2];
  const edge = context.createRadialGradient(x, y, 240, x, y, 480);
  edge.addColorStop(0, withAlpha("#e4263f", 0));
  // The edge deepens as health runs out: before the pulse its opacity is 0.2 at the danger
  // threshold, 0.31 at half of it and 0.42 at zero.
  edge.addColorStop(1, withAlpha("#e4263f", (0.42 - (0.22 * lowest) / DANGER_HP_SHARE) * pulse));
  context.fillStyle = edge;
  context.fillRect(0, 0, ARENA_WIDTH, ARENA_HEIGHT);
}
