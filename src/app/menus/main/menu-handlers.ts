/*
 * Answers what pages ask for over the menu channels, by opening a window or popping up the context
 * menu. The kind of character is read at each request, so one set of handlers stays right after
 * the companion is switched.
 */
import { openNotebook } from "../../../chat/main/chat-windows";
import type { menuChannels } from "../../../companions/channels";
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import { membersOf } from "../../../shell/records";
import { CreatorInvitation } from "../../main/creator-invitation";
import type { Features } from "../../main/features";
import { showContextMenu } from "./context-menu";
import { windowOpeners } from "./open-windows";

export function menuHandlers(features: Features): ChannelHandlers<typeof menuChannels> {
  const open = windowOpeners(features);
  const { shell, companions } = features;
  const { files } = companions;
  const isVideoCharacter = () => files.currentCharacterMode === "ultra-video";
  // Created once with the handlers, as its constructor subscribes to sign-in and window events; a
  // second one would listen alongside it.
  const invitation = new CreatorInvitation(features);
  return {
    openImportWindow() {
      if (isVideoCharacter()) open.videoCreator();
      else if (files.currentCharacterMode === "template-face") open.templateCreator();
      else open.characterCreator();
    },
    reportMissingCharacter: () => invitation.extend(),
    openControlPanel: () => open.controlPanel(),
    showContextMenu: () => showContextMenu(features, "pointer"),
    showSpaceMenu: () => showContextMenu(features, "companion"),
    openConversationWindow: () => open.conversation(),
    // The payload comes from a page, so its id is looked up among the profiles, and the profile's
    // own id is what gets used.
    openNotebook: (payload) => openNotebook(shell.windows, companions.profiles.pet(membersOf(payload).petId).id),
    openRigEditor: () => (isVideoCharacter() ? open.videoCreator : open.rigEditor)(),
  };
}
