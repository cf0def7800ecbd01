// What the context menus of all characters have in common.

import { DESKTOP_GAME_IDS, type DesktopGameId, gameDisplayName } from "../../companions/games/desktop-games";
import { DESKTOP_GAMES } from "../../companions/games/game-texts";
import type { PetBehaviorMode } from "../../companions/presence/behavior-mode";
import { isArchived, type PetProfileSnapshot } from "../../companions/profiles/pet-profile";
import type { DesktopLocale } from "../../shell/locale";
import { type TextValues, translate } from "../../shell/texts";
import { command, type MenuEntry, menuOf, note, type OptionalEntry, radio, SEPARATOR, submenu } from "./menu-entry";
import { menuTexts } from "./menu-texts";
import type { WindowOpeners } from "./window-openers";

/** The state that a menu shows, and what its entries do. */
export interface MenuContext {
  /**
   * Each text in the menu is looked up for this locale when the entries are built, so a menu that
   * is already open keeps its language.
   */
  locale: DesktopLocale;
  profiles: PetProfileSnapshot;
  /**
   * Decides only whether the invitation can be clicked; its entry is in the menu either way.
   */
  isHubAuthenticated: boolean;
  behaviorMode: PetBehaviorMode;
  /**
   * May lie between the presets, in which case no size is marked.
   */
  petScale: number;
  open: WindowOpeners;
  choosePet(petId: string): void;
  launchGame(gameId: DesktopGameId): void;
  setBehaviorMode(mode: PetBehaviorMode): void;
  applyPetScale(scale: number): void;
}

/** What a kind of character adds to the menu. */
export interface CharacterEntries {
  title: string;
  /**
   * May be empty; a placeholder then takes the place of the list.
   */
  recent: MenuEntry[];
  /**
   * These stand at the top level, directly below the recently used entries.
   */
  actions: OptionalEntry[];
  /**
   * These go into the submenu for character and display, ahead of the sizes.
   */
  tools: OptionalEntry[];
  close(): void;
}

/**
 * The "as const" keeps each text a literal type, which menuText needs to accept it as a key of
 * menuTexts.
 */
export const PET_SIZE_MENU_PRESETS = [
  { text: "sizeSmall", scale: 0.8 },
  { text: "sizeStandard", scale: 1 },
  { text: "sizeLarge", scale: 1.3 },
  { text: "sizeExtraLarge", scale: 1.6 },
] as const;

export function menuText({ locale }: MenuContext, key: keyof typeof menuTexts, values?: TextValues): string {
  return translate(locale, menuTexts[key], values);
}

/**
 * Archived companions are left out, so if the active one is archived, no choice is marked.
 */
function chooserEntry(context: MenuContext): OptionalEntry {
  const { profiles, open } = context;
  const choices = profiles.pets
    .filter((pet) => !isArchived(pet))
    .map(({ id, name, isEchomate }) => {
      // A companion named "Momo" with isEchomate set reads "Momo · " followed by the badge in the
      // menu's language.
      const label = isEchomate ? `${name} · ${menuText(context, "echomateBadge")}` : name;
      return radio(label, id === profiles.activePetId, () => context.choosePet(id));
    });
  return submenu(menuText(context, "choosePet"), [
    ...choices,
    SEPARATOR,
    command(menuText(context, "newPet"), open.newPet),
    command(menuText(context, "managePets"), open.petManager),
  ]);
}

/**
 * Without hub authentication the entry is disabled rather than left out, which keeps the entries
 * below it in place.
 */
function inviteEntry(context: MenuContext): OptionalEntry {
  return command(menuText(context, "inviteFriend"), context.open.inviteFriends, {
    enabled: context.isHubAuthenticated,
  });
}

function gamesEntry(context: MenuContext): OptionalEntry {
  const games = DESKTOP_GAME_IDS.map((id) =>
    command(`${DESKTOP_GAMES[id].icon} ${gameDisplayName(context.locale, id)}`, () => context.launchGame(id)),
  );
  return submenu(menuText(context, "games"), games);
}

/**
 * The mark comes from the context and is not moved here on a click; a menu built later shows the
 * new mode.
 */
function behaviorEntry(context: MenuContext): OptionalEntry {
  const choice = (label: string, mode: PetBehaviorMode) =>
    radio(label, context.behaviorMode === mode, () => context.setBehaviorMode(mode));
  return submenu(menuText(context, "behavior"), [
    choice(menuText(context, "behaviorLively"), "lively"),
    choice(menuText(context, "behaviorQuiet"), "quiet"),
  ]);
}

/**
 * The entry keeps its label and place when nothing was used yet, but is disabled and holds a
 * single note in place of the list.
 */
function recentEntry(context: MenuContext, recent: MenuEntry[]): MenuEntry {
  const label = menuText(context, "recent");
  if (recent.length > 0) return { label, submenu: recent };
  return { label, enabled: false, submenu: [note(menuText(context, "noRecent"))] };
}

function sizeEntry(context: MenuContext): OptionalEntry {
  // Fractions are compared with a tolerance: 1.295 still marks the preset 1.3, while 1.15 marks
  // none. The presets are at least 0.2 apart, so two can't be marked at once.
  const sizes = PET_SIZE_MENU_PRESETS.map(({ text, scale }) =>
    radio(menuText(context, text), Math.abs(context.petScale - scale) < 0.01, () => context.applyPetScale(scale)),
  );
  return submenu(menuText(context, "petSize"), sizes);
}

/**
 * Both kinds of character share this order: the general entries first, then what the character
 * brings along, and closing last. The character's actions are spread into the top level, while its
 * tools share a submenu with the sizes.
 */
export function buildCompanionMenu(context: MenuContext, character: CharacterEntries): MenuEntry[] {
  return menuOf(
    note(character.title),
    command(menuText(context, "settings"), context.open.controlPanel),
    command(menuText(context, "openConversation"), context.open.conversation),
    chooserEntry(context),
    inviteEntry(context),
    gamesEntry(context),
    behaviorEntry(context),
    SEPARATOR,
    recentEntry(context, character.recent),
    ...character.actions,
    SEPARATOR,
    submenu(menuText(context, "characterAndDisplay"), [...character.tools, sizeEntry(context)]),
    SEPARATOR,
    command(menuText(context, "closePet"), character.close),
  );
}
