/*
 * Lists the claw game's pictures and effects for the art pipeline: the cabinet, the chute, the
 * sheets of toys and mechanism parts, and two bursts. For the sheets, the frame index is the link
 * to the game: it picks a toy from the catalogue or a part from CLAW_FRAMES.
 */
import { CABINET_SIZE, CHUTE_BOX } from "../../../src/games/claw/cabinet-layout";
import { CLAW_FRAMES, CLAW_SPRITES } from "../../../src/games/claw/claw-art";
import { CLAW_TOY_CATALOGUE } from "../../../src/games/claw/toys";
import { translation } from "../../felt/matrix";
import type { ArtJob } from "../../pipeline/job";
import { effectJob } from "../kit/effect-painter";
import { burst, confetti } from "../kit/effects";
import { sheetJob, stageJob, stillJob } from "../kit/picture-jobs";
import { drawCabinet, drawChute } from "./cabinet";
import { drawClaw, drawRearFinger, drawTrolley } from "./mechanism";
import { alpaca, bear, bunny, cat, fox, puppy } from "./toys/furry-toys";
import { detective, dinosaur, duck, frog, penguin, whale } from "./toys/smooth-toys";
import { drawToy } from "./toys/toy";

/**
 * The keys must match the family names in the toy catalogue, since each toy is looked up here by
 * its family and then called with its edition.
 */
const PATTERNS = { bunny, bear, cat, puppy, duck, frog, fox, penguin, alpaca, dinosaur, whale, detective };

export const jobs: ArtJob[] = [
  stageJob("claw", CLAW_SPRITES.cabinet, drawCabinet, { designWidth: CABINET_SIZE.width }),
  stillJob("claw", CLAW_SPRITES.chute, drawChute, { designWidth: CHUTE_BOX.width + 16 }),
  sheetJob(
    "claw",
    CLAW_SPRITES.toys,
    (stage, { index }) => {
      const { family, variant } = CLAW_TOY_CATALOGUE[index]!;
      stage.at(translation(256, 4), () => drawToy(stage, PATTERNS[family](variant === "starlight")));
      stage.grade([60, 20, 450, 512]);
    },
    { quality: 88 },
  ),
  sheetJob("claw", CLAW_SPRITES.mechanism, (stage, { index }) => {
    // The two special frames are tested first. For the others the index becomes how far the claw
    // is closed: index 0 gives 0, fully open, and index CLAW_FRAMES.closed gives 1.
    if (index === CLAW_FRAMES.rearFinger) drawRearFinger(stage);
    else if (index === CLAW_FRAMES.trolley) drawTrolley(stage);
    else drawClaw(stage, index / CLAW_FRAMES.closed);
  }),
  effectJob("claw", CLAW_SPRITES.grabSpark, burst),
  effectJob("claw", CLAW_SPRITES.prizeBurst, confetti, { strength: 1.3 }),
];
