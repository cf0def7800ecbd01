import { actionChannels } from "../../../companions/channels";
import type { Features } from "../../main/features";
import type { MenuContext } from "../companion-menu";
import type { MenuEntry } from "../menu-entry";
import { buildPetMenu } from "../pet-menu";
import { buildVideoMenu } from "../video-menu";
import { toNativeMenu } from "./native-menu";
import { windowOpeners } from "./open-windows";

function menuContext(features: Features): MenuContext {
  const { shell, games } = features;
  const { profiles, petSwitch, signIn, settings, size } = features.companions;
  const open = windowOpeners(features);
  return {
    locale: shell.locale.currentLocale,
    profiles: profiles.snapshot(),
    isHubAuthenticated: signIn.isHubAuthenticated,
    behaviorMode: settings.behaviorMode,
    petScale: size.petScale,
    open,
    // A menu has no place for a refusal; the manager shows it when the user tries again there.
    choosePet: (petId) => petSwitch.activatePetAndReload(petId).catch(() => open.petManager()),
    launchGame: (gameId) => games.launchDesktopGame(gameId),
    setBehaviorMode: (mode) => settings.setBehaviorMode(mode),
    applyPetScale: (scale) => size.applyPetScale(scale),
  };
}

async function contextMenuEntries(features: Features): Promise<MenuEntry[]> {
  const { shell } = features;
  const { player: videos } = features.videos;
  const { actions } = features.companions;
  const character = await actions.currentCharacter();
  if (character.mode === "ultra-video") {
    // With a pack that can't be read, the menu is still the way to another character.
    const playable = await videos.playableVideoActions().catch(() => []);
    return buildVideoMenu(menuContext(features), {
      character,
      actions: playable,
      recentIds: videos.recentVideoActionIds,
      play: (actionId) => videos.playVideoAction(actionId),
      returnToDefault: () => videos.returnToDefaultVideo(),
      close: () => shell.quit(),
    });
  }
  return buildPetMenu(menuContext(features), {
    character,
    recentStates: actions.recentActionStates,
    play: (state) => actions.playMenuAction(character, state),
    // The pet takes its leave and then ends the application.
    close: () => shell.quit(() => shell.windows.push(actionChannels.onTriggerAnimation, "exit")),
  });
}

/** Builds the companion's menu from the present state and pops it up, at the pointer or on the companion. */
export async function showContextMenu(features: Features, at: "pointer" | "companion"): Promise<void> {
  const menu = toNativeMenu(await contextMenuEntries(features));
  const { window } = features.shell.petWindow;
  if (!window) return;
  const { width, height } = window.getBounds();
  menu.popup({ window, ...(at === "companion" && { x: Math.round(width / 2), y: Math.round(height / 2) }) });
}
