import { createPhraseTranslator } from "./phrase-matcher";
import type { RuntimeTranslationRow } from "./phrase-row";
import { BARK_DUEL_PHRASES } from "./tables/bark-duel";
import { BLOCKS_PHRASES } from "./tables/blocks";
import { BOMBER_PHRASES } from "./tables/bomber";
import { CLAW_PHRASES } from "./tables/claw";
import { COMBAT_PHRASES } from "./tables/combat";
import { FISHING_PHRASES } from "./tables/fishing";
import { FISHING_DUEL_PHRASES } from "./tables/fishing-duel";
import { JIGSAW_PHRASES } from "./tables/jigsaw";
import { SHARED_PHRASES } from "./tables/shared";
import { TABLETOP_PHRASES } from "./tables/tabletop";
import { WHACK_PHRASES } from "./tables/whack";

/** The order counts: where two tables hold the same source, the later one translates it. */
export const RUNTIME_PHRASE_ROWS: readonly RuntimeTranslationRow[] = [
  ...FISHING_DUEL_PHRASES,
  ...SHARED_PHRASES,
  ...TABLETOP_PHRASES,
  ...CLAW_PHRASES,
  ...JIGSAW_PHRASES,
  ...BLOCKS_PHRASES,
  ...WHACK_PHRASES,
  ...BOMBER_PHRASES,
  ...COMBAT_PHRASES,
  ...FISHING_PHRASES,
  ...BARK_DUEL_PHRASES,
];

/** Puts a text that a game wrote in simplified Chinese into a locale. Numbers and unknown words stay in place. */
export const translateRuntimeText = createPhraseTranslator(RUNTIME_PHRASE_ROWS);
