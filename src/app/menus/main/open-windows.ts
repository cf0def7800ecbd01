import { openConversation } from "../../../chat/main/chat-windows";
import { hasWindow, type PageWindowRole } from "../../../shell/window-roles";
import type { Features } from "../../main/features";
import type { WindowOpeners } from "../window-openers";

export function windowOpeners(features: Features): WindowOpeners {
  const { windows } = features.shell;
  const ifBuilt = (role: PageWindowRole, open: () => void = () => windows.show(role)) =>
    hasWindow(role) ? open : undefined;
  return {
    controlPanel: ifBuilt("controlPanel"),
    conversation: ifBuilt("conversation", () => openConversation(windows, features.companions)),
    characterCreator: ifBuilt("import"),
    videoCreator: ifBuilt("import", () => windows.show("import", "/ultra-video")),
    photoCreator: ifBuilt("import"),
    rigEditor: ifBuilt("rigEditor"),
    inviteFriends: ifBuilt("inviteFriends"),
    newPet: ifBuilt("pets", () => windows.showPetsWindow({ create: true })),
    petManager: ifBuilt("pets"),
  };
}
