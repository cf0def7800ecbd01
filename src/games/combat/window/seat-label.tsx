/*
 * Gives each seat its translated name and its cloth, so that a fighter is marked alike everywhere.
 */
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { seatTexts } from "../combat-texts";
import type { FighterId } from "../rules/fighter";

export const SEAT_CLOTHS = { player: "scarf", rival: "plum" } as const;

export function SeatLabel({ seat }: { seat: FighterId }) {
  return useLocalizedMessages(seatTexts)[seat];
}
