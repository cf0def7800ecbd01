import { randomUUID } from "node:crypto";
import { screen } from "electron";
import type { DesktopGameId, GameLaunch } from "../../companions/games/desktop-games";
import type { Companions } from "../../companions/main/companions";
import { profileTexts } from "../../companions/profiles/profile-texts";
import { desktopGameId, isSafeIdentifier, safeIdentifier } from "../../hub/values";
import type { AppWindows } from "../../shell/main/app-windows";
import type { ChannelHandlers } from "../../shell/main/channel-registry";
import { CONVERSATION_SIZE } from "../../shell/main/page-window-options";
import { boundsBesidePet, centerOf } from "../../shell/window-geometry";
import type { chatChannels } from "../channels";
import type { PetSide } from "../chat-route";

const routeWith = (query: Record<string, string>) => `/conversation?${new URLSearchParams(query)}`;

function sideOfPet(windows: AppWindows): PetSide {
  const pet = windows.get("pet")?.getBounds();
  if (!pet) return "right";
  const card =
    windows.get("conversation")?.getBounds() ??
    boundsBesidePet(CONVERSATION_SIZE, pet, screen.getDisplayMatching(pet).workArea);
  return centerOf(pet).x < centerOf(card).x ? "left" : "right";
}

function showConversation(windows: AppWindows, query: Record<string, string>): void {
  windows.show("conversation", routeWith({ ...query, side: sideOfPet(windows) }));
}

/** Any companion's own notebook, also while signed in to the hub. */
export function openNotebook(windows: AppWindows, petId: string): void {
  showConversation(windows, { mode: "local-pet", pet: petId });
}

/**
 * The hub's chat when signed in to the hub, the active companion's notebook in local use. The Echomate has no notebook:
 * it gets the bubble, which offers the sign-in.
 */
export function openConversation(windows: AppWindows, { signIn, profiles }: Companions): void {
  const { id: pet, isEchomate } = profiles.pet(profiles.activePetId);
  if (!signIn.isLoggedInOrLocal) windows.show("welcome");
  else if (signIn.isHubAuthenticated) showConversation(windows, { mode: "echomate", surface: "bubble" });
  else if (isEchomate) showConversation(windows, { mode: "local-pet", pet, surface: "bubble" });
  else openNotebook(windows, pet);
}

/**
 * The new companion's notebook opens with its first look, since until then the creator is in use. Nothing happens when
 * the user would rather keep what the creator has not applied yet.
 */
async function makeNotebookCompanion(companions: Companions): Promise<void> {
  const { shell, profiles, petSwitch, files } = companions;
  const name = shell.locale.localize(profileTexts.furtherPetName, { number: profiles.snapshot().pets.length + 1 });
  const made = await petSwitch.switchBy(() => profiles.createPet(name));
  if (!made) return;
  // The look that is told of may be that of a companion which has taken the desktop meanwhile.
  files.once("projectChanged", () => {
    if (profiles.activePetId === made.activePetId) openConversation(shell.windows, companions);
  });
}

export function chatHandlers(
  companions: Companions,
  launchGame: (gameId: DesktopGameId, hubSessionId: string) => GameLaunch,
): ChannelHandlers<typeof chatChannels> {
  const { windows } = companions.shell;
  return {
    makeNotebookCompanion: () => makeNotebookCompanion(companions),
    closeConversationWindow: () => windows.get("conversation")?.close(),
    openFriendGame: (gameId, { values: [, hubSessionId] }) =>
      launchGame(desktopGameId.parse(gameId), safeIdentifier.parse(hubSessionId)),
    openFriendsWindow(friendId) {
      // The request makes the address a new one, so that an open page turns to the same friend once more.
      const request = randomUUID();
      windows.show("friends", routeWith({ ...(isSafeIdentifier(friendId) && { target: friendId }), request }));
    },
  };
}
