import { bindRow, type LocaleRow } from "../shell/texts";
import type { FaceMood } from "./faces/face-mood";

/** All that is said about an action. Its key is the state that plays it. */
export interface Action {
  /** What menus and pickers call it. No menu offers an action without a name. */
  names?: LocaleRow;
  /** What the character creator calls it instead. */
  creatorNames?: LocaleRow;
  /** What it is called when one of these does it. */
  speciesNames?: Readonly<Partial<Record<"rabbit" | "bird", LocaleRow>>>;
  /** In simplified Chinese, like the search words. */
  description?: string;
  /** Search words, separated by blanks. */
  keywords?: string;
  /** What the companion says meanwhile. */
  phrase?: LocaleRow;
  emoji?: string;
  /** The emoji in a list where neighbors would share one. */
  icon?: string;
  /** The look on the face for as long as it lasts. */
  mood?: FaceMood;
}

export interface Expression extends Action {
  mood: FaceMood;
}

export interface Condition extends Action {
  mood: FaceMood;
  /** Laid over the whole character. */
  tint: string;
  /** The color of wounds and drops. */
  accent: string;
}

export interface Interaction extends Action {
  names: LocaleRow;
  /** The id by which a friend asks for it. */
  command: string;
}

const boundRows = (rows: Readonly<Record<string, LocaleRow>>) =>
  Object.fromEntries(Object.entries(rows).map(([key, row]) => [key, bindRow(row)]));

/** The records with the marks in their texts bound, as `texts` does it for tables. */
export function withBoundTexts<Records extends Readonly<Record<string, Action>>>(records: Records): Records {
  const entries = Object.entries(records).map(([state, action]) => {
    const { names, creatorNames, phrase, speciesNames } = action;
    const rows = Object.entries({ names, creatorNames, phrase }).flatMap(([key, row]) =>
      row ? [[key, bindRow(row)]] : [],
    );
    return [
      state,
      { ...action, ...Object.fromEntries(rows), ...(speciesNames && { speciesNames: boundRows(speciesNames) }) },
    ];
  });
  return Object.fromEntries(entries);
}

/** Declares expressions. The engine shows a state that begins with "expr" on the face, whatever the body does. */
export const expressions = <State extends `expr${string}`>(records: Readonly<Record<State, Expression>>) =>
  withBoundTexts(records);

export const conditions = <State extends string>(records: Readonly<Record<State, Condition>>) =>
  withBoundTexts(records);

/** The type keeps the commands, which friends' desktops know. */
export const interactions = <const Records extends Readonly<Record<string, Interaction>>>(records: Records) =>
  withBoundTexts(records) as {
    readonly [State in keyof Records]: Interaction & { command: Records[State]["command"] };
  };
