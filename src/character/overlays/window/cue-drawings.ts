import type { ActionCue } from "../../../actions/faces/cues";
import { CREAM } from "../../../felt/window/needlework";
import type { CueScene } from "./cue-scene";
import { circlingStars, EXPRESSION_DRAWINGS } from "./expression-drawings";

function talk(scene: CueScene): void {
  const [x, y] = scene.place(1.3, -0.22 + 0.02 * scene.swing(280));
  const radius = scene.radius(0.27);
  scene.put("speech", scene.felt.softAccent, x, y, radius, { mirrored: scene.facing < 0 });
  for (const dot of [-1, 0, 1]) {
    const hop = Math.max(0, scene.swing(140, -dot));
    scene.put("bead", scene.felt.accent, x + dot * radius * 0.4, y - radius * (0.06 + 0.12 * hop), radius * 0.125);
  }
}

/** Runs `draw` for things that leave the mouth. */
function fromMouth(
  scene: CueScene,
  count: number,
  periodMs: number,
  draw: (x: number, y: number, progress: number, alpha: number) => void,
): void {
  const { mouthX, mouthY, templeX } = scene.face;
  const reach = scene.facing < 0 ? -0.6 * templeX : templeX;
  scene.stream(count, periodMs, (progress, alpha) => {
    // What would have had to leave before the cue began isn't there.
    if (progress * periodMs <= scene.time + 1) draw(mouthX + reach * (0.25 + 1.1 * progress), mouthY, progress, alpha);
  });
}

const CONFETTI = ["star", "heart", "bead", "flower", "spark"] as const;

/** Confetti is thrown up on both sides of the head, and flutters down. */
function celebrate(scene: CueScene): void {
  const { gold, rose, water, softAccent } = scene.felt;
  for (const side of [-1, 1]) {
    scene.stream(CONFETTI.length, 950, (progress, alpha, index) => {
      const spread = ((index * 3 + side + 6) % 5) / 4;
      const across = side * (1.05 + (0.25 + 0.7 * spread) * progress);
      const down = 0.1 - (3.4 - 1.2 * spread) * progress + 2.3 * progress ** 2;
      const color = [gold, rose, water, softAccent, gold][index]!;
      scene.beside(CONFETTI[index]!, color, across, down, index === 2 ? 0.06 : 0.11, {
        alpha,
        angle: side * 4 * progress,
      });
    });
  }
}

/** What moves about the face during each cue. */
export const CUE_DRAWINGS: Record<ActionCue, (scene: CueScene) => void> = {
  ...EXPRESSION_DRAWINGS,
  /** A bubble swells at the nose with every breath. The letters are the bed's. */
  sleep(scene) {
    const { mouthX, mouthY, height } = scene.face;
    const radius = scene.radius(0.11 + 0.06 * scene.swing(890));
    scene.put("bubble", scene.felt.water, mouthX + 0.85 * radius, mouthY - 0.06 * height + 0.5 * radius, radius);
  },
  smile: (scene) => scene.beside("flower", scene.felt.softAccent, 1.08, -0.24, 0.12, { angle: scene.time / 1800 }),
  talk,
  blowKiss(scene) {
    fromMouth(scene, 2, 760, (x, y, progress, alpha) => {
      const rise = scene.face.height * (0.7 * progress ** 2 - 0.12);
      scene.put("heart", scene.felt.rose, x * 1.3, y - rise, scene.radius(0.08 + 0.18 * progress), {
        alpha,
        angle: 0.5 * progress - 0.2,
      });
    });
  },
  sneeze(scene) {
    fromMouth(scene, 3, 320, (x, y, progress, alpha) => {
      scene.put("puff", CREAM, x, y + scene.face.height * 0.06 * progress, scene.radius(0.08 + 0.16 * progress), {
        alpha,
        angle: progress,
      });
    });
  },
  celebrate,
  /** In the middle of its box, which is put where the blow lands. It goes behind what is there, so its core comes first. */
  impact(scene) {
    const size = 1 + 0.4 * Math.exp(-scene.time / 60);
    scene.put("bang", scene.felt.gold, 0, 0, scene.radius(0.17 * size), { angle: 0.39 });
    scene.put("bang", scene.felt.red, 0, 0, scene.radius(0.26 * size), { angle: scene.time / 900 });
  },
  stunned(scene) {
    circlingStars(scene);
    scene.beside("spiral", scene.felt.accent, 1.14, -0.12, 0.15, { angle: -scene.time / 260 });
  },
};
