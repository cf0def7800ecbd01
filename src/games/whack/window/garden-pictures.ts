// The scene's pictures of the garden, its players and their scraps.
import type * as Phaser from "phaser";
import { drawMascotToken } from "../../kit/window/canvas/mascot-token";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { fillOval, standInFor } from "../../kit/window/engine/stand-in-art";
import { GARDEN_SIZE, holeCenter } from "../garden-layout";
import { HOLES, rowOf } from "../holes";
import { WHACK_ACTORS, WHACK_ART, WHACK_SCRAPS, type WhackActor, type WhackScrap } from "../whack-art";

export type Image = Phaser.GameObjects.Image;

export const GARDEN_PICTURES = Object.values(WHACK_ART);

/** Each row of holes covers the row behind it. */
export const depthAt = (hole: number, layer: "ground" | "standing" | "lip" | "air") =>
  1 + rowOf(hole) * 4 + ["ground", "standing", "lip", "air"].indexOf(layer);

/**
 * Must stay above every result of depthAt. Row 3 reaches 16 in the air, but a row 4 would reach 20
 * and tie with this.
 */
export const OVER_ALL_HOLES = 20;

/**
 * The frame number is the place in the list, so the order of WHACK_ACTORS must match the order of
 * frames in the picture.
 */
export const actorFrame = (actor: WhackActor) => WHACK_ACTORS.indexOf(actor);
export const scrapFrame = (scrap: WhackScrap) => WHACK_SCRAPS.indexOf(scrap);

/**
 * The size is the width in garden units: for a frame 248 wide, a size of 124 gives a scale of 0.5.
 * The height follows by the same factor.
 */
export const addActor = (scene: GameScene, actor: WhackActor, size: number) =>
  scene.add.image(0, 0, WHACK_ART.actors.id, actorFrame(actor)).setScale(size / WHACK_ART.actors.frameWidth);

export const addScrap = (scene: GameScene, scrap: WhackScrap, size: number, x = 0, y = 0) =>
  scene.add.image(x, y, WHACK_ART.scraps.id, scrapFrame(scrap)).setScale(size / WHACK_ART.scraps.frameWidth);

const STAND_IN_COLORS: Record<WhackActor, string> = {
  mole: "#94799a",
  stunnedMole: "#f59a92",
  decoy: "#c3a0ea",
  hammer: "#ff8a66",
  strikingHammer: "#ff8a66",
};

export function standInForGarden(scene: GameScene): void {
  standInFor(scene, WHACK_ART.garden, (context) => {
    // Shrinks the garden to 100 by 100, so that the ovals below can use garden coordinates and
    // holeCenter as they are.
    context.scale(100 / GARDEN_SIZE.width, 100 / GARDEN_SIZE.height);
    fillOval(context, "#26326c", 380, 0, 900);
    fillOval(context, "#4f8f6c", 380, 520, 900, 400);
    for (const { x, y } of HOLES.map(holeCenter)) fillOval(context, "#3a2430", x, y + 2, 56, 21);
  });
  standInFor(scene, WHACK_ART.actors, (context, frame) => {
    // A frame beyond the list of actors falls back to the mole's color.
    drawMascotToken(context, 50, 54, 64, { accent: STAND_IN_COLORS[WHACK_ACTORS[frame] ?? "mole"] });
  });
  // Every scrap gets the same yellow dot, whatever its frame.
  standInFor(scene, WHACK_ART.scraps, (context) => fillOval(context, "#ffd84e", 50, 50, 26));
  standInFor(scene, WHACK_ART.aim, (context) => fillOval(context, "#f4776a66", 50, 50, 48));
  standInFor(scene, WHACK_ART.lip);
}
