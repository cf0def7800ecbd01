/** From back to front. */
export const DEPTHS = { water: 1, splashes: 2, rings: 3, line: 4, figures: 5, rod: 6, tackle: 7 };
