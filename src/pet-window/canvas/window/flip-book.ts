import { type Context2D, createSurface, resizeSurface } from "../../../shell/window/surface";
import type { DrawnFigure } from "../../figure/window/figure-frame";
import type { PetCharacter } from "./character-loader";

/** All pages together, which then take 40 MB: a breath and a stroll to both sides, or a breath on a dense display. */
const MOST_PIXELS = 10_000_000;
/** With room for fewer, each page would be gone before it came back. */
const FEWEST_PAGES = 20;

interface Page {
  shows: readonly unknown[];
  surface: OffscreenCanvasRenderingContext2D;
  figure: DrawnFigure;
}

/** Keeps the pictures of a resting figure, since they come back with every breath and take long to draw. */
export class FlipBook {
  /** From the least to the most recently shown. */
  #pages: Page[] = [];
  #character: PetCharacter | null = null;
  /** How many pages of the present size there may be. */
  #room = 0;

  /**
   * Draws the page that shows these values. One that is missing is painted first, on a clear surface with the context's
   * transform.
   */
  draw(
    context: Context2D,
    character: PetCharacter,
    shows: readonly unknown[],
    paint: (surface: Context2D) => DrawnFigure,
  ): DrawnFigure {
    const { width, height } = context.canvas;
    const room = Math.floor(MOST_PIXELS / (width * height));
    if (room < FEWEST_PAGES) return paint(context);
    // The pages of a former character or size never come back, and would keep its pictures in memory.
    if (character !== this.#character || room !== this.#room) this.#pages = [];
    this.#character = character;
    this.#room = room;
    const isWanted = (page: Page) => page.shows.every((value, index) => value === shows[index]);
    const page = this.#pages.find(isWanted) ?? this.#paint(context, shows, paint);
    this.#pages = [...this.#pages.filter((other) => other !== page), page];
    context.save();
    context.resetTransform();
    context.drawImage(page.surface.canvas, 0, 0);
    context.restore();
    return page.figure;
  }

  #paint(context: Context2D, shows: readonly unknown[], paint: (surface: Context2D) => DrawnFigure): Page {
    const oldest = this.#pages.length < this.#room ? undefined : this.#pages.shift();
    const surface = oldest?.surface ?? createSurface(1, 1);
    resizeSurface(surface, context.canvas);
    surface.reset();
    surface.setTransform(context.getTransform());
    surface.imageSmoothingQuality = context.imageSmoothingQuality;
    return { shows, surface, figure: paint(surface) };
  }
}
