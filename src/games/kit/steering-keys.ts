const LETTERS_OF_ARROWS: Readonly<Record<string, string>> = {
  ArrowLeft: "KeyA",
  ArrowRight: "KeyD",
  ArrowUp: "KeyW",
  ArrowDown: "KeyS",
};

/**
 * Whoever is alone at the keyboard may steer with the arrows as well. Returns the letter key that an arrow stands for,
 * and any other code as it is.
 */
export const steeringCode = (code: string): string => LETTERS_OF_ARROWS[code] ?? code;

export const isSteeringKey = (code: string) => Object.values(LETTERS_OF_ARROWS).includes(steeringCode(code));
