/*
 * Gives menus, tray and handlers one set of functions for opening windows, so that none of them
 * needs to know window names or routes.
 */
import { openConversation } from "../../../chat/main/chat-windows";
import type { Features } from "../../main/features";
import type { WindowOpeners } from "../window-openers";

export function windowOpeners(features: Features): WindowOpeners {
  const { windows } = features.shell;
  return {
    controlPanel: () => windows.show("controlPanel"),
    conversation: () => openConversation(windows, features.companions),
    // The four creators share the window "import" and differ only in the route; without one, it
    // opens at its usual page.
    characterCreator: () => windows.show("import"),
    templateCreator: () => windows.show("import", "/import?with=template"),
    photoCreator: () => windows.show("import", "/import?with=photo"),
    videoCreator: () => windows.show("import", "/ultra-video"),
    rigEditor: () => windows.show("rigEditor"),
    inviteFriends: () => windows.show("inviteFriends"),
    newPet: () => windows.showPetsWindow({ create: true }),
    petManager: () => windows.show("pets"),
  };
}
