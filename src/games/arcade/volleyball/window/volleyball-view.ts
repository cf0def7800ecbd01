/*
 * Turns the state of the match into pictures, sounds and flying scraps. The draw function paints
 * the whole scene anew from the state, back to front, and changes nothing in it. The present
 * function instead reacts to the events that the last step reported. Between points, serveMs and
 * pointFor drive the countdown, the hop of the scorer and the droop of the other side. With
 * reduced motion the leaning, hopping, dust, streak and spin are left out, but the positions still
 * follow the bodies.
 */
import { CREAM } from "../../../../felt/window/needlework";
import { at } from "../../../../felt/window/notions";
import { clamp, TAU } from "../../../../shell/numbers";
import { formatMessage } from "../../../../shell/texts";
import { GAME_CHARACTER_ART } from "../../../kit/art/character-art";
import { formatTenths } from "../../../kit/time-left";
import { drawDustPuff, drawSoftShadow, drawSpeedStreak } from "../../../kit/window/canvas/flourishes";
import { drawBadge, drawCallout } from "../../../kit/window/canvas/labels";
import { HOP, RUSTLE, THUMP } from "../../arcade-sounds";
import { type ArcadePainter, squareAround } from "../../window/arcade-painter";
import type { ArcadeFeedback, ArcadeView } from "../../window/use-arcade-game";
import { GROUND_Y, isOnGround, NET, type VolleyBody } from "../bodies";
import { playerRole } from "../volleyball-acting";
import { VOLLEYBALL_ART } from "../volleyball-art";
import { SERVE_HOLD_MS, type VolleyballState, type VolleyEvent, type VolleySide } from "../volleyball-rules";
import type { VOLLEYBALL_MESSAGES } from "../volleyball-texts";

type Texts = Record<keyof typeof VOLLEYBALL_MESSAGES, string>;

const RIVAL = GAME_CHARACTER_ART.combatCool;
/**
 * Each ringFrame is the back of a ring in the sheet of four; the front is the frame after it.
 */
const TEAMS = {
  player: { ringFrame: 0, accent: "#ffc857", sparks: "#ffe4a1" },
  ai: { ringFrame: 2, accent: "#6bd8ff", sparks: "#b5f3ff" },
};
/** The ring hides the legs, which leaves more room for the faces. */
const FIGURES = { player: { height: 100, sunk: 20 }, ai: { height: 84, sunk: 12 } };
/** In the middle of the ring. */
const WAIST = { x: 0, y: -8 };
const CONFETTI = ["#ffd866", "#f4776a", "#8fd0b4", CREAM];
const SAND = ["#fbe3b0", "#eec888"];

function drawShadow({ context }: ArcadePainter, { x, y, radius }: VolleyBody): void {
  // A body on the sand gives 1. The ball at y 100 gives 1 - 245 / 700 = 0.65, so its shadow
  // shrinks from 42 to 27.3.
  const nearness = 1 - (GROUND_Y - y - radius) / 700;
  drawSoftShadow(context, x, GROUND_Y + 1, radius * 2.8 * nearness, 13 * nearness, 0.5 * nearness);
}

/** Each player wears a swim ring, which is as wide as the body that meets the ball. */
function drawPlayer(painter: ArcadePainter, state: VolleyballState, side: VolleySide): void {
  const body = state[side];
  const { ringFrame, accent } = TEAMS[side];
  // The hop lasts only while the next serve is held, because playBall clears pointFor. After the
  // winning point serveMs stays 0, and so does the hop.
  const cheering = state.pointFor === side && isOnGround(body) ? Math.abs(Math.sin(state.serveMs / 110)) * 7 : 0;
  // The sway grows with the speed up to 0.09, which the player's full speed of 5 already reaches.
  const waddle = isOnGround(body) ? Math.sin(state.ticks * 0.45) * Math.min(0.09, Math.abs(body.vx) * 0.02) : 0;
  const [lean, hop] = painter.reducedMotion ? [0, 0] : [clamp(body.vx * 0.022, -0.14, 0.14) + waddle, cheering];
  if (isOnGround(body) && Math.abs(body.vx) > 3 && !painter.reducedMotion) {
    // The dust trails the runner: at speed 5 it lies 25 behind the centre, at the edge of the
    // body.
    drawDustPuff(painter.context, body.x - body.vx * 5, GROUND_Y - 2, 0.6 + waddle);
  }
  const ring = { x: -32, y: -34, width: 64, height: 36 };
  // The origin is at the feet. The back of the ring comes first, then the figure, then the front,
  // so that the figure stands inside it.
  at(painter.context, [body.x, body.y + body.radius + 2 - hop], lean, 1, () => {
    painter.prop(VOLLEYBALL_ART.swimRings, ringFrame, ring);
    const droop = state.pointFor && state.pointFor !== side ? 0.08 : 0;
    // A rising or falling figure stretches: just after a jump vy is -11.4, which makes it about
    // 1.09 times as high.
    const pose = { ...FIGURES[side], squash: 1 - droop + Math.abs(body.vy) * 0.008 };
    if (side === "player") painter.companion(WAIST, pose, playerRole(painter.calmed(state)), accent);
    else painter.doll(WAIST, pose, RIVAL, accent);
    painter.prop(VOLLEYBALL_ART.swimRings, ringFrame + 1, ring);
  });
}

function drawBall(painter: ArcadePainter, { ball, serveMs, ticks }: VolleyballState): void {
  const moving = serveMs <= 0 && !painter.reducedMotion;
  const heading = Math.atan2(ball.vy, ball.vx);
  // The streak starts on the rim of the ball, opposite to its heading.
  const [backX, backY] = [ball.x - Math.cos(heading) * ball.radius, ball.y - Math.sin(heading) * ball.radius];
  if (moving)
    drawSpeedStreak(
      painter.context,
      backX,
      backY,
      heading,
      Math.min(44, Math.hypot(ball.vx, ball.vy) * 3.6),
      CREAM,
      0.9,
    );
  // The share that depends on x makes the ball roll with its way across, and the share from ticks
  // keeps it turning in a straight rise or fall.
  at(painter.context, [ball.x, ball.y], moving ? ticks * 0.035 + ball.x * 0.03 : 0, 1, () =>
    painter.prop(VOLLEYBALL_ART.ball, 0, squareAround({ x: 0, y: 0 }, ball.radius * 2.4), "#ffd866"),
  );
}

/** A thread around the waiting ball runs out with the time. */
function drawServe(
  { context }: ArcadePainter,
  { ball, hasBegun, serveMs, pointFor }: VolleyballState,
  texts: Texts,
): void {
  context.beginPath();
  // The arc starts at the top. With all 1100 ms left it is a full circle; with 550 ms it ends at
  // the bottom, half a circle.
  context.arc(ball.x, ball.y, 23, -TAU / 4, (serveMs / SERVE_HOLD_MS - 0.25) * TAU);
  context.lineCap = "round";
  context.lineWidth = 3;
  context.strokeStyle = CREAM;
  context.stroke();
  const seconds = formatTenths(serveMs, document.documentElement.lang);
  // Until the player presses a key the time stands still, so the badge asks for a start rather
  // than showing seconds.
  const call = hasBegun ? formatMessage(texts.serve, { seconds }) : texts.begin;
  drawBadge(context, 195, 14, 210, 32, call, "#f2b84f");
  if (pointFor)
    drawCallout(
      context,
      pointFor === "player" ? texts.pointYou : texts.pointAi,
      NET.x,
      158,
      26,
      TEAMS[pointFor].sparks,
    );
}

function presentEvent(
  event: VolleyEvent,
  { outcome, player }: VolleyballState,
  { audio, scraps }: ArcadeFeedback,
): void {
  const underfoot = { x: event.x, y: GROUND_Y };
  if (event.type === "jump") {
    audio.playTones("jump", HOP);
    scraps.toss(underfoot, { colors: SAND, shape: "tuft", count: 5, speed: 90, spread: 2.6, radius: 3.5 });
  } else if (event.type === "hit") {
    audio.playTones("hit", THUMP);
    scraps.toss(event, { colors: [TEAMS[event.side].sparks, CREAM], count: 7, speed: 220, radius: 4 });
  } else if (event.type === "net") audio.playTones("net", RUSTLE);
  else {
    // The step that awards the last point also sets outcome, so that point plays no round sound
    // here.
    if (!outcome) audio.play(event.side === "player" ? "round-win" : "round-loss");
    scraps.toss(underfoot, { colors: SAND, shape: "tuft", count: 20, speed: 240, spread: 1.8 });
    if (event.side === "player")
      scraps.toss(
        { x: player.x, y: player.y - 45 },
        { colors: CONFETTI, count: 18, speed: 300, radius: 7, spread: 2.2 },
      );
  }
}

export const volleyballView = (texts: Texts): ArcadeView<VolleyballState> => ({
  art: [VOLLEYBALL_ART.beach, RIVAL, VOLLEYBALL_ART.ball, VOLLEYBALL_ART.net, VOLLEYBALL_ART.swimRings],
  present(state, feedback) {
    // Presenting the same state twice would repeat its sounds and scraps, since the events stay in
    // it until the next step makes a new list.
    for (const event of state.events) presentEvent(event, state, feedback);
  },
  draw(painter, state) {
    painter.backdrop(VOLLEYBALL_ART.beach);
    for (const body of [state.player, state.ai, state.ball]) drawShadow(painter, body);
    // The net covers the shadows, but the players and the ball are drawn over it.
    painter.prop(VOLLEYBALL_ART.net, 0, { x: NET.x - 24, y: NET.y - 14, width: 48, height: 150 }, CREAM);
    drawPlayer(painter, state, "player");
    drawPlayer(painter, state, "ai");
    drawBall(painter, state);
    if (state.serveMs > 0 && !state.outcome) drawServe(painter, state, texts);
  },
});
