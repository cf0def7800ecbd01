/** Runs one step of a longer work in a task of its own, so that the page can draw and answer in between. */
export const inTurn = <Result>(step: () => Result) => new Promise((resolve) => setTimeout(resolve)).then(step);
