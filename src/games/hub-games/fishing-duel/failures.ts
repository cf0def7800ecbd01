import { FISHING_DUEL_MESSAGES } from "../../localisation/fishing-duel-messages";

/** The duel raises its failures in simplified Chinese; `localizeFishingDuelError` puts them into the user's language. */
export const DUEL_FAILURES = FISHING_DUEL_MESSAGES["zh-CN"];
