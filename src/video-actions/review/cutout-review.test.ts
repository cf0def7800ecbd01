/*
 * Checks on drawn figures which cutouts may become a character. The first tests draw a figure,
 * review its pixels and compare the issues, and the table also asks whether the cutout is
 * acceptable all the same. The later ones cover the box in the photo, cutouts trimmed to their
 * subject, and clothes in the color of the screen. That last test holds the review's estimate
 * against what the key used for playback really removes.
 */
import { createCanvas } from "@napi-rs/canvas";
import { expect, it } from "vitest";
import { GREEN_SCREENS } from "../../photo/background/screen-colors";
import { boundsWhere } from "../../rig/cutout/pixels/patch";
import { rgbToHex } from "../../shell/color";
import { ChromaKey } from "../playback/chroma-key";
import { type CutoutIssue, isCutoutAcceptable, reviewCharacterCutout, wearsScreenGreen } from "./cutout-review";
import { drawFigure, type Figure, pixelsOf } from "./figures.fixture";
import { isTrimmedToSubject } from "./trimmed-cutout";

const review = (figure: Figure) => reviewCharacterCutout(pixelsOf(drawFigure(figure)), figure.kind ?? "human");
const LANDSCAPE = { width: 480, height: 320 };

it.each<[string, Figure, CutoutIssue[], boolean]>([
  ["a standing person", {}, [], true],
  ["a pet from the side", { kind: "pet", frame: LANDSCAPE }, [], true],
  ["a pet from the side in an upright frame", { kind: "pet", size: 0.36 }, [], true],
  ["closed legs", { stance: 0 }, ["lower-body-not-visible"], true],
  ["closed legs near the edge", { stance: 0, y: 0.98 }, ["lower-body-not-visible"], false],
  ["a pet without legs to be seen", { kind: "pet", frame: LANDSCAPE, stance: 0 }, ["lower-body-not-visible"], false],
  ["a person cut at the shins", { y: 1.1 }, ["subject-cut-off"], false],
  ["a person far away", { size: 0.3 }, ["subject-too-small"], false],
  ["a person from edge to edge", { size: 0.97, y: 0.985 }, ["subject-too-large"], false],
  ["a person who holds the arms out", { arms: 1, size: 0.6 }, [], true],
  ["nobody", { x: 9 }, ["likely-incomplete-full-body"], false],
])("judges %s", (_, figure, issueCodes, isAcceptable) => {
  const verdict = review(figure);
  expect(verdict.issueCodes).toEqual(issueCodes);
  expect(isCutoutAcceptable(verdict, figure.kind ?? "human")).toBe(isAcceptable);
});

it("takes no pet for a standing person", () => {
  const { issueCodes } = reviewCharacterCutout(pixelsOf(drawFigure({ kind: "pet", frame: LANDSCAPE })), "human");
  expect(issueCodes).toEqual(["likely-incomplete-full-body"]);
});

it("finds two subjects in one cutout", () => {
  const both = createCanvas(LANDSCAPE.width, LANDSCAPE.height);
  for (const x of [0.35, 0.65]) both.getContext("2d").drawImage(drawFigure({ frame: LANDSCAPE, x }), 0, 0);
  const { issueCodes, metrics } = reviewCharacterCutout(pixelsOf(both), "human");
  expect(issueCodes).toContain("subject-fragmented");
  // Two equal bodies that do not touch each hold half of the visible pixels, far below the 0.91
  // that one subject needs.
  expect(metrics.componentDominance).toBeCloseTo(0.5);
});

it("finds what the photo cut off, although the frame has margins", () => {
  // The box ends at 0.2 + 0.8 = 1, the bottom edge of the photo, so its margin is 0. The figure
  // itself is drawn with margins and would pass without this box.
  const reachingTheBottom = { x: 0.3, y: 0.2, width: 0.4, height: 0.8 };
  const { issueCodes } = reviewCharacterCutout(pixelsOf(drawFigure()), "human", reachingTheBottom);
  expect(issueCodes).toEqual(["subject-cut-off"]);
});

it.each<[string, Figure, boolean]>([
  ["a person who fills the picture", { size: 1, y: 1 }, true],
  ["a pet that fills the picture", { kind: "pet", frame: { width: 370, height: 300 }, size: 1, y: 1 }, true],
  ["a person cut at the waist", { size: 2, y: 1.95 }, false],
  ["a pet cut through the trunk", { kind: "pet", x: 0.05, frame: LANDSCAPE }, false],
])("tells whether a cutout was only trimmed: %s", (_, figure, isTrimmed) => {
  const pixels = pixelsOf(drawFigure(figure));
  const whole = { x: 0, y: 0, width: pixels.width, height: pixels.height };
  const box = boundsWhere(whole, (pixel) => pixels.data[4 * pixel + 3]! > 12)!;
  expect(isTrimmedToSubject(pixels, box)).toBe(isTrimmed);
});

it("warns of the clothes that videos lack before any of the screens that are painted, and of few others", () => {
  const frame = { width: 140, height: 210 };
  // One screen on which the shirt vanishes is enough to count it as missing.
  const isMissing = (shirt: string) =>
    GREEN_SCREENS.some((screen) => {
      const pixels = pixelsOf(drawFigure({ backdrop: rgbToHex(screen), frame, shirt }));
      new ChromaKey().key(pixels);
      // Reads the alpha of the pixel in column 70 and row 85, on the figure's shirt. It has to be
      // read after the keying, which changes the pixels in place.
      return pixels.data[4 * (85 * frame.width + 70) + 3]! < 200;
    });
  const missing = ["#00ff00", "#08a218", "#1edc28", "#00e600"];
  const whole = ["#228b22", "#1fa94c", "#6b8e23", "#98e0b8", "#f3d333", "#d9534f", "#1c1c1e"];
  // Filtering keeps the order, so this proves both that the first four vanish and that the other
  // seven stay.
  expect([...missing, ...whole].filter(isMissing)).toEqual(missing);
  // The review sees the cutout without a screen, yet must name the same shirts. A change to the
  // key or to the estimate alone can break this agreement.
  expect([...missing, ...whole].filter((shirt) => wearsScreenGreen(review({ frame, shirt })))).toEqual(missing);
});
