/**
 * Whom the AI plays: the pet as the player's opponent, a stranger whom the player meets as the pet, a rival
 * whom the player chooses for a match without the pet, or the pet as a partner. Without an AI the difficulty sets the
 * pressure.
 */
export type GameAiRole = "opponent" | "stranger" | "challenger" | "partner" | "pressure";
