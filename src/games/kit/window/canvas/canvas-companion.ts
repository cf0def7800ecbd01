import { type RefObject, useEffect, useRef } from "react";
import { stageSizeAt } from "../../../../pet-window/canvas/render-surface";
import { STAGE_CENTER_X } from "../../../../pet-window/canvas/stage";
import type { AnimationState } from "../../../../rig/clips/clip";
import type { Size } from "../../../../shell/geometry";
import { logFor } from "../../../../shell/log";
import type { Context2D } from "../../../../shell/window/surface";
import type { CompanionRole } from "../../companion-role";
import { LiveCompanion, NO_SPRITES } from "../live-companion";

const log = logFor("companion");

/** The companion itself on a game's own canvas, among everything else that is drawn there. */
export class CanvasCompanion {
  readonly #companion = new LiveCompanion("right");
  /** Pixels for a unit of the companion's stage. It never falls, or a hop would draw the face anew in every frame. */
  #sharpness = 0;

  /** `sprites` are the states among its roles for which a doll may have sprites. */
  constructor(sprites: readonly AnimationState[]) {
    this.#companion.load(sprites).catch((error) => log.warn("The companion plays as a picture", error));
  }

  release(): void {
    this.#companion.release();
  }

  get isReady(): boolean {
    return this.#companion.isReady;
  }

  get isPerson(): boolean {
    return this.#companion.isPerson;
  }

  get isUpright(): boolean {
    return this.#companion.isUpright;
  }

  /** Like `draw`, but shows only the upper half of a person in a photo, whose head would be too small. */
  drawPiece(context: Context2D, room: Size, role: CompanionRole, gameMs: number): void {
    const { width, height } = room;
    if (!this.isPerson) {
      this.draw(context, room, role, gameMs);
      return;
    }
    context.save();
    context.beginPath();
    context.rect(-width, -2 * height, 2 * width, 2 * height);
    context.clip();
    context.translate(0, height);
    this.draw(context, { width: 2 * width, height: 2 * height }, role, gameMs);
    context.restore();
  }

  /** Draws the companion with its feet at the origin, as large as the room allows. Only call it once it `isReady`. */
  draw(context: Context2D, room: Size, role: CompanionRole, gameMs: number): void {
    const { outline } = this.#companion;
    const scale = Math.min(room.width / outline.width, room.height / outline.height);
    if (!this.#companion.picture || this.#companion.isRepaintDue(gameMs)) {
      const { a, b } = context.getTransform();
      this.#sharpness = Math.max(this.#sharpness, Math.ceil(4 * scale * Math.hypot(a, b)) / 4);
      this.#companion.paint(stageSizeAt(this.#sharpness), role, gameMs);
    }
    const { picture } = this.#companion;
    if (!picture) return;
    const { width, height } = stageSizeAt(scale);
    const soles = outline.y + outline.height;
    context.drawImage(picture, -STAGE_CENTER_X * scale, -soles * scale, width, height);
  }
}

/** The companion for a canvas, from when the screen is there until it closes. `sprites` must stay the same list. */
export function useCanvasCompanion(sprites = NO_SPRITES): RefObject<CanvasCompanion | null> {
  const companion = useRef<CanvasCompanion>(null);
  useEffect(() => {
    const arriving = new CanvasCompanion(sprites);
    companion.current = arriving;
    return () => arriving.release();
  }, [sprites]);
  return companion;
}
