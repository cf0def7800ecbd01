// With `__MATCH3_PLAYTEST__` set on the page before the game starts, a play test chooses the boards and the AI's moves.
import { z } from "zod";
import type { Match3PlayScene } from "./match3-play-scene";

const cellSchema = z.tuple([z.int(), z.int()]).transform(([x, y]) => ({ x, y }));
const swapSchema = z.object({ from: cellSchema, to: cellSchema });
const seedSchema = z.int().positive();

export const isMatch3Playtest = () => Boolean(Reflect.get(window, "__MATCH3_PLAYTEST__"));

/** Returns the function that takes the hooks off the page again. */
export function installPlaytestHooks(scene: Match3PlayScene): () => void {
  const hooks = {
    __refreshMatch3PlaytestLayout: () => void scene.scale.refresh(),
    __restartMatch3PlaytestSeed(given: unknown): boolean {
      const seed = seedSchema.safeParse(given);
      if (seed.success) scene.restartWithSeed(seed.data);
      return seed.success;
    },
    __setMatch3PlaytestAiMove(from: unknown, to: unknown): boolean {
      const swap = swapSchema.safeParse({ from, to });
      return swap.success && scene.setPlaytestAiMove(swap.data);
    },
  };
  Object.assign(window, hooks);
  return () => {
    for (const name of Object.keys(hooks)) Reflect.deleteProperty(window, name);
  };
}
