// What moves about the face in each expression. The look on the face itself is its mood.

import type { ExpressionState } from "../../../actions/expressions";
import { CREAM } from "../../../felt/window/needlework";
import { TAU } from "../../../shell/numbers";
import { HEART_EYE_COLOR, STAR_EYE_COLOR } from "../../face/window/glyphs/eyes";
import type { CueScene } from "./cue-scene";

/**
 * Positions are in the units of `scene.place`, temple distances and face heights, so a negative
 * `down` lies above the center. The size is in face units.
 */
type Spark = readonly [across: number, down: number, size: number];

function twinkle(scene: CueScene, ...sparks: Spark[]): void {
  for (const [index, [across, down, size]] of sparks.entries()) {
    // The pulse stays between 0.68 and 1, and the phase of 1.7 per index keeps neighbors from
    // swelling together. Color goes by order as well: the third spark of a list is cream, so
    // reordering a list recolors it.
    const pulse = 0.84 + 0.16 * scene.swing(210, 1.7 * index);
    scene.beside("spark", index % 3 === 2 ? CREAM : scene.felt.gold, across, down, size * pulse, {
      angle: 0.2 * scene.swing(600, index),
    });
  }
}

function sweatDrop(scene: CueScene): void {
  scene.beside("drop", scene.felt.water, 0.92, -0.2 + 0.035 * scene.swing(310), 0.19, { angle: -0.15 });
}

/** Drops that fly off the head to one side. */
function flyingSweat(scene: CueScene, side: number): void {
  scene.stream(3, 800, (progress, alpha, index) => {
    // Each later drop starts lower and is thrown less. The first goes from -0.32 up to about -0.44
    // and ends at -0.42, while the third starts at -0.06 and ends at 0.08, below its start.
    const down = -0.32 + 0.13 * index - (0.34 - 0.12 * index) * progress + 0.24 * progress ** 2;
    scene.beside("drop", scene.felt.water, side * (0.9 + 0.5 * progress), down, 0.085, {
      alpha,
      angle: -side * (2 - 0.6 * progress),
    });
  });
}

/** Stars that circle over the head. */
export function circlingStars(scene: CueScene): void {
  for (let index = 0; index < 3; index++) {
    const angle = scene.time / 420 + (index * TAU) / 3;
    // The sine serves as depth on a flat ellipse. At 1 a star is low and large (-0.47, size
    // 0.155), at -1 high and small (-0.73, size 0.095).
    const nearness = Math.sin(angle);
    scene.beside("star", scene.felt.gold, 1.02 * Math.cos(angle), -0.6 + 0.13 * nearness, 0.125 + 0.03 * nearness, {
      angle,
    });
  }
}

function risingBubbles(scene: CueScene, color: string, side: number, periodMs: number): void {
  scene.stream(3, periodMs, (progress, alpha, index) => {
    const across = side * (1.08 + 0.1 * index + 0.06 * scene.swing(400, index * 2));
    scene.beside("bubble", color, across, 0.25 - 0.85 * progress, 0.13 - 0.025 * index, { alpha });
  });
}

function crying(scene: CueScene): void {
  const { face, felt } = scene;
  // Tears hang from the eyes themselves, so they use `put` with pixels instead of `beside`. A head
  // without eyes gets none.
  scene.eachEye((x, side) =>
    scene.stream(3, 950, (progress, alpha) => {
      const across = x + side * face.eyeWidth * (0.36 + 0.5 * progress);
      // The exponent makes a tear gather speed: halfway through its time it has covered only about
      // 35% of the fall.
      const down = face.eyeY + face.eyeWidth * 0.55 + face.height * 0.42 * progress ** 1.5;
      scene.put("drop", felt.water, across, down, scene.radius(0.06 + 0.035 * progress), { alpha, angle: -side * 0.3 });
    }),
  );
}

function travel(scene: CueScene): void {
  // An arc from -1.25 to 1.35 across, at -0.42 on both ends and -0.84 in the middle. Plane and
  // trail share it, so the dots lie exactly on the flown path.
  const routeAt = (progress: number) => [2.6 * progress - 1.25, -0.42 - 0.42 * Math.sin(progress * Math.PI)] as const;
  scene.stream(1, 2200, (progress, alpha) => {
    // Dots sit at fixed points of the route and stop 0.1 short of the plane. At progress 0.5 there
    // are seven, from 0 to 0.36; before 0.1 there are none.
    for (let dot = 0; dot < progress - 0.1; dot += 0.06) scene.beside("bead", CREAM, ...routeAt(dot), 0.026, { alpha });
    scene.beside("plane", scene.felt.accent, ...routeAt(progress), 0.24, {
      alpha,
      angle: 0.25 - 0.6 * Math.cos(progress * Math.PI),
    });
  });
  // Drawn outside the stream, so it stays while the plane fades and starts again.
  scene.beside("puff", CREAM, -1.2, 0.02 * scene.swing(500), 0.12);
}

/**
 * The `Record` type makes a state without a drawing a compile error. Motion comes from
 * `scene.time` alone, so the drawings keep nothing between frames.
 */
export const EXPRESSION_DRAWINGS: Record<ExpressionState, (scene: CueScene) => void> = {
  exprBigEyes: (scene) => twinkle(scene, [1.14, -0.24, 0.19], [-1.1, 0.1, 0.12]),
  exprStare(scene) {
    // Runs from 1 to 5 in 1680 ms. The first dot is always there, the second fades in from the
    // start and the third from 420 ms; then all stay until the cycle restarts. `stamp` skips an
    // alpha of zero or less and caps one above 1.
    const shown = 1 + ((Math.abs(scene.time) / 420) % 4);
    for (let dot = 0; dot < 3; dot++)
      scene.beside("bead", scene.felt.softAccent, 1.02 + 0.24 * dot, -0.22, 0.062, { alpha: 4 * (shown - dot) });
  },
  exprBlush(scene) {
    scene.stream(2, 1700, (progress, alpha, index) => {
      const side = index === 0 ? 1 : -1;
      scene.beside("heart", scene.felt.rose, side * (1 + 0.15 * progress), 0.15 - 0.45 * progress, 0.11, {
        alpha,
        angle: side * 0.25,
      });
    });
  },
  exprCrying: crying,
  exprHeartEyes(scene) {
    const { face, felt } = scene;
    // Measured in eye widths, not through `scene.radius`, so that the heart keeps its proportion
    // to the eye whatever the symbol scale.
    const radius = face.eyeWidth * (0.74 + 0.08 * scene.swing(150));
    scene.eachEye((x) => scene.put("heart", HEART_EYE_COLOR, x, face.eyeY, radius));
    scene.beside("heart", felt.rose, 1.08, -0.34 + 0.03 * scene.swing(260), 0.16, { angle: 0.25 });
    scene.beside("heart", felt.rose, -1.08, 0.05 - 0.03 * scene.swing(260), 0.105, { angle: -0.3 });
  },
  exprStarEyes(scene) {
    const { face } = scene;
    const radius = face.eyeWidth * (0.82 + 0.05 * scene.swing(180));
    scene.eachEye((x, side) =>
      scene.put("star", STAR_EYE_COLOR, x, face.eyeY, radius, { angle: side * 0.08 * scene.swing(360) }),
    );
    twinkle(scene, [1.1, -0.22, 0.15], [-1.08, 0.16, 0.11]);
  },
  exprSweat: sweatDrop,
  exprAngry(scene) {
    scene.beside("anger", scene.felt.red, 0.88, -0.32, 0.19 + 0.02 * scene.swing(110), { angle: 0.2 });
    scene.stream(2, 900, (progress, alpha) => {
      scene.beside("puff", CREAM, -1 - 0.4 * progress, -0.15 - 0.35 * progress, 0.07 + 0.09 * progress, {
        alpha,
        angle: progress,
      });
    });
  },
  exprDizzy: circlingStars,
  exprSparkle: (scene) =>
    twinkle(
      scene,
      [1.2, -0.36, 0.22],
      [-1.18, -0.1, 0.18],
      [1.15, 0.24, 0.13],
      [-0.95, 0.36, 0.11],
      [-0.85, -0.55, 0.11],
    ),
  exprWink: (scene) =>
    scene.beside("star", scene.felt.gold, -1.02, -0.1, 0.15 + 0.015 * scene.swing(180), {
      angle: 0.3 * scene.swing(450),
    }),
  exprSurprised(scene) {
    // One factor for both marks, so that they jump together.
    const jolt = 1 + 0.07 * scene.swing(120);
    scene.beside("exclamation", scene.felt.red, 1.16, -0.36, 0.25 * jolt, { angle: 0.22 });
    scene.beside("rays", scene.felt.gold, -1.18, -0.36, 0.18 * jolt, { angle: 0.5, mirrored: true });
  },
  exprConfused(scene) {
    // `put` keeps question marks readable on a mirrored figure. On a head turned left, `beside`
    // still swaps their sides and tilts.
    scene.beside("question", scene.felt.accent, 1.14, -0.32, 0.25, { angle: 0.2 + 0.14 * scene.swing(380) });
    scene.beside("question", scene.felt.accent, -1.14, -0.14, 0.14, { angle: -0.3 - 0.14 * scene.swing(380) });
  },
  exprFocused: (scene) =>
    scene.beside("rays", scene.felt.gold, 1.16 + 0.03 * scene.swing(360), -0.3, 0.18, { angle: -0.45 }),
  exprHungry(scene) {
    const { face, felt } = scene;
    scene.beside("bead", CREAM, 0.86, -0.06, 0.04);
    scene.beside("riceBall", felt.red, 1.2, -0.32 + 0.025 * scene.swing(260), 0.21, { angle: 0.12 });
    // The drop below hangs from the mouth, which a head seen from behind doesn't show. The food is
    // placed beside the head and stays.
    if (!scene.hasFace) return;
    scene.stream(1, 1500, (progress, alpha) => {
      scene.put(
        "drop",
        felt.water,
        face.mouthX - face.width * 0.055,
        face.mouthY + face.height * (0.06 + 0.07 * progress),
        scene.radius(0.048),
        { alpha },
      );
    });
  },
  exprRelaxed(scene) {
    for (const [across, down, size] of [
      [1.1, -0.3, 0.14],
      [-1.1, -0.08, 0.11],
      [1.2, 0.12, 0.08],
    ] as const) {
      // Each flower's own height sets its phase, so the three bob out of step.
      scene.beside("flower", scene.felt.softAccent, across, down + 0.025 * scene.swing(500, down * 9), size, {
        angle: scene.time / 1800,
      });
    }
  },
  exprNervous(scene) {
    // The hanging drop is on the positive side, so the flying ones take the other.
    sweatDrop(scene);
    flyingSweat(scene, -1);
  },
  exprTravel: travel,
  exprExercise(scene) {
    flyingSweat(scene, -1);
    flyingSweat(scene, 1);
  },
  exprShopping(scene) {
    scene.beside("bag", scene.felt.accent, 1.18, -0.26, 0.22, { angle: 0.16 * scene.swing(320) });
    scene.beside("heart", scene.felt.rose, -1.06, -0.16 + 0.025 * scene.swing(320), 0.11, { angle: -0.2 });
  },
  exprCleaning(scene) {
    // Unequal periods keep the two sides from rising in step; they meet again only every 18.9
    // seconds.
    risingBubbles(scene, scene.felt.water, 1, 2100);
    risingBubbles(scene, scene.felt.water, -1, 2700);
    twinkle(scene, [0.8, -0.52, 0.13]);
  },
  exprMusic(scene) {
    // One beat drives both notes with opposite signs: one rises while the other sinks.
    const beat = scene.swing(220);
    scene.beside("note", scene.felt.accent, 1.14, -0.28 + 0.04 * beat, 0.22, { angle: 0.16 * beat });
    scene.beside("note", scene.felt.gold, -1.14, -0.08 - 0.04 * beat, 0.17, { angle: -0.16 * beat });
  },
};
