import { oval, paint } from "../../../felt/window/needlework";
import type { Point, Rect } from "../../../shell/geometry";
import type { Context2D } from "../../../shell/window/surface";
import type { GameArtAsset, GameSheet } from "../../kit/art/game-art";
import { drawSheetFrame, drawStanding, type GamePictures } from "../../kit/window/canvas/game-pictures";
import { drawMascotToken } from "../../kit/window/canvas/mascot-token";
import { ARCADE_CANVAS_WIDTH } from "../arcade-rules";

export interface FigurePose {
  /** Of the companion's picture; the mascot, which is as wide as high, is drawn smaller. */
  height: number;
  /** The height against the usual one; the width makes up for it. */
  squash?: number;
  /** In radians, about the feet. */
  lean?: number;
  mirrored?: boolean;
  /** Stands there in place of the companion. */
  doll?: GameArtAsset;
  /** The mascot's color. */
  accent: string;
}

/** Draws what the three games have in common, with or without their pictures. */
export class ArcadePainter {
  constructor(
    readonly context: Context2D,
    private readonly pictures: GamePictures,
    private readonly companion: string | null,
    readonly reducedMotion: boolean,
  ) {}

  /** As wide as the stage, with its upper edge at `top`. */
  backdrop({ src, width, height }: GameArtAsset, top = 0): void {
    const picture = this.pictures.get(src);
    if (picture) this.context.drawImage(picture, 0, top, ARCADE_CANVAS_WIDTH, (ARCADE_CANVAS_WIDTH * height) / width);
  }

  /** A frame of a sheet. Without its picture it is a plain patch of the color, if it has one. */
  prop(sheet: GameSheet, index: number, box: Rect, colour?: string): void {
    if (drawSheetFrame(this.context, this.pictures, sheet, index, box) || !colour) return;
    paint(
      this.context,
      oval(box.x + box.width / 2, box.y + box.height / 2, box.width * 0.42, box.height * 0.42),
      colour,
    );
  }

  figure(feet: Point, { height, squash = 1, lean = 0, mirrored = false, doll, accent }: FigurePose): void {
    const { context } = this;
    const src = doll?.src ?? this.companion;
    const picture = src && this.pictures.get(src);
    context.save();
    context.translate(feet.x, feet.y);
    if (!this.reducedMotion) {
      context.rotate(lean);
      context.scale(2 - squash, squash);
    }
    if (mirrored) context.scale(-1, 1);
    if (picture) drawStanding(context, picture, 0, 0, height);
    else drawMascotToken(context, 0, -height * 0.38, height * 0.76, { accent });
    context.restore();
  }
}

export const squareAround = ({ x, y }: Point, side: number): Rect => ({
  x: x - side / 2,
  y: y - side / 2,
  width: side,
  height: side,
});
