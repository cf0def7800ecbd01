/**
 * Ends a test's loop that waits in vain, and says what it waited for. The loop calls the result once a turn:
 * `for (const turn = countTurns(600, "the end of the match"); !isOver(); turn()) step();`
 *
 * The pages of a desktop have it as `window.countTurns`.
 */
export function countTurns(most: number, awaited: string): () => void {
  let turns = 0;
  return () => {
    if (++turns > most) throw new Error(`Waited in vain for ${awaited}, for ${most} turns`);
  };
}

declare global {
  interface Window {
    countTurns: typeof countTurns;
  }
}
