import { oval, paint } from "../../../felt/window/needlework";
import type { Point, Rect } from "../../../shell/geometry";
import type { Context2D } from "../../../shell/window/surface";
import type { GameArtAsset, GameSheet } from "../../kit/art/game-art";
import type { CompanionRole } from "../../kit/companion-role";
import type { CanvasCompanion } from "../../kit/window/canvas/canvas-companion";
import { drawSheetFrame, drawStanding, type GamePictures } from "../../kit/window/canvas/game-pictures";
import { drawMascotToken } from "../../kit/window/canvas/mascot-token";
import { ARCADE_CANVAS_WIDTH, type ArcadeState } from "../arcade-rules";

export interface FigurePose {
  /** The figure's height. The mascot is as wide as high, and so is drawn smaller. */
  height: number;
  /** How deep the figure stands in something that hides its legs. */
  sunk?: number;
  /** The height against the usual one; the width makes up for it. */
  squash?: number;
  /** In radians, about the feet. */
  lean?: number;
}

/** What the painter draws with in one frame. */
export interface ArcadeStudio {
  context: Context2D;
  pictures: GamePictures;
  /** The address of the companion's picture, which is drawn until the companion itself can act. */
  portrait: string | null;
  companion: CanvasCompanion | null;
  /** The time of the game, without its pauses. */
  nowMs: number;
  reducedMotion: boolean;
}

/** A figure is at most this wide, as a share of its height. */
const MAX_WIDTH = 1;

/**
 * A person in a photo is slender and has a small head. Somebody whose legs are out of sight anyway is shown down to the
 * hips, and so much larger.
 */
function poseOfPerson({ sunk = 0, ...pose }: FigurePose): FigurePose {
  const height = (sunk > 0 ? 2.1 : 1.5) * pose.height;
  return { ...pose, height, sunk: sunk > 0 ? 0.52 * height : 0 };
}

/** Draws what the three games have in common, with or without their pictures. */
export class ArcadePainter {
  readonly context: Context2D;
  readonly reducedMotion: boolean;
  readonly #studio: ArcadeStudio;

  constructor(studio: ArcadeStudio) {
    this.#studio = studio;
    this.context = studio.context;
    this.reducedMotion = studio.reducedMotion;
  }

  /** The state for purely decorative movements. With reduced motion its clock stands still. */
  calmed<State extends ArcadeState>(state: State): State {
    return this.reducedMotion ? { ...state, ticks: 0 } : state;
  }

  /** Whether the companion is a person in a photo: too slender to be recognized at full length. */
  get hasPerson(): boolean {
    return this.#studio.companion?.isPerson ?? false;
  }

  /** Draws a picture as wide as the stage, with its upper edge at `top`. */
  backdrop({ src, width, height }: GameArtAsset, top = 0): void {
    const picture = this.#studio.pictures.get(src);
    if (picture) this.context.drawImage(picture, 0, top, ARCADE_CANVAS_WIDTH, (ARCADE_CANVAS_WIDTH * height) / width);
  }

  /** Draws a frame of a sheet. Without its picture it is a plain patch of the color, if it has one. */
  prop(sheet: GameSheet, index: number, box: Rect, color?: string): void {
    if (drawSheetFrame(this.context, this.#studio.pictures, sheet, index, box) || !color) return;
    paint(
      this.context,
      oval(box.x + box.width / 2, box.y + box.height / 2, box.width * 0.42, box.height * 0.42),
      color,
    );
  }

  /** Draws the companion or, for want of any picture, a mascot of the color. */
  companion(feet: Point, usual: FigurePose, role: CompanionRole, accent: string): void {
    const { companion, portrait, nowMs } = this.#studio;
    const isLow = companion?.isReady && !companion.isUpright;
    const pose = this.hasPerson ? poseOfPerson(usual) : usual;
    const { height } = pose;
    this.#pose(feet, isLow && !this.hasPerson ? { ...pose, sunk: Math.min(1, pose.sunk ?? 0) } : pose, () => {
      if (companion?.isReady) companion.draw(this.context, { width: height * MAX_WIDTH, height }, role, nowMs);
      else if (!this.#stand(portrait, height))
        drawMascotToken(this.context, 0, -height * 0.38, height * 0.76, { accent });
    });
  }

  doll(feet: Point, pose: FigurePose, { src }: GameArtAsset, accent: string): void {
    const { height } = pose;
    this.#pose(feet, pose, () => {
      if (!this.#stand(src, height)) drawMascotToken(this.context, 0, -height * 0.38, height * 0.76, { accent });
    });
  }

  #stand(src: string | null, height: number): boolean {
    const picture = src && this.#studio.pictures.get(src);
    if (picture) drawStanding(this.context, picture, 0, 0, height);
    return Boolean(picture);
  }

  #pose(feet: Point, { height, sunk = 0, squash = 1, lean = 0 }: FigurePose, draw: () => void): void {
    const { context } = this;
    context.save();
    context.translate(feet.x, feet.y);
    if (!this.reducedMotion) {
      context.rotate(lean);
      context.scale(2 - squash, squash);
    }
    if (sunk > 0) {
      context.beginPath();
      context.rect(-height, -2 * height, 2 * height, 2 * height);
      context.clip();
      context.translate(0, sunk);
    }
    draw();
    context.restore();
  }
}

export const squareAround = ({ x, y }: Point, side: number): Rect => ({
  x: x - side / 2,
  y: y - side / 2,
  width: side,
  height: side,
});
