/*
 * Joins the dog and cat traits into one table, so that the rules can look up a player's traits by
 * breed without asking for the species.
 */
import type { BreedTraits } from "./breed-traits";
import { CAT_TRAITS } from "./cat-traits";
import type { BarkDuelCharacterId } from "./characters";
import { DOG_TRAITS } from "./dog-traits";
import type { BarkDuelPlayer } from "./duel-state";

const TRAITS: Readonly<Record<BarkDuelCharacterId, BreedTraits>> = { ...DOG_TRAITS, ...CAT_TRAITS };

export const traitsOf = ({ characterId }: BarkDuelPlayer) => TRAITS[characterId];
