/*
 * Paints the cabinet's lamps and the aiming marks anew on each call of draw, from the state, the
 * aim and the time. The lamps are lasting objects whose opacity changes, while the glow, the beam
 * and the rings are drawn into two graphics that are cleared first. The ring of a full friendship
 * grip doesn't depend on an aim; the beam and the target ring do.
 */
import type * as Phaser from "phaser";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { stitchLine, stitchRing } from "../../kit/window/engine/running-stitch";
import { gripHintOf } from "../aim";
import { CABINET_LAMPS, WORLD_TOP } from "../cabinet-layout";
import { type ClawAim, type ClawState, type GripHint, MAX_ASSIST_LEVEL } from "../claw-state";
import { DEPTHS, depthOfRow } from "./claw-depths";

const LIGHT = 0xfff4cc;
const GRIP_COLORS: Record<GripHint, number> = {
  guaranteed: 0xffdf5e,
  perfect: 0xffdf5e,
  solid: 0x8cf0c4,
  risky: 0xff9484,
  none: 0xff9484,
  "by-eye": LIGHT,
};
/** Without WebGL the engine paints a gradient black, so the beam below the claw brightens in steps. */
const BEAM_STEPS = 12;

/** The running lamps, and the marks that show where the claw would land. */
export class CabinetLights {
  readonly #glow: Phaser.GameObjects.Graphics;
  /**
   * Apart from the glow because its depth follows the target from call to call.
   */
  readonly #marks: Phaser.GameObjects.Graphics;
  readonly #lamps: Phaser.GameObjects.Arc[];

  constructor(scene: GameScene) {
    this.#glow = scene.add.graphics().setDepth(DEPTHS.marks);
    this.#marks = scene.add.graphics();
    this.#lamps = CABINET_LAMPS.map(([x, y]) => scene.add.circle(x, y - WORLD_TOP, 12, LIGHT).setDepth(DEPTHS.marks));
  }

  draw(state: ClawState, aim: ClawAim | null, timeMs: number): void {
    const { claw, toys, assistLevel } = state;
    // The lamps run about five times faster while the claw carries a toy.
    const chase = timeMs / (claw.carriedToyId ? 70 : 360);
    // Each lamp lags 0.9 radians behind the one before, which makes the light travel. The negative
    // half of the sine is cut to 0, so a lamp is dark for half of its cycle.
    for (const [index, lamp] of this.#lamps.entries()) lamp.setAlpha(Math.max(0, Math.sin(chase - index * 0.9)) * 0.7);

    // Graphics keep what was drawn into them. Clearing has to come before the return for a missing
    // aim, or the last marks would stay on the stage.
    const glow = this.#glow.clear();
    const marks = this.#marks.clear();
    if (assistLevel === MAX_ASSIST_LEVEL) {
      glow
        .fillStyle(0xffdc77, 0.3)
        .fillCircle(claw.x, claw.y + 36, 84)
        .lineStyle(4, 0xffdc77);
      stitchRing(glow, claw.x, claw.y + 36, 84, timeMs / 900, 28);
    }
    if (!aim) return;

    const target = toys.find(({ id }) => id === aim.targetToyId);
    // The beam ends just above the target, or at a fixed height when there is none.
    const [top, bottom] = [claw.y + 84, target ? target.y - 30 : 470];
    const stepHeight = (bottom - top) / BEAM_STEPS;
    for (let step = 0; step < BEAM_STEPS; step++) {
      // Takes the middle of each step: the first has an opacity of 0.3 × 0.5 / 12 = 0.0125, the
      // last 0.3 × 11.5 / 12 = 0.2875.
      glow.fillStyle(LIGHT, (0.3 * (step + 0.5)) / BEAM_STEPS);
      glow.fillRect(claw.x - 26, top + step * stepHeight, 52, stepHeight);
    }
    // Just behind the target's own row: at y 400 the row has depth 7 and the marks 6.9, so the
    // ring lies behind the toy but in front of rows more than 10 pixels further back.
    marks
      .setDepth(target ? depthOfRow(target.y) - 0.1 : DEPTHS.marks)
      .lineStyle(3.5, target ? 0xfffaf0 : GRIP_COLORS.none, 0.95);
    stitchLine(marks, claw.x, top, claw.x, bottom, timeMs / 30);
    if (!target) return;
    // Coloured by the hint and not by the grade, so that a round judged by eye shows the neutral
    // light and gives nothing away.
    const color = GRIP_COLORS[gripHintOf(state, aim)];
    marks
      .fillStyle(color, 0.4)
      .fillCircle(target.x, target.y - 26, 66)
      .lineStyle(5, color);
    stitchRing(marks, target.x, target.y - 26, 66, timeMs / 1400, 24);
  }
}
