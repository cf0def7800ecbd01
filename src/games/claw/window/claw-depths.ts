/** From back to front. */
export const DEPTHS = { marks: 1, freeClaw: 16, chute: 20, effects: 30 };

/** Toys that sit further forward cover those behind them. */
export const depthOfRow = (y: number) => 3 + y / 100;
