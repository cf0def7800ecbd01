import type { RandomMatch } from "../kit/random-match.fixture";
import { advanceRelay, beginRelay, handleJigsawPrimary, type JigsawRelay, putBack, steer } from "./relay";
import { newJigsawRound } from "./rules";

export const jigsawMatch: RandomMatch<JigsawRelay> = {
  create: (seed) => beginRelay(newJigsawRound(12, seed)),
  step(relay, random) {
    const direction = () => Math.floor(random() * 3) - 1;
    const act =
      random() < 0.5 ? handleJigsawPrimary : random() < 0.1 ? putBack : () => steer(relay, direction(), direction());
    return advanceRelay(act(relay), 100, { periodMs: 800, sessionSeed: 5 });
  },
  isOver: ({ state }) => state.phase === "complete",
  maxSteps: 20_000,
};
