// biome-ignore lint/suspicious/noControlCharactersInRegex: finding them is the point
const CONTROL_CHARACTERS = /[\u0000-\u001f\u007f]/g;

export const replaceControlCharacters = (text: string, by: string) => text.replace(CONTROL_CHARACTERS, by);

export const hasControlCharacters = (text: string) => text.search(CONTROL_CHARACTERS) >= 0;

/** Trims a text and turns every run of white space into one space. */
export const collapseWhiteSpace = (text: string) => text.replace(/\s+/g, " ").trim();

/** A text fit for one line: no control characters, single spaces, trimmed. */
export const singleLine = (text: string) => collapseWhiteSpace(replaceControlCharacters(text, " "));

/** The same for a text whose lines stay, with at most one of them blank between two others. */
export const plainLines = (text: string) =>
  text
    .trim()
    .split(/\r\n?|\n/)
    .map(singleLine)
    .join("\n")
    .replace(/\n{3,}/g, "\n\n");
