/*
 * Describes the claw game to its host: how to load the two screens, the figures and notes for a
 * difficulty, the guide and the poster art. The screens come in through dynamic imports, so
 * reading the listing does not load their code.
 */
import { frameOf } from "../../host/poster-art";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import type { FriendGameListing } from "../../host/window/game-listing";
import { CLAW_SPRITES } from "../claw-art";
import { CLAW_GUIDE } from "../claw-guide-texts";
import { clawRoundFor } from "../claw-state";
import { requiredClawCatches } from "../result";

export const CLAW_LISTING: FriendGameListing = {
  loadScreen: async () => (await import("./claw-game")).ClawGame,
  loadFriendScreen: async () =>
    (await import("../../hub-games/claw-hide-seek/window/hub-claw-hide-seek-game")).HubClawHideSeekGame,
  aiRole: "pressure",
  figures(difficulty) {
    // The target is worked out from the same number of tries that is shown, so the two figures
    // cannot drift apart.
    const tries = clawRoundFor(getAiDifficultyProfile(difficulty)).attempts;
    return { tries, target: requiredClawCatches(tries) };
  },
  difficultyNotes: {
    easiest: "更多抓取券与满格友情夹力。",
    medium: "标准抓取券与逐次充能辅助。",
    hardest: "抓取券更少，夹点必须更准。",
  },
  guide: CLAW_GUIDE,
  poster: {
    cloth: "teal",
    backdrop: CLAW_SPRITES.cabinet,
    playmate: frameOf(CLAW_SPRITES.toys, 0),
    mobile: [frameOf(CLAW_SPRITES.toys, 8), frameOf(CLAW_SPRITES.mechanism, 0), frameOf(CLAW_SPRITES.toys, 10)],
  },
};
