import type { FiberName } from "./fiber-tiles";

/** What full shadow multiplies red, green and blue with, each 0..1. */
export type Tint = readonly [red: number, green: number, blue: number];

export interface Material {
  fiber: FiberName;
  /** Size of the fibers; 1 if left out. */
  fiberSize?: number;
  /** How much the fibers show in the brightness, about 0..0.1. */
  grain: number;
  /** How much the fibers show in the height, about 0..1. */
  relief: number;
  /** Length of the hairs on the outline in design units; 0 for a clean edge. */
  fuzz: number;
  /** Number of those hairs along the outline, about 1. */
  fuzzDensity: number;
  /** The pale velvet rim, 0..1. */
  sheen: number;
  /** The hard highlight of metal and rubber, 0..1. */
  shine?: number;
  /** Strength of the light on it; 1 if left out. */
  gain?: number;
  shadeTint?: Tint;
  /** Takes the place of `shadeTint` where the cloth is nearly white. */
  paleTint?: Tint;
}

const fibrous = (fiber: FiberName, grain: number, relief: number) => ({ fiber, grain, relief, fuzzDensity: 1 });

export const MATERIALS = {
  felt: { ...fibrous("felt", 0.036, 0.15), fuzz: 1.7, fuzzDensity: 1.1, sheen: 0.34 },
  fleece: { ...fibrous("minky", 0.05, 0.42), fuzz: 2.8, fuzzDensity: 0.9, sheen: 0.42 },
  hair: { ...fibrous("comb", 0.055, 0.45), fuzz: 1.2, fuzzDensity: 0.7, sheen: 0.38 },
  skin: {
    ...fibrous("felt", 0.014, 0.04),
    fiberSize: 0.8,
    fuzz: 1.2,
    fuzzDensity: 0.8,
    sheen: 0.24,
    shadeTint: [0.9, 0.63, 0.57],
  },
  sherpa: { ...fibrous("boucle", 0.035, 1), fuzz: 2.4, fuzzDensity: 1.2, sheen: 0.3 },
  thread: { ...fibrous("satin", 0.1, 0.8), fuzz: 0, sheen: 0.15 },
  leather: { ...fibrous("felt", 0.022, 0.1), fiberSize: 0.8, fuzz: 0.5, sheen: 0.26 },
  brass: { ...fibrous("felt", 0.01, 0.03), fuzz: 0, sheen: 0.1, shine: 0.9, shadeTint: [0.62, 0.4, 0.3] },
  rubber: { ...fibrous("felt", 0.006, 0.012), fuzz: 0, sheen: 0.16, shine: 0.38, shadeTint: [0.74, 0.46, 0.54] },
} satisfies Record<string, Material>;

export type MaterialName = keyof typeof MATERIALS;

/** One tint for all would turn cream and yellow grey in the shade. */
export const TINTS = {
  warm: [0.7, 0.46, 0.42],
  yellow: [0.88, 0.6, 0.4],
  cream: [0.86, 0.69, 0.68],
  cool: [0.5, 0.48, 0.66],
} satisfies Record<string, Tint>;

/** A contact shadow, to spread into a piece's style. */
export const shadowed = (alpha = 0.4, blur = 6, dy = 3, dx = 0) => ({ shadow: { alpha, blur, dy, dx } });
