/*
 * Puts together the two sprite packs, each from a sitter, the bearing that the moves start from, a
 * header and a list of actions. Both share the everyday actions and add the arena set of their own
 * fighter.
 */
import { FASHION_GIRL, RED_DETECTIVE } from "../cast";
import type { PackPlan } from "../exports/sprite-plan";
import { arm, foot } from "../figure/pose";
import { EVERYDAY_ACTIONS, LOCOMOTION_DIRECTIONS, PASTIMES } from "./actions";
import { playerActions, rivalActions } from "./arena-actions";

export const RED_PACK: PackPlan = {
  sitter: RED_DETECTIVE,
  bearing: { rest: RED_DETECTIVE.rest, standing: RED_DETECTIVE.rest, stride: 1 },
  header: {
    characterName: "侦探伙伴",
    productionLine: { id: "crimson-frame-v1", name: "侦探伙伴", version: 1 },
    locomotionDirections: LOCOMOTION_DIRECTIONS,
  },
  actions: [...EVERYDAY_ACTIONS, ...playerActions(RED_DETECTIVE)],
};

/**
 * Her standing pose overrides parts of her rest pose, so the spread has to come first. The arena
 * actions build their stance from `rest` and don't show the hip pose.
 */
export const PURPLE_PACK: PackPlan = {
  sitter: FASHION_GIRL,
  bearing: {
    rest: FASHION_GIRL.rest,
    // A hand on her hip and her weight on one leg: that hip is pushed out, and the shoulders lean the other way.
    standing: {
      ...FASHION_GIRL.rest,
      hips: [-3, 0.6],
      pelvisRoll: 5,
      lean: 2.5,
      headRoll: -5,
      arms: [arm(22, 20, 0, 6), arm(48, -44)],
      feet: [foot({ out: 1 }), foot({ out: 8, lift: 0.8, roll: -9 })],
      hemSwing: 3,
    },
    stride: 0.64,
  },
  header: { characterName: "Q 版紫发潮流少女", locomotionDirections: LOCOMOTION_DIRECTIONS },
  actions: [...EVERYDAY_ACTIONS, PASTIMES, ...rivalActions(FASHION_GIRL)],
};
