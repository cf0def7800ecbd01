import { CREAM } from "../../../felt/window/needlework";
import type { ActionCue } from "../expression-types";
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
  scene.stream(count, periodMs, (progress, alpha) =>
    draw(mouthX + reach * (0.25 + 1.1 * progress), mouthY, progress, alpha),
  );
}

/** What moves about the face during each cue. */
export const CUE_DRAWINGS: Record<ActionCue, (scene: CueScene) => void> = {
  ...EXPRESSION_DRAWINGS,
  sleep(scene) {
    scene.stream(3, 3600, (progress, alpha) => {
      scene.beside("zed", "#6886c4", 0.85 + 0.5 * progress, -0.1 - 0.65 * progress, 0.07 + 0.1 * progress, {
        alpha,
        angle: 0.2,
      });
    });
  },
  smile: (scene) => scene.beside("flower", scene.felt.softAccent, 1.08, -0.24, 0.12, { angle: scene.time / 1800 }),
  talk,
  blowKiss(scene) {
    fromMouth(scene, 2, 1500, (x, y, progress, alpha) => {
      const rise = scene.face.height * 0.5 * progress ** 2;
      scene.put("heart", scene.felt.rose, x, y - rise, scene.radius(0.06 + 0.12 * progress), {
        alpha,
        angle: 0.5 * progress - 0.2,
      });
    });
  },
  sneeze(scene) {
    fromMouth(scene, 3, 700, (x, y, progress, alpha) => {
      scene.put("puff", CREAM, x, y + scene.face.height * 0.06 * progress, scene.radius(0.05 + 0.14 * progress), {
        alpha,
        angle: progress,
      });
    });
  },
  celebrate(scene) {
    scene.beside("burst", scene.felt.gold, 1.14, -0.32, 0.19 + 0.02 * scene.swing(150), { angle: scene.time / 1500 });
    scene.beside("star", scene.felt.rose, -1.12, -0.22, 0.1, { angle: 0.4 * scene.swing(260) });
  },
  impact(scene) {
    const throb = 1 + 0.08 * scene.swing(70);
    scene.beside("bang", scene.felt.red, 1.24, 0.02, 0.22 * throb);
    scene.beside("bang", scene.felt.gold, 1.24, 0.02, 0.125 * throb, { angle: 0.39 });
  },
  stunned(scene) {
    circlingStars(scene);
    scene.beside("spiral", scene.felt.accent, 1.14, -0.12, 0.15, { angle: -scene.time / 260 });
  },
};
