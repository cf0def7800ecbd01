/** From back to front. */
export const DEPTHS = { water: 1, splashes: 2, rings: 3, figures: 4, line: 5, rod: 6, tackle: 7 };
