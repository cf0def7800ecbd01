/*
 * Lists the picture jobs of the bark duel: a sheet of poses for each character, one sheet of
 * portraits and one of tokens. A frame's index looks up the pose, character or token, so the order
 * of the shared lists decides what each frame shows.
 */
import {
  BARK_DUEL_ART,
  BREED_ART,
  BREED_POSES,
  type BreedPose,
  DUEL_TOKENS,
} from "../../../src/games/bark-duel/bark-duel-art";
import { type BarkDuelCharacterId, DUEL_CHARACTER_IDS } from "../../../src/games/bark-duel/rules/characters";
import type { Diorama } from "../../world/kit/diorama";
import { sheetJob } from "../kit/picture-jobs";
import type { Breed } from "./breed";
import { CATS } from "./cats";
import { DOGS } from "./dogs";
import { poseOf } from "./poses";
import { TOKENS } from "./tokens";
import { GROUND, sewBreed } from "./toy";

/**
 * The record type makes the compiler demand a breed for each character id.
 */
const BREEDS: Record<BarkDuelCharacterId, Breed> = { ...DOGS, ...CATS };

/** The side of a frame in units. The toy sits at 95 % of its height. */
const FRAME = 600;

function sewFrame(stage: Diorama, id: BarkDuelCharacterId, pose: BreedPose): void {
  // With the ground at 492, the toy moves by 300 and 78, which puts its feet at 570.
  stage.put([FRAME / 2, FRAME * 0.95 - GROUND], () =>
    sewBreed(stage, BREEDS[id], poseOf(BREEDS[id], pose), pose === "skill"),
  );
  stage.grade([80, 60, 520, 580]);
}

const LOOK = { designWidth: FRAME, quality: 78 };

export const jobs = [
  ...DUEL_CHARACTER_IDS.map((id) =>
    sheetJob("bark-duel", BREED_ART[id], (stage, { index }) => sewFrame(stage, id, BREED_POSES[index]!), LOOK),
  ),
  sheetJob(
    "bark-duel",
    BARK_DUEL_ART.portraits,
    (stage, { index }) => sewFrame(stage, DUEL_CHARACTER_IDS[index]!, "idle"),
    LOOK,
  ),
  sheetJob("bark-duel", BARK_DUEL_ART.tokens, (stage, { index }) => TOKENS[DUEL_TOKENS[index]!](stage, [120, 120]), {
    designWidth: 240,
  }),
];
