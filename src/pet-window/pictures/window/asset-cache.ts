import { packagedUrl } from "../../../character/templates/window/template-urls";
import { setMostRecent } from "../../../shell/recent-entries";
import { loadPicture } from "../../../shell/window/load-image";
import { type Picture, releasePicture } from "../../../shell/window/surface";

/** "idle" is a picture that was never asked for, or that has been released. */
export type PictureStatus = "idle" | "loading" | "ready" | "failed";

export interface CacheRules {
  /** How many decoded pictures are held; the least recently used one makes room. */
  capacity: number;
  /** A picture that nobody has asked for during this long is released. Never when absent. */
  releaseAfterMs?: number;
  /** A missing picture is looked for again after this long. Never when absent. */
  retryAfterMs?: number;
}

/** Caches packaged pictures for code that draws every frame, and so can't wait for them to load. */
export class AssetCache {
  /** From the least to the most recently used. */
  readonly #loaded = new Map<string, { picture: Picture; usedAt: number }>();
  readonly #loading = new Map<string, Promise<Picture | null>>();
  readonly #failedAt = new Map<string, number>();
  #isSweepDue = false;

  constructor(
    private readonly rules: CacheRules,
    private readonly decode: (path: string) => Promise<Picture> = (path) => loadPicture(packagedUrl(path)),
  ) {}

  /** A picture stays "failed" while it is tried again, so that what stands in for it doesn't blink. */
  status(path: string): PictureStatus {
    if (this.#loaded.has(path)) return "ready";
    if (this.#failedAt.has(path)) return "failed";
    return this.#loading.has(path) ? "loading" : "idle";
  }

  /** The picture when it is decoded; otherwise this starts its load. */
  get(path: string): Picture | null {
    const entry = this.#loaded.get(path);
    if (entry) return this.#keep(path, entry.picture);
    if (!this.#loading.has(path) && this.#mayTry(path)) this.#loading.set(path, this.#fetch(path));
    return null;
  }

  /** Null when the picture can't be loaded. */
  async load(path: string): Promise<Picture | null> {
    return this.get(path) ?? this.#loading.get(path) ?? null;
  }

  #mayTry(path: string): boolean {
    const failedAt = this.#failedAt.get(path);
    return failedAt === undefined || performance.now() - failedAt >= (this.rules.retryAfterMs ?? Infinity);
  }

  async #fetch(path: string): Promise<Picture | null> {
    const picture = await this.decode(path).catch(() => null);
    this.#loading.delete(path);
    if (!picture) {
      this.#failedAt.set(path, performance.now());
      return null;
    }
    this.#failedAt.delete(path);
    return this.#keep(path, picture);
  }

  #keep(path: string, picture: Picture): Picture {
    const evicted = setMostRecent(this.#loaded, path, { picture, usedAt: performance.now() }, this.rules.capacity);
    for (const entry of evicted) releasePicture(entry.picture);
    this.#scheduleSweep();
    return picture;
  }

  #release(path: string): void {
    const entry = this.#loaded.get(path);
    this.#loaded.delete(path);
    if (entry) releasePicture(entry.picture);
  }

  #scheduleSweep(): void {
    const { releaseAfterMs } = this.rules;
    if (releaseAfterMs === undefined || this.#isSweepDue || this.#loaded.size === 0) return;
    this.#isSweepDue = true;
    setTimeout(() => {
      this.#isSweepDue = false;
      for (const [path, { usedAt }] of this.#loaded) {
        if (performance.now() - usedAt >= releaseAfterMs) this.#release(path);
      }
      this.#scheduleSweep();
    }, releaseAfterMs);
  }
}
