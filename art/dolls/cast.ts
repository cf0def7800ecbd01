/*
 * Puts together the two dolls from a build, a resting pose, a costume and a hairstyle each. The
 * concept sheets read the fashion girl's entry, so a change to her build, pose or hair shows in
 * those previews too.
 */
import { DETECTIVE_COAT } from "./costumes/detective-coat";
import { VIOLET_RIDER } from "./costumes/violet-rider";
import type { Sitter } from "./exports/sitter";
import { CHILD, LADY } from "./figure/build";
import { arm, both, foot, posed, REST_POSE } from "./figure/pose";
import { CHESTNUT_BOB } from "./hair/chestnut-bob";
import { PLUM_WAVES } from "./hair/plum-waves";

/**
 * Three to four, unlike the detective's square.
 */
export const LARGE_PICTURE = { width: 1086, height: 1448 };

export const RED_DETECTIVE: Sitter = {
  name: "red",
  templateId: "chibi-detective-red-scarf-v2",
  size: { width: 512, height: 512 },
  foregroundFile: "foreground-no-glasses.png",
  build: CHILD,
  rest: REST_POSE,
  costume: DETECTIVE_COAT,
  hair: CHESTNUT_BOB,
  hasRedAccent: true,
  hasWardrobe: true,
};

export const FASHION_GIRL: Sitter = {
  name: "purple",
  templateId: "purple-fashion-girl-v1",
  size: LARGE_PICTURE,
  build: LADY,
  rest: posed({ arms: both(arm(25, 26)), feet: both(foot({ out: 3.7 })) }),
  costume: VIOLET_RIDER,
  hair: PLUM_WAVES,
  hasWardrobe: true,
  hasLongHair: true,
};
