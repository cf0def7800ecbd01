// Expressions, cues, conditions and particles, at the size that they have on the desktop.
import { seededRandom } from "../../art/felt/random";
import { EXPRESSIONS, isExpressionState } from "../../src/actions/expressions";
import { type ActionCue, PLAIN_CUES } from "../../src/actions/faces/cues";
import { CONDITION_STATES } from "../../src/character/overlays/conditions";
import { faceMoodForState } from "../../src/character/overlays/state-moods";
import { drawConditionOverlay } from "../../src/character/overlays/window/condition-overlay";
import { CUE_DRAWINGS } from "../../src/character/overlays/window/cue-drawings";
import { ExpressionEffectRenderer } from "../../src/character/overlays/window/expression-effect-renderer";
import { PetParticleSystem } from "../../src/character/overlays/window/pet-particle-system";
import { type Cell, writeGrid } from "./grid";
import type { Sitter } from "./sitter";

const CANVAS = { width: 250, height: 300 };
/**
 * The effects are given this fixed time instead of a clock's, so each run shows the same moment of
 * their movement.
 */
const MOMENT_MS = 1250;

/**
 * A cue that is also an expression state takes its mood from that expression; the others have
 * theirs in PLAIN_CUES.
 */
const moodOfCue = (cue: ActionCue) => (isExpressionState(cue) ? EXPRESSIONS[cue].mood : PLAIN_CUES[cue]);

/**
 * The sitter is chosen by the cue's index when the cell is drawn, which lets a caller keep one
 * figure or go round several. All cells share one effect renderer.
 */
export function writeCueSheet(name: string, sitterAt: (index: number) => Sitter): Promise<void> {
  const renderer = new ExpressionEffectRenderer();
  const cells = (Object.keys(CUE_DRAWINGS) as ActionCue[]).map(
    (cue, index): Cell => ({
      label: cue,
      draw(context, size) {
        const sitter = sitterAt(index);
        // The figure has to be drawn first: this call returns the anchor that the effect is placed
        // by, and the effect must lie over the figure.
        const anchor = sitter.draw(context, sitter.closeUp(size, 118), sitter.ownFace, moodOfCue(cue));
        renderer.renderAction(context, cue, anchor, MOMENT_MS, sitter.palette);
      },
    }),
  );
  return writeGrid(name, 6, { width: 250, height: 220 }, cells);
}

/**
 * Cells are grouped by sitter and the grid has one column for each condition, so every sitter
 * fills one row.
 */
export function writeConditionSheet(sitters: readonly Sitter[]): Promise<void> {
  const cells = sitters.flatMap((sitter) =>
    CONDITION_STATES.map(
      (state): Cell => ({
        label: state,
        draw(context, size) {
          const box = sitter.whole(size);
          // Skeletons name this bone differently, and the first match in bone order is taken. Its
          // bind position is a fraction of the figure's box: bindX 0.5 in a box at x 20 that is
          // 210 wide gives 20 + 105 = 125. With neither bone, the overlay gets a null body anchor.
          const chest = sitter.template.skeleton.bones.find(({ id }) => id === "chest" || id === "spineHigh");
          sitter.draw(context, box, sitter.ownFace, faceMoodForState(state));
          drawConditionOverlay(context, state, {
            ...box,
            centerX: size.width / 2,
            centerY: size.height / 2,
            timestamp: MOMENT_MS,
            species: sitter.template.species ?? "human",
            headAnchor: null,
            bodyAnchor: chest ? { x: box.x + chest.bindX * box.width, y: box.y + chest.bindY * box.height } : null,
            hasSewnFace: true,
          });
        },
      }),
    ),
  );
  return writeGrid("conditions", CONDITION_STATES.length, CANVAS, cells);
}

/**
 * Positions are pixels of the 250 by 300 cell, whose middle is x 125. A burst is emitted on frame
 * 0 only and then left to age, while the trail and ambient particles are emitted anew on every
 * frame.
 */
const EMITTERS: Record<string, (particles: PetParticleSystem, frame: number) => void> = {
  jump: (particles, frame) => frame === 0 && particles.emitJumpSparkles(125, 180),
  dust: (particles, frame) => frame === 0 && particles.emitLandingDust(125, 266),
  "trail, ambient"(particles) {
    particles.emitTrail(125, 262, 8);
    for (let call = 0; call < 12; call++) particles.emitAmbient(125, 170, 110);
  },
  hearts: (particles, frame) => frame === 0 && particles.emitHearts(125, 150),
  stars: (particles, frame) => frame === 0 && particles.emitStars(125, 160),
  celebration: (particles, frame) => frame === 0 && particles.emitCelebration(125, 150),
  impact: (particles, frame) => frame === 0 && particles.emitImpactBurst(180, 190),
};

export function writeParticleSheet(sitter: Sitter): Promise<void> {
  // The number of columns is the number of emitters, so each row shows all of them at one age.
  const cells = [5, 11, 18].flatMap((frames) =>
    Object.entries(EMITTERS).map(
      ([name, emit]): Cell => ({
        label: `${name}, frame ${frames}`,
        draw(context, size) {
          // Every cell replays its effect from the start with a new system and the same seed. The
          // frame 11 cell therefore shows the same burst as the frame 5 cell, six updates later.
          const particles = new PetParticleSystem(seededRandom(3));
          for (let frame = 0; frame < frames; frame++) {
            emit(particles, frame);
            particles.update();
          }
          // The simulation needs no canvas, so the figure can be drawn after it and still lie
          // under the particles.
          sitter.draw(context, sitter.whole(size), sitter.ownFace);
          particles.render(context);
        },
      }),
    ),
  );
  return writeGrid("particles", Object.keys(EMITTERS).length, CANVAS, cells);
}
