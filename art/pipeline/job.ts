import type { Canvas } from "@napi-rs/canvas";

/**
 * One short-lived process's worth of drawing. Every file `art/<family>/**.jobs.ts` exports `jobs: ArtJob[]`.
 * Its jobs are redrawn when that file, or any file under `art/` or `src/felt/` that it imports directly or not,
 * has changed.
 */
export interface ArtJob {
  /** Begins with the family's folder: "animals/pony". */
  name: string;
  /** Every file that `draw` writes, from the project's root: "public/templates/…/body.png". */
  outputs: readonly string[];
  /** Files or folders outside `art/` whose change should redraw the job too. Their imports are not followed. */
  inputs?: readonly string[];
  /** Marks a job of a few seconds, which the tests redraw and compare with the packaged pictures. */
  sample?: boolean;
  draw(write: ArtWriter): void | Promise<void>;
}

export interface PngOptions {
  /** Size of the palette, at most 256 (the default), or "all" for a lossless file about three times as large. */
  colors?: number | "all";
}

/** Each call encodes and writes at once, so the picture may be released straight after it. */
export interface ArtWriter {
  png(path: string, picture: Canvas, options?: PngOptions): void;
  /** @param quality 0..100 */
  webp(path: string, picture: Canvas, quality?: number): void;
  /** @param quality 0..100 */
  jpeg(path: string, picture: Canvas, quality?: number): void;
  /** One square picture for each size of the icon. */
  ico(path: string, pictures: readonly Canvas[]): void;
  /** Data that belongs to the pictures. Outside `public/`, the name ends in ".generated.json". */
  json(path: string, value: unknown): void;
}
