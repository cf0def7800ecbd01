import { actionChannels } from "../../companions/channels";
import type { AnimationState } from "../../rig/clips/clip";
import { windowOpeners } from "../menus/main/open-windows";
import type { Features } from "./features";

function opening(open: () => void): true {
  open();
  return true;
}

/** Does what a reply in the guide promises. Returns false for an action that can't be carried out. */
export function performOnboardingAction(features: Features, action: unknown): boolean {
  const { shell, games } = features;
  const { signIn } = features.companions;
  const open = windowOpeners(features);
  const showOff = (state: AnimationState) => {
    const isShown = signIn.showPetWindow();
    if (isShown) shell.windows.push(actionChannels.onTriggerAnimation, state);
    return isShown;
  };

  switch (action) {
    case "show-pet":
      // It may be napping beside the guide, and would seem not to hear.
      return showOff("idle");
    case "wave":
      return showOff("skeletalWave");
    case "dance":
      return showOff("dance");
    case "customize":
      return opening(open.templateCreator);
    case "photo":
      return opening(open.photoCreator);
    case "video":
      return opening(open.videoCreator);
    case "game":
      return games.launchDesktopGame("rps") !== "taken";
    case "friends":
      return opening(signIn.isHubAuthenticated ? open.inviteFriends : () => shell.windows.show("welcome"));
    default:
      return false;
  }
}
