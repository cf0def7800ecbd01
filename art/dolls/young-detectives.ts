/*
 * Describes the two child sitters, who share a build, a rest pose and a picture size and differ in
 * costume, hair and template.
 */
import { LARGE_PICTURE } from "./cast";
import { CAPED_COAT } from "./costumes/caped-coat";
import { TRENCH_COAT } from "./costumes/trench-coat";
import type { Sitter } from "./exports/sitter";
import { CHILD } from "./figure/build";
import { REST_POSE } from "./figure/pose";
import { ASH_TUFTS } from "./hair/ash-tufts";
import { COPPER_BUNCHES } from "./hair/copper-bunches";

export const BOY_DETECTIVE: Sitter = {
  name: "boy",
  templateId: "chibi-detective-v1",
  size: LARGE_PICTURE,
  build: CHILD,
  rest: REST_POSE,
  costume: TRENCH_COAT,
  hair: ASH_TUFTS,
};

/**
 * Her build is a copy of `CHILD` with another face box width, so the boy's stays as it was.
 */
export const GIRL_DETECTIVE: Sitter = {
  name: "girl",
  templateId: "chibi-detective-female-v1",
  size: LARGE_PICTURE,
  build: { ...CHILD, faceBoxWidth: 200 },
  rest: REST_POSE,
  costume: CAPED_COAT,
  hair: COPPER_BUNCHES,
  hasLongHair: true,
};
