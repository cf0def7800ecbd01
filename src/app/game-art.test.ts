/*
 * Compares the pictures that the games declare with the files in the public folder, in both
 * directions. Assets are collected from the art modules and files from the disk once, when the
 * module loads; both tests then work on these two lists.
 */
import { existsSync, readdirSync, statSync } from "node:fs";
import { join } from "node:path";
import { loadImage } from "@napi-rs/canvas";
import { expect, it } from "vitest";
import type { GameArtAsset } from "../games/kit/art/game-art";

const PUBLIC = join(import.meta.dirname, "../../public");
const BUDGET_BYTES = 35e6;

/**
 * Walks down through objects and arrays until it meets something with both src and width, and
 * doesn't look inside that. Plain values end a branch; the data must not contain cycles.
 */
function* assetsIn(value: unknown): Generator<GameArtAsset> {
  if (typeof value !== "object" || value === null) return;
  if ("src" in value && "width" in value) yield value as GameArtAsset;
  else for (const member of Object.values(value)) yield* assetsIn(member);
}

const assets = [...assetsIn(import.meta.glob("../games/**/*-art.ts", { eager: true }))];
/**
 * The recursive listing also returns folders, which have to go before sizes are added up.
 */
const files = readdirSync(join(PUBLIC, "assets/games"), { recursive: true, encoding: "utf8" })
  .map((file) => join(PUBLIC, "assets/games", file))
  .filter((file) => statSync(file).isFile());

it("has every picture that a game asks for, in the size that it expects", async () => {
  const faults: string[] = [];
  for (const { src, width, height } of assets) {
    // A missing file becomes null, so its width can't match and it's reported like a picture of
    // the wrong size.
    const image = existsSync(join(PUBLIC, src)) ? await loadImage(join(PUBLIC, src)) : null;
    if (image?.width !== width || image.height !== height) faults.push(src);
  }
  expect(faults).toEqual([]);
});

it("packages no picture that no game asks for, and stays within the budget", () => {
  const wanted = new Set(assets.map(({ src }) => join(PUBLIC, src)));
  expect(files.filter((file) => !wanted.has(file))).toEqual([]);
  expect(files.reduce((sum, file) => sum + statSync(file).size, 0)).toBeLessThan(BUDGET_BYTES);
});
