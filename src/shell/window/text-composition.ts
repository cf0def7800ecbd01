/** What an input method reports while it takes the keys. */
const COMPOSING_KEY_CODE = 229;

/** Whether a key belongs to an input method, as when Enter confirms a Chinese or Japanese word. */
export const isComposingText = (event: KeyboardEvent) => event.isComposing || event.keyCode === COMPOSING_KEY_CODE;
