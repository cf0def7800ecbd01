/*
 * Paints one frame of the arena from the rules' state, back to front: backdrop, shadows, defence
 * effects, weapons and bodies, shields, then bursts and stuffing. The camera's zoom and origin
 * apply to all of that, while the red vignette is laid over the finished picture in canvas
 * coordinates. Between frames it remembers the camera, the flying scraps, the last blow that
 * spilled any and whose turn it is to be posed, so one renderer should serve one running game.
 */
import { isolated } from "../../../felt/window/needlework";
import type { Context2D } from "../../../shell/window/surface";
import type { GamePictures } from "../../kit/window/canvas/game-pictures";
import { prepareHiDpiCanvas } from "../../kit/window/canvas/hidpi-canvas";
import { Scraps } from "../../kit/window/canvas/scraps";
import { COMBAT_ROOFTOP } from "../combat-art";
import type { CombatArenaState, CombatImpactRecord } from "../rules/arena-state";
import { ARENA_HEIGHT, ARENA_WIDTH, type FighterAttack, type FighterId, opponentOf } from "../rules/fighter";
import { followFighters, viewOrigin, WIDE_SHOT } from "../staging/combat-camera";
import { drawColliders } from "./draw-colliders";
import {
  COMBAT_STRIPS,
  drawDefenseEffect,
  drawGuardBreakBurst,
  drawImpact,
  drawLowHealthVignette,
} from "./draw-effects";
import { drawFighter, drawFighterShadow, stageFighter } from "./draw-fighter";
import { drawFighterShield, drawFighterWeapon } from "./draw-gear";
import type { FighterBody } from "./fighter-bodies";

/**
 * The sources of the backdrop and the effect strips, in one list for whoever loads them.
 */
export const ARENA_PICTURES = [COMBAT_ROOFTOP, ...COMBAT_STRIPS].map(({ src }) => src);

export interface ArenaLook {
  pictures: GamePictures;
  bodies: Record<FighterId, FighterBody>;
  reducedMotion: boolean;
  showsColliders: boolean;
}

function drawBackdrop(context: Context2D, pictures: GamePictures): void {
  const picture = pictures.get(COMBAT_ROOFTOP.src);
  // Without the picture, a painted dusk takes its place, so the arena can be drawn at any time.
  if (picture) {
    context.drawImage(picture, 0, 0, ARENA_WIDTH, ARENA_HEIGHT);
    return;
  }
  const dusk = context.createLinearGradient(0, 0, 0, ARENA_HEIGHT);
  // Two stops share the place 0.8, which makes a hard horizon there instead of a blend.
  for (const [place, color] of [
    [0, "#263670"],
    [0.8, "#7c9cc0"],
    [0.8, "#b4766c"],
    [1, "#ecd0a8"],
  ] as const)
    dusk.addColorStop(place, color);
  context.fillStyle = dusk;
  context.fillRect(0, 0, ARENA_WIDTH, ARENA_HEIGHT);
}

/** Draws the arena. It keeps only what the rules don't know of: the camera, and the stuffing in the air. */
export class ArenaRenderer {
  readonly #stuffing = new Scraps();
  #camera = WIDE_SHOT;
  #lastLanded: FighterAttack | null = null;
  /** The fighter that is posed in this frame. They take turns, because posing both would take too long. */
  #turn: FighterId = "player";

  draw(
    canvas: HTMLCanvasElement,
    state: CombatArenaState,
    frameMs: number,
    { pictures, bodies, reducedMotion, showsColliders }: ArenaLook,
  ): void {
    const context = prepareHiDpiCanvas(canvas, ARENA_WIDTH, ARENA_HEIGHT);
    if (!context) return;
    const motion = reducedMotion ? "reduced" : "full";
    // Reduced motion puts the camera back to the wide shot in each frame, so following starts from
    // there if full motion returns.
    this.#camera = reducedMotion ? WIDE_SHOT : followFighters(this.#camera, state, frameMs);
    if (state.lastImpact && !reducedMotion) this.#spill(state.lastImpact);
    // In the hit stop the scraps fly at a fifth of their speed: a frame of 15 ms moves them by 3
    // ms.
    this.#stuffing.advance(state.globalHitstopMs > 0 ? frameMs / 5 : frameMs);

    // The turn changes before drawing, so the rival is posed in the first frame and each fighter
    // in every second one.
    this.#turn = opponentOf(this.#turn);
    const { player, rival } = state.fighters;
    // The fighter who strikes is drawn in front.
    const fighters = rival.attack && !player.attack ? [player, rival] : [rival, player];
    // Both are staged before anything is painted, because weapons and bodies are drawn in separate
    // passes from the same staging.
    const staged = fighters.map((fighter) => stageFighter(state, fighter, bodies[fighter.id], motion));
    const origin = viewOrigin(this.#camera, state, reducedMotion);
    context.imageSmoothingQuality = "low";
    isolated(context, () => {
      context.scale(this.#camera.zoom, this.#camera.zoom);
      context.translate(-origin.x, -origin.y);
      drawBackdrop(context, pictures);
      for (const fighter of fighters) drawFighterShadow(context, fighter);
      for (const fighter of fighters) drawDefenseEffect(context, pictures, fighter);
      // A person's fingers close around the grip, so the weapon is drawn before the hand.
      const inHand = staged.filter(({ body }) => body.live?.isPerson);
      for (const each of inHand) drawFighterWeapon(context, state, each, motion);
      for (const each of staged) drawFighter(context, state, each, motion, each.fighter.id === this.#turn);
      // The remaining weapons come after both bodies, so they also cover the fighter in front.
      for (const each of staged) if (!inHand.includes(each)) drawFighterWeapon(context, state, each, motion);
      for (const fighter of fighters) drawFighterShield(context, state, fighter, motion);
      drawGuardBreakBurst(context, state, motion);
      this.#stuffing.draw(context);
      drawImpact(context, pictures, state, motion);
      if (showsColliders) for (const fighter of fighters) drawColliders(context, fighter);
    });
    drawLowHealthVignette(context, state, motion);
  }

  #spill({ attack, contact, resolution: { outcome, damage } }: CombatImpactRecord): void {
    // The same impact stays in the state for many frames. Comparing the attack object by identity
    // lets each blow toss its scraps once.
    if (attack === this.#lastLanded) return;
    this.#lastLanded = attack;
    // Damage sets the amount: 20 gives 4 + 7 = 11 tufts. Other outcomes than a hit or a parry toss
    // nothing.
    if (outcome === "hit")
      this.#stuffing.toss(contact.point, {
        colors: ["#fffaf0", "#fdebd0"],
        count: 4 + Math.round(damage / 3),
        shape: "tuft",
        speed: 270,
        radius: 7,
        spread: 3.6,
      });
    if (outcome === "parried")
      this.#stuffing.toss(contact.point, { colors: ["#ffd866", "#fffaf0"], count: 12, speed: 280, radius: 7 });
  }
}
