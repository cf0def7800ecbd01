import type { DesktopLocale } from "../shell/locale";
import { isRecord } from "../shell/records";
import { bindRow, type LocaleRow, rowOf } from "../shell/texts";
import type { FaceMood } from "./faces/face-mood";

/** All that is said about an action. Its key is the state that plays it. */
export interface Action {
  /** What menus and pickers call it. No menu offers an action without a name. */
  names?: LocaleRow;
  /** What the companion says meanwhile. */
  phrase?: LocaleRow;
  /** What the character creator calls it instead. */
  creatorNames?: LocaleRow;
  rabbitNames?: LocaleRow;
  birdNames?: LocaleRow;
  /** In simplified Chinese, like the search words. */
  description?: string;
  /** Search words, separated by blanks. */
  keywords?: string;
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
  /** The id by which a friend asks for it. */
  command: string;
}

/** An action as it is written down: in each language its name, or null, and what the companion says meanwhile. */
export type Written<Kind extends Action> = Omit<Kind, "names" | "phrase"> & {
  words: Readonly<Record<DesktopLocale, readonly [name: string | null, phrase?: string]>>;
};

export type WrittenGroup<State extends string, Kind extends Action> = Readonly<Record<State, Written<Kind>>>;

const isRow = (value: unknown): value is LocaleRow => isRecord(value) && "en" in value;

function read<Kind extends Action>({ words, ...fields }: Written<Kind>): Kind {
  const rowAt = (index: 0 | 1) => (words.en[index] ? rowOf((locale) => words[locale][index] ?? "") : undefined);
  const action: Record<string, unknown> = { names: rowAt(0), phrase: rowAt(1), ...fields };
  for (const [key, value] of Object.entries(action)) if (isRow(value)) action[key] = bindRow(value);
  return action as Kind;
}

/** `shared` is said of every action of the group. */
export function readGroup<State extends string, Kind extends Action>(
  group: WrittenGroup<State, Kind>,
  shared: Partial<Action> = {},
): Readonly<Record<State, Kind>> {
  const actions = Object.entries<Written<Kind>>(group).map(([state, action]) => [
    state,
    { ...shared, ...read(action) },
  ]);
  return Object.fromEntries(actions);
}

/** The engine shows a state that begins with "expr" on the face, whatever the body does. */
export const expressions = <State extends `expr${string}`>(group: WrittenGroup<State, Expression>) => readGroup(group);

export const conditions = <State extends string>(group: WrittenGroup<State, Condition>) => readGroup(group);

/** The type keeps the commands, which friends' desktops know. */
export const interactions = <const Group extends WrittenGroup<string, Interaction>>(group: Group) =>
  readGroup(group) as { readonly [State in keyof Group]: Interaction & { command: Group[State]["command"] } };
