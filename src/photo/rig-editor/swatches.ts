/** Felts that can be told apart on the mat and on any photo. */
const LAYER_SWATCH_COLORS = ["#3f8fd9", "#f0863c", "#9a62d0", "#36b383", "#edbb3c", "#e8588a"];

/** The color of the layer or part at that place of its list. */
export const swatchAt = (index: number) => LAYER_SWATCH_COLORS[Math.max(0, index) % LAYER_SWATCH_COLORS.length]!;
