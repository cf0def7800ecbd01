/*
 * Answers the calls for going on without the hub and for the onboarding guide's actions. An action
 * arrives as an unknown value and leads to the pet, a window or the game; the boolean answer tells
 * the guide whether it could be carried out, and an unknown action gives false.
 */
import type { AnimationState } from "../../../rig/clips/clip";
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import { actionChannels, type signInChannels } from "../../channels";
import type { Companions } from "../../main/companions";
import { windowOpeners } from "../../menus/main/open-windows";

/**
 * An opener that is undefined stands for something that can't be opened now.
 */
function tryOpening(open: (() => void) | undefined): boolean {
  open?.();
  return open !== undefined;
}

function performOnboardingAction(companions: Companions, action: unknown): boolean {
  const { shell, signIn, games } = companions;
  const open = windowOpeners(companions);
  const showOff = (state: AnimationState) => {
    const isShown = signIn.showPetWindow();
    // The animation is sent only once the pet is in view.
    if (isShown) shell.windows.push(actionChannels.onTriggerAnimation, state);
    return isShown;
  };

  switch (action) {
    case "show-pet":
      return signIn.showPetWindow();
    case "wave":
      return showOff("skeletalWave");
    case "dance":
      return showOff("dance");
    case "customize":
    case "photo":
      return tryOpening(open.characterCreator);
    case "video":
      return tryOpening(open.videoCreator);
    case "game":
      return games.launchDesktopGame("rps");
    case "friends":
      // Without a hub sign-in this leads to the welcome window instead, and still answers true.
      return tryOpening(signIn.isHubAuthenticated ? open.inviteFriends : () => shell.windows.show("welcome"));
    default:
      return false;
  }
}

export function signInHandlers(companions: Companions): ChannelHandlers<typeof signInChannels> {
  return {
    async continueWithLocalCompanion() {
      // Waits until the choice is stored, so a failed write reaches the caller.
      await companions.signIn.enterLocalMode();
      return true as const;
    },
    performOnboardingAction: (action) => performOnboardingAction(companions, action),
  };
}
