import { mirrorKeyframe } from "../../../rig/clips/authoring";
import type { AnimationState, SkeletalKeyframe } from "../../../rig/clips/clip";
import { SkeletalSampler } from "../../../rig/clips/skeletal-sampler";
import { FormedBody } from "../../../rig/equipment/drill/form";
import { guardKeyframes } from "../../../rig/equipment/drill/guards";
import type { EquipmentDrawOptions } from "../../../rig/equipment/effect-quality";
import {
  type ParsedShieldState,
  type ParsedWeaponState,
  parseShieldState,
  parseWeaponState,
} from "../../../rig/equipment/state-keys";
import { isThrown } from "../../../rig/equipment/weapon-path";
import { drawShield, drawShieldImpactRing, parryTilt } from "../../../rig/equipment/window/draw-shield";
import { drawWeapon } from "../../../rig/equipment/window/draw-weapon";
import { drawWeaponEffects } from "../../../rig/equipment/window/weapon-effects";
import { type AffineMatrix, multiplyAffine } from "../../../rig/skeleton/affine";
import type { ImageLayout } from "../../../rig/skeleton/image-layout";
import type { BoneTransforms } from "../../../rig/skeleton/skeleton";
import { lerp, smoothstep } from "../../../shell/numbers";
import { stageAttack, stagedKeyframe } from "../attack-staging";
import { gripInPalm } from "../grips";
import type { BodyArt } from "./body-art";
import { fadeAtEdges } from "./fade-at-edges";
import type { FigureFrame } from "./figure-frame";
import type { SkinnedBody } from "./skinned-body";

interface Holding {
  skinned: SkinnedBody;
  skin: BoneTransforms;
  layout: ImageLayout;
  /** How far the clip has got, 0..1. */
  progress: number;
  opacity: number;
}

/** The weapon or shield of one state in the hand of one body. */
export interface HeldItem {
  /** The keyframe to pose the figure with, given the one that the engine plays. */
  act(keyframe: SkeletalKeyframe): SkeletalKeyframe;
  /** Call it last, so that neither a scarf nor a face shows through the item. */
  draw(frame: FigureFrame, holding: Holding): void;
}

/** The size at which an item appears in the hand, and at which it is gone. */
const FIRST_SIZE = 0.6;
const APPEARING = 0.14;

/** 0..1: an item is there only for its action, so it grows into the hand and is gone by the progress `goneAt`. */
const presenceAt = (progress: number, goneAt: number) =>
  smoothstep(0, APPEARING, progress) * (1 - smoothstep(goneAt - APPEARING, goneAt, progress));

function sized(grip: AffineMatrix, presence: number, fullSize = 1): AffineMatrix {
  const size = lerp(FIRST_SIZE, 1, presence) * fullSize;
  return multiplyAffine(grip, [size, 0, 0, size, 0, 0]);
}

function drawOptions({ reducedMotion }: FigureFrame, holding: Holding, presence: number): EquipmentDrawOptions {
  return {
    progress: holding.progress,
    opacity: holding.opacity * Math.min(1, 2 * presence),
    quality: reducedMotion ? "balanced" : "ultra",
    motion: reducedMotion ? "reduced" : "full",
  };
}

function heldWeapon(
  attack: ParsedWeaponState,
  { puppet, isPhoto }: BodyArt,
  rest: ImageLayout,
  isActor: boolean,
): HeldItem {
  const { weapon, direction } = attack;
  const fitted = stageAttack(attack, puppet.skeleton, rest, !isPhoto);
  // An actor has more room than the pet's window gives, so it needn't step back.
  const staging = isActor ? { ...fitted, retreat: { x: 0, y: 0 } } : fitted;
  const { hand, scale, flightShare } = staging;
  const fist = new Set([`forearm${hand}`, `hand${hand}`]);
  // A thrown weapon disappears early, so that it isn't seen to follow the hand back.
  const goneAt = isThrown(weapon) ? 0.8 : 0.95;
  return {
    act: (keyframe) => stagedKeyframe(staging, keyframe),
    draw(frame, holding) {
      const grip = gripInPalm(hand, puppet.skeleton, holding.skin, holding.layout);
      if (!grip) return;
      const presence = presenceAt(holding.progress, goneAt);
      const held = sized(grip, isThrown(weapon) && holding.progress > 0.5 ? 1 : presence, scale);
      const turn = staging.turnAt(holding.progress);
      const options = { ...drawOptions(frame, holding, presence), direction, turn, flightShare };
      drawWeapon(frame.context, weapon, held, options);
      // The hand is drawn once more, closed round the grip.
      holding.skinned.addLimbs("front", fist);
      holding.skinned.draw();
      drawWeaponEffects(frame.context, weapon, held, options);
      fadeAtEdges(frame.context);
    },
  };
}

function heldShield(
  { shield, action }: ParsedShieldState,
  { puppet, isPhoto }: BodyArt,
  rest: ImageLayout,
  isActor: boolean,
): HeldItem {
  const keyframes = isPhoto ? [] : guardKeyframes(new FormedBody(puppet.skeleton, rest), action);
  // A doll's arm is too short to guard her other side, so she turns to the side of the shield.
  const standIn = isPhoto ? null : new SkeletalSampler(isActor ? keyframes : keyframes.map(mirrorKeyframe));
  return {
    act: (keyframe) => standIn?.sample(keyframe.time) ?? keyframe,
    draw(frame, holding) {
      const grip = gripInPalm("L", puppet.skeleton, holding.skin, holding.layout);
      if (!grip) return;
      const presence = presenceAt(holding.progress, 1);
      const held = sized(grip, presence);
      const options = {
        ...drawOptions(frame, holding, presence),
        action,
        facing: standIn || grip[0] < 0 ? -1 : 1,
        tilt: standIn && action === "parry" ? parryTilt(holding.progress) : 0,
      } as const;
      drawShield(frame.context, shield, held, options);
      drawShieldImpactRing(frame.context, shield, held, options);
      fadeAtEdges(frame.context);
    },
  };
}

/** Remembers the item of the state that plays, because staging an attack is too slow for every frame. */
export class HeldItems {
  #last: { state: AnimationState; body: BodyArt; item: HeldItem | null } | undefined;

  /** Null for a state that holds nothing. */
  itemFor({ state, character: { body }, cutOut }: FigureFrame, rest: ImageLayout): HeldItem | null {
    if (this.#last?.state !== state || this.#last.body !== body) {
      const attack = parseWeaponState(state);
      const defense = parseShieldState(state);
      const isActor = cutOut === "actor";
      this.#last = {
        state,
        body,
        item: attack ? heldWeapon(attack, body, rest, isActor) : defense && heldShield(defense, body, rest, isActor),
      };
    }
    return this.#last.item;
  }
}
