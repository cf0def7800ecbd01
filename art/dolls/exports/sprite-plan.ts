import type { SpriteActionGameplay, SpritePackManifest } from "../../../src/character/sprites/sprite-pack";
import type { Brush } from "../../felt/piece";
import type { Vec } from "../../felt/points";
import { type Drink, holding } from "../garments/drinks";
import type { Bearing, Move } from "../moves/move";
import type { Sitter } from "./sitter";

export interface ActionPlan {
  id: string;
  displayName: string;
  /** The animation states that it draws. */
  states: string[];
  durationMs: number;
  loop?: boolean;
  frameWeights?: number[];
  move: Move;
  /** The place on the trunk, in body units, that rests on a seat or a mattress. Without it the ground does. */
  restsOn?: Vec;
  /** By frame number: the limb whose blow lands in that frame. */
  blows?: Readonly<Record<number, `${"hand" | "foot"}${"L" | "R"}`>>;
  drink?: Drink;
  gameplay?: SpriteActionGameplay;
  /** A face that is part of the body picture, for those who draw nothing but that. */
  features?: Brush;
}

export interface PackPlan {
  sitter: Sitter;
  bearing: Bearing;
  header: Pick<SpritePackManifest, "characterName" | "productionLine" | "locomotionDirections">;
  actions: readonly ActionPlan[];
}

/** The pack's doll with whatever the action puts into its hand. */
export const actorOf = ({ sitter }: PackPlan, { drink }: ActionPlan): Sitter =>
  drink ? { ...sitter, costume: holding(sitter.costume, drink) } : sitter;
