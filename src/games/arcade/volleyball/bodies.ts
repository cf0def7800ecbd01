// The round bodies of the players and the ball. These functions change the bodies that they are given.
import { distance, type Point } from "../../../shell/geometry";

export const GROUND_Y = 360;
export const NET = { x: 300, y: 240 };

export interface VolleyBody extends Point {
  vx: number;
  vy: number;
  radius: number;
  gravity: number;
  /** The share of its speed that it keeps at a boundary. */
  bounce: number;
}

export function createVolleyBody(x: number, y: number, radius: number, gravity: number, bounce: number): VolleyBody {
  return { x, y, vx: 0, vy: 0, radius, gravity, bounce };
}

export const isOnGround = (body: VolleyBody) => body.y + body.radius >= GROUND_Y - 2;

/** One tick of flight between the sand, the top of the stage and two walls. */
export function integrateVolleyBody(body: VolleyBody, left: number, right: number): void {
  const { radius, bounce } = body;
  body.vy += body.gravity;
  body.x += body.vx;
  body.y += body.vy;
  if (body.y + radius > GROUND_Y) {
    body.y = GROUND_Y - radius;
    body.vy *= -bounce;
    body.vx *= 0.98;
  } else if (body.y < radius) {
    body.y = radius;
    body.vy *= -bounce;
  }
  if (body.x - radius < left || body.x + radius > right) {
    body.x = body.x - radius < left ? left + radius : right - radius;
    body.vx *= -bounce;
  }
}

export const bodiesOverlap = (a: VolleyBody, b: VolleyBody) => distance(a, b) < a.radius + b.radius;

export function resolveBodyCollision(a: VolleyBody, b: VolleyBody): void {
  const gap = distance(a, b);
  if (gap === 0) return;
  const [normalX, normalY] = [(b.x - a.x) / gap, (b.y - a.y) / gap];
  const push = (a.radius + b.radius - gap) / 2;
  const impulse = 0.8 * Math.max(0, (a.vx - b.vx) * normalX + (a.vy - b.vy) * normalY);
  for (const [body, side] of [
    [a, -1],
    [b, 1],
  ] as const) {
    body.x += side * normalX * push;
    body.y += side * normalY * push;
    body.vx += side * normalX * impulse;
    body.vy += side * normalY * impulse;
  }
}

export function clampBodySpeed(body: VolleyBody, most: number): void {
  const speed = Math.hypot(body.vx, body.vy);
  if (speed <= most) return;
  body.vx *= most / speed;
  body.vy *= most / speed;
}

/** One tick of the ball's flight. Returns whether the net has turned it away. */
export function flyBall(ball: VolleyBody): boolean {
  integrateVolleyBody(ball, 5, 595);
  clampBodySpeed(ball, 15);
  const atNet = Math.abs(ball.x - NET.x) < 18 && ball.y > NET.y;
  if (atNet) ball.vx = (ball.x < NET.x ? -1 : 1) * (Math.abs(ball.vx) + 1);
  return atNet;
}
