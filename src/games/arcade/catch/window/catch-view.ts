/*
 * Paints a catch state and turns its events into sounds and scraps. The boat gathers several
 * readings of the state: the score fills it with cargo, the newest note makes the companion hop,
 * and the tilt rolls it. Falling items go over the boat and the callouts over everything. Under
 * reduced motion the twinkles, streaks, rocking and rising are left out.
 */
import { CREAM, faded, rubIn } from "../../../../felt/window/needlework";
import { at } from "../../../../felt/window/notions";
import type { Point } from "../../../../shell/geometry";
import { clamp } from "../../../../shell/numbers";
import { formatMessage } from "../../../../shell/texts";
import { drawGlintStar, drawSpeedStreak } from "../../../kit/window/canvas/flourishes";
import { drawCallout } from "../../../kit/window/canvas/labels";
import { chime, PLOP } from "../../arcade-sounds";
import { type ArcadePainter, squareAround } from "../../window/arcade-painter";
import type { ArcadeView } from "../../window/use-arcade-game";
import { sailorRole } from "../catch-acting";
import { CATCH_ART } from "../catch-art";
import {
  CATCH_ITEM_KINDS,
  CATCHER_SIZE,
  type CatchItem,
  type CatchState,
  FEEDBACK_TICKS,
  GROUND_Y,
} from "../catch-rules";
import type { CATCH_MESSAGES } from "../catch-texts";

/**
 * The messages after one language has been chosen, so a key added to the table is available here
 * too.
 */
type Texts = Record<keyof typeof CATCH_MESSAGES, string>;

const COLORS: Record<CatchItem["kind"], string> = {
  star: "#ffd166",
  heart: "#ff6b88",
  ball: "#6bd8ff",
  apple: "#ff7d5f",
  gem: "#bf9bff",
};

/** Where the catch piles up in the boat, from the first piece on. */
const CARGO: readonly Point[] = [
  { x: -25, y: -25 },
  { x: 25, y: -25 },
  { x: -34, y: -30 },
  { x: 34, y: -30 },
  { x: -24, y: -37 },
  { x: 24, y: -37 },
  { x: -32, y: -43 },
  { x: 32, y: -43 },
];

function drawTreasure(
  painter: ArcadePainter,
  kind: CatchItem["kind"],
  { x, y }: Point,
  side: number,
  angle: number,
): void {
  at(painter.context, [x, y], angle, 1, () =>
    painter.prop(CATCH_ART.treasures, CATCH_ITEM_KINDS.indexOf(kind), squareAround({ x: 0, y: 0 }, side), COLORS[kind]),
  );
}

function drawTwinkles({ context }: ArcadePainter, ticks: number): void {
  for (let index = 0; index < 12; index++) {
    // The places depend only on the index and stay fixed, while the offset of 2.1 per star keeps
    // them from glowing in step.
    const glow = Math.sin(ticks * 0.04 + index * 2.1);
    drawGlintStar(context, (83 * index * 3 + 23) % 600, 30 + ((37 * index * 3) % 170), 3, "#fff3cf", glow * 0.8);
  }
}

function drawFalling(painter: ArcadePainter, item: CatchItem): void {
  const { context, reducedMotion } = painter;
  rubIn(context, [item.x, item.y], [32, 32], COLORS[item.kind], 0.45);
  // The streak grows with speed up to 34 units: speed 3 gives 30, and from 3.4 on it stays at 34.
  if (!reducedMotion)
    drawSpeedStreak(context, item.x, item.y - 17, Math.PI / 2, Math.min(34, item.vy * 10), COLORS[item.kind]);
  // The sine turns the steadily growing rotation into a sway of at most half a radian each way,
  // instead of a full spin.
  drawTreasure(painter, item.kind, item, 40, reducedMotion ? 0 : Math.sin(item.rotation * 1.6) * 0.5);
}

function drawBoat(painter: ArcadePainter, state: CatchState): void {
  const { petX, tilt, ticks, score, settings, feedback } = state;
  const newest = feedback.at(-1);
  // Rises and falls once in the 14 ticks after a catch, with its peak at 7. If the newest note is
  // a miss, there is no hop.
  const joy = newest?.caught ? Math.sin(Math.min(1, (FEEDBACK_TICKS - newest.ticks) / 14) * Math.PI) : 0;
  const [roll, bob, hop] = painter.reducedMotion
    ? [0, 0, 0]
    : [Math.sin(ticks * 0.05) * 0.03 - tilt * 0.6, Math.sin(ticks * 0.07) * 1.5, joy * 9];
  at(painter.context, [petX + CATCHER_SIZE / 2, GROUND_Y + 16 + bob], roll, 1, () => {
    // Rounded up, so the first catch already shows a piece: with a target of 20, 1 point gives 1
    // piece, 3 points give 2, and 20 points fill all 8 places.
    const cargo = CARGO.slice(0, Math.ceil((score / settings.target) * CARGO.length));
    // Drawn from last to first, so the earlier, lower pieces lie in front. Each entry keeps its
    // original index, so a place shows the same kind as the pile grows.
    for (const [index, place] of [...cargo.entries()].reverse())
      drawTreasure(painter, CATCH_ITEM_KINDS[index % CATCH_ITEM_KINDS.length]!, place, 21, index - 3);
    const pose = { height: 106, sunk: 15, squash: 1 + joy * 0.06, lean: tilt * 1.2 };
    painter.companion({ x: 0, y: -14 - hop }, pose, sailorRole(painter.calmed(state)), "#6bd8ff");
    // Comes last so that the hull hides the lower part of the companion and the cargo.
    painter.prop(CATCH_ART.boat, 0, { x: -52, y: -44, width: 104, height: 52 }, "#d9503f");
  });
}

function drawFeedback({ context, reducedMotion }: ArcadePainter, { feedback }: CatchState, texts: Texts): void {
  for (const { x, y, ticks, caught, streak } of feedback) {
    // The note carries the streak of its own catch, so its wording stays the same when the current
    // streak changes.
    const praise = streak >= 3 ? formatMessage(texts.streak, { count: streak }) : texts.caught;
    // Climbs from 0 to 22 units as the note runs out: at 24 of 48 ticks it has risen 11.
    const rise = reducedMotion ? 0 : (1 - ticks / FEEDBACK_TICKS) * 22;
    // The value drops below 1 only in the last 12 ticks, which is when the callout fades.
    faded(context, ticks / 12, () =>
      drawCallout(
        context,
        caught ? praise : texts.missed,
        clamp(x, 100, 500),
        y - rise,
        16,
        caught ? "#ffe9a0" : "#ffb9c0",
      ),
    );
  }
}

export const catchView = (texts: Texts): ArcadeView<CatchState> => ({
  art: [CATCH_ART.harbor, CATCH_ART.treasures, CATCH_ART.boat],
  // Takes the streak from the state after the tick. The chime's argument grows with it: a streak
  // of 1 gives 0, and 5 gives 0.5.
  present({ events, streak }, { audio, scraps }) {
    for (const { type, item } of events) {
      audio.playTones(type, type === "caught" ? chime((streak - 1) / 8) : PLOP);
      if (type === "caught") scraps.toss(item, { colors: [COLORS[item.kind], CREAM] });
      else
        scraps.toss(
          { x: item.x, y: 398 },
          { colors: ["#bfe4f2", CREAM], shape: "tuft", count: 12, speed: 230, spread: 1.1, radius: 4 },
        );
    }
  },
  // The order sets what covers what, so the backdrop must come first and the callouts last.
  draw(painter, state) {
    painter.backdrop(CATCH_ART.harbor);
    if (!painter.reducedMotion) drawTwinkles(painter, state.ticks);
    drawBoat(painter, state);
    for (const item of state.items) drawFalling(painter, item);
    drawFeedback(painter, state, texts);
  },
});
