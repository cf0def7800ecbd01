/*
 * Holds a drawing for each thing on the bomber's board, looked up by name in THINGS. Functions
 * such as present and badge take colors and return a drawing, so crates and power-ups share one
 * build. The bomb and the flame serve twice, bare and as the emblem on a badge, and the rivals are
 * toys borrowed from the claw game.
 */
import type { BomberThing } from "../../../src/games/bomber/bomber-art";
import { mixHex } from "../../../src/shell/color";
import { stitch } from "../../felt/needlework";
import { bow, star } from "../../felt/notions";
import { bend, cord, outline, slab, symmetric } from "../../felt/outlines";
import { dots, lozenges, stripes } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { ellipse, flower, starShape } from "../../felt/shapes";
import { brass, felt, fleece, INK, sewn } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";
import { fox } from "../claw/toys/furry-toys";
import { sitter } from "../claw/toys/sitter";
import { penguin } from "../claw/toys/smooth-toys";
import type { Toy } from "../claw/toys/toy";

// Each thing is drawn around its middle, on a frame of 100 by 100.
const present = (color: string, ribbon: string, paint: Brush) => (stage: Diorama) => {
  // The darker box reaches down to y 40 and the lid to 28, so 12 units of the box show below it as
  // its side.
  stage.piece(slab(-39, -28, 78, 68, 9, 1.5), felt(mixHex(color, "#7a3c34", 0.3), 8));
  stage.piece(slab(-41, -40, 82, 68, 10, 1.5), felt(color, 12, { paint }));
  for (const band of [slab(-7, -40, 14, 80, 2), slab(-41, -13, 82, 14, 2)]) stage.piece(band, felt(ribbon, 3));
  bow(stage, 0, -8, 22, ribbon);
};

function bomb(stage: Diorama): void {
  // The fuse and its brass cap are drawn before the body, which then covers their lower ends.
  stage.piece(cord("12,-22 20,-36 27,-39", 3), felt(INK.cream, 3));
  stage.put([12, -20, 1, 28], () => stage.piece(slab(-9, -8, 18, 14, 3), brass()));
  stage.piece(ellipse(0, 10, 34), felt(INK.navy, 32));
  stitch(stage, bend(0, 10, 26, 26, 150, 290), { length: 6, gap: 4, width: 2.2, color: "#aebde4" });
  star(stage, 1, 12, 15, INK.sun);
}

function blaze(stage: Diorama): void {
  // The stars go from large to small, so each leaves a rim of the one below visible.
  stage.piece(starShape(0, 0, 47, 9, 0.7), felt("#f0583c", 12, { shadow: false }));
  stage.piece(starShape(0, 0, 35, 8, 0.66, 0.3), felt("#ffa238", 10));
  stage.piece(flower(0, 0, 6, 10, 11), fleece("#fff0a8", 14));
}

function flame(stage: Diorama): void {
  const tongue = outline("2,-40! 12,-18 22,-22! 30,8 16,32 -14,32 -28,8 -18,-16! -10,-8");
  stage.piece(tongue, felt("#f0583c", 16));
  // The same outline again at half size, moved 14 down so that the bright core sits low in the
  // flame.
  stage.put([1, 14, 0.5], () => stage.piece(tongue, felt(INK.sun, 16)));
}

function bolt(stage: Diorama): void {
  stage.piece(outline("12,-40! -26,8! -4,8! -12,40! 26,-10! 4,-10!"), felt(INK.sun, 9));
}

function shield(stage: Diorama): void {
  sewn(stage, symmetric("0,-36! 30,-26! 27,12 0,38!"), felt("#8b62cc", 14), INK.thread, 6);
  star(stage, 0, -2, 14, INK.white);
}

const badge = (color: string, emblem: (stage: Diorama) => void) => (stage: Diorama) => {
  stage.piece(flower(0, 0, 12, 10, 35), felt(color, 8));
  // The face is mostly white except behind the bolt, which is yellow and would be faint on a pale
  // ground. The test compares the function itself, so a bolt wrapped in another function would get
  // the pale face.
  stage.piece(ellipse(0, 0, 35), felt(mixHex(color, "#ffffff", emblem === bolt ? 0.1 : 0.8), 6));
  // At 0.74 the shield's reach of 38 becomes about 28, which fits within the face's radius of 35.
  stage.put([0, 0, 0.74], () => emblem(stage));
};

const rival = (toy: Toy) => (stage: Diorama) => sitter(stage, [0, 45, 0.19], toy);

/**
 * The Record type makes the compiler ask for a drawing whenever BomberThing gains a name.
 */
export const THINGS: Record<BomberThing, (stage: Diorama) => void> = {
  crate0: present("#e8a868", INK.cream, dots("#f4c48c", 14, 3)),
  crate1: present("#f0a0a0", INK.cream, stripes("#f6b8b4", 14)),
  crate2: present("#f2c466", "#e8806c", lozenges("#f8dc98", 16, 4)),
  "lit-bomb": bomb,
  blaze,
  bot1: rival(fox(false)),
  bot2: rival(penguin(false)),
  bomb: badge("#7cc068", bomb),
  flame: badge("#ff9a4c", flame),
  speed: badge("#4c9ee0", bolt),
  shield: badge(INK.lilac, shield),
};
