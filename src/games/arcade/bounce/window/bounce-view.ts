/*
 * Paints a bounce state onto the arcade canvas and answers its events with sound and scraps. The
 * camera height drives the sky and the pitch of the bounce, and together with the scroll line it
 * places the tape marks and the finish banner. Drawing only reads the state, and the
 * reduced-motion flag removes dips, streaks and leaning.
 */
import { CREAM } from "../../../../felt/window/needlework";
import { at } from "../../../../felt/window/notions";
import { clamp01 } from "../../../../shell/numbers";
import { drawSpeedStreak } from "../../../kit/window/canvas/flourishes";
import { drawBadge, GAME_FONT } from "../../../kit/window/canvas/labels";
import { ARCADE_CANVAS_HEIGHT, ARCADE_CANVAS_WIDTH } from "../../arcade-rules";
import { boing } from "../../arcade-sounds";
import type { ArcadePainter } from "../../window/arcade-painter";
import type { ArcadeView } from "../../window/use-arcade-game";
import { climberRole } from "../bounce-acting";
import { BOUNCE_ART } from "../bounce-art";
import {
  BOUNCE_LANDING_MS,
  type BounceState,
  computeBounceSquash,
  FIGURE_RADIUS,
  SCROLL_LINE,
  UNITS_PER_METER,
} from "../bounce-rules";

const SKY = BOUNCE_ART.sky;
/**
 * The part of the sky that does not fit: its height when scaled to the canvas width, less the
 * canvas height. The backdrop slides over exactly this distance during a climb.
 */
const SKY_TRAVEL = (ARCADE_CANVAS_WIDTH * SKY.height) / SKY.width - ARCADE_CANVAS_HEIGHT;
const TAPE_WIDTH = 20;

/**
 * Clamped because the camera may pass the target height, and the sky must not slide beyond its
 * edge.
 */
const progressOf = ({ cameraY, settings }: BounceState) => clamp01(cameraY / (settings.target * UNITS_PER_METER));

/** Where the figure's center is when it reaches that height. */
const yOfHeight = ({ cameraY }: BounceState, meters: number) => SCROLL_LINE + cameraY - meters * UNITS_PER_METER;

/** A tailor's measuring tape runs down the right edge. */
function drawTape({ context }: ArcadePainter, state: BounceState): void {
  const left = ARCADE_CANVAS_WIDTH - TAPE_WIDTH;
  context.fillStyle = "rgba(90, 42, 60, 0.2)";
  context.fillRect(left - 2, 0, 2, ARCADE_CANVAS_HEIGHT);
  context.fillStyle = "#fbdf94";
  context.fillRect(left, 0, TAPE_WIDTH, ARCADE_CANVAS_HEIGHT);
  context.fillStyle = "#9a6430";
  context.font = `900 8px ${GAME_FONT}`;
  context.textAlign = "right";
  // Covers 24 marks below the score and 18 above it. Marks under zero are still drawn, but get no
  // number.
  for (let meters = state.score - 24; meters <= state.score + 18; meters++) {
    const y = yOfHeight(state, meters);
    // Tens span the tape, fives take 9 units and the rest 5: 40 is full width, 45 is 9 wide, 43 is
    // 5 wide.
    context.fillRect(left, y - 0.5, meters % 10 === 0 ? TAPE_WIDTH : meters % 5 === 0 ? 9 : 5, 1);
    if (meters >= 0 && meters % 10 === 0) context.fillText(String(meters), ARCADE_CANVAS_WIDTH - 1.5, y - 2.5);
  }
}

function drawFinish(painter: ArcadePainter, state: BounceState): void {
  // The banner's top sits 48 units above the target height. Its box is 80 tall, so below -80 it
  // lies wholly above the canvas and is skipped.
  const y = yOfHeight(state, state.settings.target) - 48;
  if (y < -80) return;
  painter.prop(BOUNCE_ART.finishLine, 0, { x: 0, y, width: ARCADE_CANVAS_WIDTH, height: 80 });
  drawBadge(painter.context, 264, y + 18, 72, 32, `${state.settings.target}m`, "#f2b84f");
}

function drawPlatforms(painter: ArcadePainter, { platforms }: BounceState): void {
  for (const { x, y, width, landingMs } of platforms) {
    // Half a sine wave over the landing time: no dip at either end, 7 units in the middle.
    const dip = painter.reducedMotion ? 0 : Math.sin((landingMs / BOUNCE_LANDING_MS) * Math.PI) * 7;
    const height = 14 + width * 0.3;
    // A dipping cloud gets wider and flatter. With width 60 and a full dip of 7, the box is 85
    // wide instead of 78 and 28.5 tall instead of 32.
    const box = { x: x - 9 - dip / 2, y: y - height * 0.3 + dip, width: width + 18 + dip, height: height - dip / 2 };
    // The frame comes from x, so a platform keeps the same cloud from one drawing to the next as
    // long as its x does not change.
    painter.prop(BOUNCE_ART.clouds, Math.floor(x) % BOUNCE_ART.clouds.frameCount, box, CREAM);
  }
}

function drawClimber(painter: ArcadePainter, state: BounceState): void {
  const { petX, petY, vx, vy, landingMs } = state;
  const feet = { x: petX, y: petY + FIGURE_RADIUS };
  // Negative vy is upward, so the streaks appear only on a fast rise and lengthen with the speed.
  if (vy < -4 && !painter.reducedMotion) {
    for (const side of [-9, 9])
      drawSpeedStreak(painter.context, feet.x + side, feet.y + 2, -Math.PI / 2, -vy * 3.4, CREAM, 0.85);
  }
  const squash = computeBounceSquash(vy, landingMs, painter.reducedMotion);
  const role = climberRole(painter.calmed(state));
  // Moves the origin to the feet, so the lean turns about them: vx 4 tilts by 0.14 radians.
  at(painter.context, [feet.x, feet.y], painter.reducedMotion ? 0 : vx * 0.035, 1, () => {
    if (!painter.hasPerson) return painter.companion({ x: 0, y: 0 }, { height: 96, squash }, role, "#ffc857");
    // The cloud is drawn after the figure, so it covers the sunken lower part.
    painter.companion({ x: 0, y: -12 }, { height: 92, squash, sunk: 1 }, role, "#ffc857");
    painter.prop(BOUNCE_ART.clouds, 1, { x: -33, y: -26, width: 66, height: 28 });
  });
}

export const BOUNCE_VIEW: ArcadeView<BounceState> = {
  art: [SKY, BOUNCE_ART.clouds, BOUNCE_ART.finishLine],
  present(state, { audio, scraps }) {
    const feet = { x: state.petX, y: state.petY + FIGURE_RADIUS };
    if (state.outcome === "win")
      scraps.toss(feet, { colors: ["#ffd866", "#f4776a", CREAM], count: 22, speed: 300, radius: 8 });
    // The win scraps come before this test, so they fly even when the winning state carries no
    // events.
    if (state.events.length === 0) return;
    audio.playTones("bounce", boing(progressOf(state)));
    scraps.toss(feet, { colors: [CREAM, "#ffe3e6"], shape: "tuft", count: 7, speed: 120, spread: 3.6 });
  },
  draw(painter, state) {
    // At the start the picture is shifted up by the full travel and shows its bottom; at the
    // target the shift is 0 and shows its top.
    painter.backdrop(SKY, -SKY_TRAVEL * (1 - progressOf(state)));
    drawFinish(painter, state);
    drawTape(painter, state);
    drawPlatforms(painter, state);
    drawClimber(painter, state);
  },
};
