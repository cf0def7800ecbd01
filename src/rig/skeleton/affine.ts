/** In canvas order: (x, y) goes to (a·x + c·y + e, b·x + d·y + f). Spread it into `context.transform`. */
export type AffineMatrix = [a: number, b: number, c: number, d: number, e: number, f: number];

export const identityAffine = (): AffineMatrix => [1, 0, 0, 1, 0, 0];

/** Rotates about the origin, then moves to (x, y). */
export function rotationTranslationAffine(x: number, y: number, angle: number): AffineMatrix {
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  return [cos, sin, -sin, cos, x, y];
}

/** The matrix that applies `inner` first and then `outer`. */
export function multiplyAffine(outer: Readonly<AffineMatrix>, inner: Readonly<AffineMatrix>): AffineMatrix {
  const [a1, b1, c1, d1, e1, f1] = outer;
  const [a2, b2, c2, d2, e2, f2] = inner;
  return [
    a1 * a2 + c1 * b2,
    b1 * a2 + d1 * b2,
    a1 * c2 + c1 * d2,
    b1 * c2 + d1 * d2,
    a1 * e2 + c1 * f2 + e1,
    b1 * e2 + d1 * f2 + f1,
  ];
}

export function applyAffine([a, b, c, d, e, f]: Readonly<AffineMatrix>, x: number, y: number): [number, number] {
  return [a * x + c * y + e, b * x + d * y + f];
}

/** The same direction within (−π, π]; 0 for an angle that is not finite. */
export const wrapAngle = (angle: number) => (Number.isFinite(angle) ? Math.atan2(Math.sin(angle), Math.cos(angle)) : 0);
