/** One without a name shows its percentage. */
export const CONTROL_PANEL_SIZE_PRESETS: readonly {
  scale: number;
  name?: "small" | "standard" | "large" | "extraLarge";
}[] = [
  { scale: 0.45 },
  { scale: 0.5 },
  { scale: 0.55 },
  { scale: 0.8, name: "small" },
  { scale: 1, name: "standard" },
  { scale: 1.3, name: "large" },
  { scale: 1.6, name: "extraLarge" },
];

/** Compares whole hundredths: as fractions, 0.83 − 0.8 falls just short of 0.03. */
export const isPresetSelected = (preset: number, scale: number) =>
  Math.abs(Math.round(scale * 100) - Math.round(preset * 100)) < 3;
