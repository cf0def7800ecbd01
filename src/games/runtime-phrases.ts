import { BARK_DUEL_PHRASES } from "./bark-duel/bark-duel-phrases";
import { BREED_PHRASES } from "./bark-duel/breed-phrases";
import { BLOCKS_PHRASES } from "./blocks/blocks-phrases";
import { BOMBER_PHRASES } from "./bomber/bomber-phrases";
import { CLAW_PHRASES } from "./claw/claw-phrases";
import { COMBAT_PHRASES } from "./combat/combat-phrases";
import { FISHING_PHRASES } from "./fishing/fishing-phrases";
import { JIGSAW_PHRASES } from "./jigsaw/jigsaw-phrases";
import { createPhraseTranslator } from "./localisation/phrase-matcher";
import { type RuntimeTranslationRow, rowsOf } from "./localisation/phrase-row";
import { SHARED_PHRASES } from "./localisation/shared-phrases";
import { DICE_PHRASES } from "./tabletop/dice/dice-phrases";
import { GOMOKU_PHRASES } from "./tabletop/gomoku/gomoku-phrases";
import { RPS_PHRASES } from "./tabletop/rps/rps-phrases";
import { TABLETOP_PHRASES } from "./tabletop/tabletop-phrases";
import { WHACK_PHRASES } from "./whack/whack-phrases";

/** The order counts: where two tables hold the same source, the later one translates it. */
export const RUNTIME_PHRASE_ROWS: readonly RuntimeTranslationRow[] = [
  ...rowsOf(SHARED_PHRASES),
  ...TABLETOP_PHRASES,
  ...DICE_PHRASES,
  ...GOMOKU_PHRASES,
  ...RPS_PHRASES,
  ...CLAW_PHRASES,
  ...JIGSAW_PHRASES,
  ...BLOCKS_PHRASES,
  ...WHACK_PHRASES,
  ...BOMBER_PHRASES,
  ...COMBAT_PHRASES,
  ...FISHING_PHRASES,
  ...BARK_DUEL_PHRASES,
  ...BREED_PHRASES,
];

/** Load it with the games only: it brings all phrases along. */
export const translateRuntimeText = createPhraseTranslator(RUNTIME_PHRASE_ROWS);
