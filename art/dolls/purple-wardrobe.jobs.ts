/*
 * Makes one costume job for each look of the purple doll. A look joins an id, a costume and a
 * hairdo, and the hairdo becomes hair only when it is called with her color. The sitter is then
 * copied with that hair and goes to `costumeJob` along with the id and the costume.
 */
import { FASHION_GIRL } from "./cast";
import { BERRY_STAGE } from "./costumes/purple/berry-stage";
import { BLACK_GOLD_PARTY } from "./costumes/purple/black-gold-party";
import { CARAMEL_CAMPUS } from "./costumes/purple/caramel-campus";
import { CHERRY_PUNK } from "./costumes/purple/cherry-punk";
import { GLACIER_FUTURE } from "./costumes/purple/glacier-future";
import { MIDNIGHT_ROCK } from "./costumes/purple/midnight-rock";
import { MINT_STREET } from "./costumes/purple/mint-street";
import { NEON_CYAN } from "./costumes/purple/neon-cyan";
import { SUNSET_POP } from "./costumes/purple/sunset-pop";
import { costumeJob } from "./exports/outfit-job";
import {
  BLUNT_BANGS,
  CYBER_BOB,
  HIGH_PONYTAIL,
  LONG_WAVES,
  LONG_WOLF_CUT,
  SIDE_BRAID,
  SLEEK_BOB,
  SPACE_BUNS,
  TWIN_TAILS,
} from "./hair/long-hairdos";

/**
 * Every hairdo is called with this one set of tones, so a change here recolors the hair of all the
 * looks.
 */
const HER_OWN_COLOR = { base: "#582c48", light: "#c4749a", tips: "#9a5fd0" };

/** She does her hair to suit each costume. */
const LOOKS = [
  { id: "midnight-rock", costume: MIDNIGHT_ROCK, hairdo: LONG_WOLF_CUT },
  { id: "cherry-punk", costume: CHERRY_PUNK, hairdo: SPACE_BUNS },
  { id: "mint-street", costume: MINT_STREET, hairdo: HIGH_PONYTAIL },
  { id: "sunset-pop", costume: SUNSET_POP, hairdo: SIDE_BRAID },
  { id: "glacier-future", costume: GLACIER_FUTURE, hairdo: SLEEK_BOB },
  { id: "berry-stage", costume: BERRY_STAGE, hairdo: TWIN_TAILS },
  { id: "caramel-campus", costume: CARAMEL_CAMPUS, hairdo: BLUNT_BANGS },
  { id: "black-gold-party", costume: BLACK_GOLD_PARTY, hairdo: LONG_WAVES },
  { id: "neon-cyan", costume: NEON_CYAN, hairdo: CYBER_BOB },
];

/**
 * The copy leaves `FASHION_GIRL` with her own hair for the other jobs that use her. For
 * "cherry-punk" the sitter gets `SPACE_BUNS` in her color before the costume is put on.
 */
export const jobs = LOOKS.map(({ id, costume, hairdo }) =>
  costumeJob({ ...FASHION_GIRL, hair: hairdo(HER_OWN_COLOR) }, id, costume),
);
