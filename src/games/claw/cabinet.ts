import { drawRandom } from "../kit/seeded-random";
import { roundTo3 } from "./claw-rounding";
import { CLAW_TOY_FAMILIES, clawToyOf } from "./toys";

export interface ClawToy {
  id: string;
  definitionId: string;
  x: number;
  y: number;
  /** Radians. */
  rotation: number;
  scale: number;
  state: "available" | "held" | "delivered";
  slipCount: number;
  /** How long it still wobbles after a slip; only the drawing reads it. */
  wobbleMs: number;
}

/** Three rows of four, the front row last. */
const CLAW_SLOTS = [
  [220, 385],
  [355, 386],
  [490, 384],
  [620, 387],
  [220, 454],
  [355, 452],
  [490, 456],
  [620, 451],
  [220, 520],
  [355, 518],
  [490, 522],
  [620, 519],
] as const;

const STARLIGHT_CHANCE = 0.27;

const namesInSlot = (slot: number, definitionId: string) => ({ id: `toy-${slot + 1}-${definitionId}`, definitionId });

/** Places one toy of each family, at least one of them epic. Replays depend on the order of the draws. */
export function layoutCabinet(seed: number): { toys: ClawToy[]; rngState: number } {
  const generator = { rngState: seed };
  const draw = () => drawRandom(generator);

  const families = [...CLAW_TOY_FAMILIES];
  for (let last = families.length - 1; last > 0; last--) {
    const other = Math.floor(draw() * (last + 1));
    [families[last], families[other]] = [families[other]!, families[last]!];
  }

  const toys = CLAW_SLOTS.map(
    ([x, y], slot): ClawToy => ({
      ...namesInSlot(slot, `${families[slot]}-${draw() < STARLIGHT_CHANCE ? "starlight" : "standard"}`),
      x: roundTo3(x + (draw() - 0.5) * 42),
      y: roundTo3(y + (draw() - 0.5) * 16),
      rotation: roundTo3((draw() - 0.5) * 0.28),
      scale: roundTo3(0.93 + draw() * 0.13),
      state: "available",
      slipCount: 0,
      wobbleMs: 0,
    }),
  );

  const definitions = toys.map((toy) => clawToyOf(toy.definitionId));
  if (!definitions.some(({ rarity }) => rarity === "epic")) {
    const slot = definitions.findIndex(({ rarity, variant }) => rarity === "rare" && variant === "standard");
    Object.assign(toys[slot]!, namesInSlot(slot, `${families[slot]}-starlight`));
  }
  return { toys, rngState: generator.rngState };
}
