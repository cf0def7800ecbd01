/*
 * Turns the companion's present state into a native menu over the pet window. The current
 * character decides between two builders: the mode "ultra-video" gets the video menu with its
 * playable actions, other modes get the pet menu. Both receive the same context, which pairs
 * values read at that moment with callbacks that act on the managers once an entry is clicked.
 */
import { app } from "electron";
import { actionChannels } from "../../channels";
import { PLAYABLE_GAME_IDS } from "../../games/desktop-games";
import type { Companions } from "../../main/companions";
import type { MenuContext } from "../companion-menu";
import type { MenuEntry } from "../menu-entry";
import { buildPetMenu } from "../pet-menu";
import { buildVideoMenu } from "../video-menu";
import { toNativeMenu } from "./native-menu";
import { windowOpeners } from "./open-windows";

function menuContext(companions: Companions): MenuContext {
  const { shell, profiles, petSwitch, signIn, settings, size, games } = companions;
  const open = windowOpeners(companions);
  return {
    locale: shell.locale.currentLocale,
    profiles: profiles.snapshot(),
    isHubAuthenticated: signIn.isHubAuthenticated,
    behaviorMode: settings.behaviorMode,
    petScale: size.petScale,
    playableGames: PLAYABLE_GAME_IDS,
    open,
    // A menu has no place for a refusal; the manager shows it when the user tries again there.
    choosePet: (petId) => petSwitch.activatePetAndReload(petId).catch(() => open.petManager?.()),
    // Wrapped in an arrow function, because a method handed over bare would lose its receiver when
    // the menu calls it.
    launchGame: (gameId) => games.launchDesktopGame(gameId),
    setBehaviorMode: (mode) => settings.setBehaviorMode(mode),
    applyPetScale: (scale) => size.applyPetScale(scale),
  };
}

async function contextMenuEntries(companions: Companions): Promise<MenuEntry[]> {
  const { shell, actions } = companions;
  const character = await actions.currentCharacter();
  if (character.mode === "ultra-video") {
    const playable = await actions.playableVideoActions();
    // The context is built after both waits, so the profiles, locale and scale in it are not older
    // than the list of actions.
    return buildVideoMenu(menuContext(companions), {
      character,
      actions: playable,
      recentIds: actions.recentVideoActionIds,
      play: (actionId) => actions.playVideoAction(actionId),
      returnToDefault: () => actions.returnToDefaultVideo(),
      close: () => app.quit(),
    });
  }
  return buildPetMenu(menuContext(companions), {
    character,
    recentStates: actions.recentActionStates,
    // The click names the character this menu was built for, even if another has become current
    // while the menu stood open.
    play: (state) => actions.playMenuAction(character, state),
    // The pet takes its leave and then asks the application to quit.
    close: () => shell.windows.push(actionChannels.onTriggerAnimation, "exit"),
  });
}

/** Builds the companion's menu from the present state and pops it up over the pet window. */
export async function showContextMenu(companions: Companions): Promise<void> {
  const menu = toNativeMenu(await contextMenuEntries(companions));
  // Read after the wait, so a window that has gone in the meantime means no menu.
  const { window } = companions.shell.petWindow;
  if (window) menu.popup({ window });
}
