// Small pictures of the actions, for tiles that ask for them. `art/dolls/action-pictures.jobs.ts` draws them.
import type { RigSpecies } from "../../rig/species";
import { FASHION_GIRL_TEMPLATE_ID } from "../templates/template-ids";
import chick from "./pictures/chick.generated.json";
import detective from "./pictures/detective.generated.json";
import fashion from "./pictures/fashion.generated.json";
import kitten from "./pictures/kitten.generated.json";

export const ACTION_PICTURE_COLUMNS = 12;

/** The states in the order in which each actor's sheet shows them, row by row. */
const SHEETS = { chick, detective, fashion, kitten } satisfies Record<string, string[]>;

export type ActionActor = keyof typeof SHEETS;

/** Who plays for a character in the pictures: whoever has its body. Null for bodies that nobody there has. */
export function actionActorFor(species: RigSpecies, templateId?: string): ActionActor | null {
  if (species === "human") return templateId === FASHION_GIRL_TEMPLATE_ID ? "fashion" : "detective";
  if (species === "bird") return "chick";
  return species === "quadruped" || species === "rabbit" ? "kitten" : null;
}

export interface ActionPicture {
  sheet: string;
  column: number;
  row: number;
  rows: number;
}

/** The pictures of actions that are shown side by side. Unless each has one, none gets any: they would not go together. */
export function actionPictures(
  actor: ActionActor | null,
  states: readonly string[],
): (state: string) => ActionPicture | undefined {
  const order = actor ? SHEETS[actor] : [];
  if (!states.every((state) => order.includes(state))) return () => undefined;
  return (state) => {
    const place = order.indexOf(state);
    return {
      sheet: `./assets/actions/${actor}.webp`,
      column: place % ACTION_PICTURE_COLUMNS,
      row: Math.floor(place / ACTION_PICTURE_COLUMNS),
      rows: Math.ceil(order.length / ACTION_PICTURE_COLUMNS),
    };
  };
}
