/*
 * Declares the drawing jobs of the whack game: its garden, two character stills, two sheets of
 * small pictures, the lip of a molehill and a ring for aiming. Each job pairs an entry from the
 * game's own art lists with a function that draws on a stage. The sheets look up their drawing by
 * name in a table, and the name comes from the cell's index in the game's list, so the order of
 * that list decides which picture lands in which cell.
 */
import { GAME_CHARACTER_ART } from "../../../src/games/kit/art/character-art";
import { GARDEN_SIZE } from "../../../src/games/whack/garden-layout";
import {
  WHACK_ACTORS,
  WHACK_ART,
  WHACK_SCRAPS,
  type WhackActor,
  type WhackScrap,
} from "../../../src/games/whack/whack-art";
import { stitch } from "../../felt/needlework";
import { star } from "../../felt/notions";
import { cord, cycle } from "../../felt/outlines";
import { fillOval } from "../../felt/paint";
import { hem } from "../../felt/points";
import { ellipse, flower, frameShape, starShape } from "../../felt/shapes";
import type { ArtJob } from "../../pipeline/job";
import { brass, felt, fleece, INK } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";
import { sheetJob, stageJob, stillJob } from "../kit/picture-jobs";
import { garden } from "./garden";
import { hammer } from "./hammer";
import { decoy, mole } from "./mole";
import { molehillBack, molehillLip } from "./molehill";

type Drawing = (stage: Diorama) => void;

/**
 * All actors are placed at the same point, so a mole and its stunned twin line up when one
 * replaces the other. The record type makes the compiler demand a drawing for each new actor name.
 */
const ACTORS: Record<WhackActor, Drawing> = {
  mole: (stage) => mole(stage, [256, 0]),
  stunnedMole: (stage) => mole(stage, [256, 0], true),
  decoy: (stage) => decoy(stage, [256, 0]),
  hammer: (stage) => hammer(stage, [256, 0]),
  strikingHammer: (stage) => hammer(stage, [256, 0], true),
};

/** On 64 by 64 units. The pale ones take a tint in the game. */
const SCRAPS: Record<WhackScrap, Drawing> = {
  star(stage) {
    const shape = starShape(32, 34, 30);
    stage.piece(shape, felt("#ffd84e", 14, { gain: 1.1 }));
    stitch(stage, hem(shape, 4.5), { closed: true, length: 3.4, gap: 2.4, width: 1.3, color: INK.white });
  },
  spark: (stage) => star(stage, 32, 32, 28, INK.white, { points: 4, notch: 0.4 }),
  clod: (stage) => stage.piece(flower(32, 32, 3, 16, 9), felt("#b8825a", 16, { material: "sherpa" })),
  fluff: (stage) => stage.piece(flower(32, 32, 5, 13, 13), fleece(INK.white, 16)),
  ring(stage) {
    stitch(stage, ellipse(32, 32, 28), { closed: true, length: 7, gap: 4.6, width: 2.6, color: INK.white });
  },
  lens(stage) {
    // The handle starts 19.8 units from the lens's middle at 26,26, between the frame's radii of
    // 16.5 and 22. The frame must come later to cover that end, and likewise the rim of the glass
    // at radius 19.
    stage.piece(cord("40,40 56,56", 4), felt(INK.wood, 4));
    stage.draw((context) => fillOval(context, "#c8f0ff88", 26, 26, 19));
    stage.piece(frameShape(ellipse(26, 26, 22), ellipse(26, 26, 16.5)), brass(3));
    stage.piece(cord("16,24 18,18 24,15", 1.6), felt(INK.white, 2, { shadow: false }));
  },
};

function lipAtNight(stage: Diorama): void {
  molehillLip(stage, [80, 40]);
  // The oval is centered on a picture 160 units wide, so its radius of 200 tints the full width
  // and leaves no edge in sight.
  stage.light("multiply", (context) => fillOval(context, "#d2caf2", 80, 40, 200));
}

function aimRing(stage: Diorama): void {
  stage.piece(frameShape(ellipse(85, 42, 81, 39), ellipse(85, 42, 73, 32)), felt(INK.coral, 4, { gain: 1.15 }));
  // The seam runs midway along the band: 77 is halfway between 81 and 73, and 35.5 between 39 and
  // 32.
  stitch(stage, ellipse(85, 42, 77, 35.5), { closed: true, width: 1.8, color: INK.white });
}

function moleInItsHill(stage: Diorama): void {
  molehillBack(stage, [256, 376, 3.2]);
  // The mole goes between back and lip, so it rises out of the hole. Its bounding ellipse ends at
  // y 140 + 305 = 445, while at scale 3.2 the lip's core spans about 418 to 466 in the middle, so
  // the lip hides where the mole stops.
  stage.within(ellipse(256, 140, 420, 305), () => mole(stage, [256, -46]));
  molehillLip(stage, [256, 376, 3.2]);
}

export const jobs: ArtJob[] = [
  stageJob("whack", WHACK_ART.garden, garden, { designWidth: GARDEN_SIZE.width, supersample: 2, hour: "night" }),
  stillJob("whack", GAME_CHARACTER_ART.whackMole, moleInItsHill),
  stillJob("whack", GAME_CHARACTER_ART.whackHammer, (stage) => hammer(stage, [226, 14, 1, -8])),
  sheetJob("whack", WHACK_ART.actors, (stage, { index }) => ACTORS[cycle(WHACK_ACTORS, index)](stage), { quality: 90 }),
  sheetJob("whack", WHACK_ART.scraps, (stage, { index }) => SCRAPS[cycle(WHACK_SCRAPS, index)](stage), {
    designWidth: 64,
    quality: 90,
  }),
  stillJob("whack", WHACK_ART.lip, lipAtNight, { designWidth: 160 }),
  stillJob("whack", WHACK_ART.aim, aimRing, { designWidth: 170 }),
];
