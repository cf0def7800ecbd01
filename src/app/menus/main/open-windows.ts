import { randomUUID } from "node:crypto";
import { hasWindow, type PageWindowRole } from "../../../shell/window-roles";
import type { Features } from "../../main/features";
import type { WindowOpeners } from "../window-openers";

/** The hub's chat when signed in to the hub, the active companion's notebook in local use. */
function openConversation({ shell, companions }: Features): void {
  const { signIn, profiles } = companions;
  if (!signIn.isLoggedInOrLocal) {
    shell.windows.show("welcome");
    return;
  }
  const query = new URLSearchParams({
    ...(signIn.isHubAuthenticated ? { mode: "echomate" } : { mode: "local-pet", pet: profiles.activePetId }),
    surface: "bubble",
    request: randomUUID(),
  });
  shell.windows.show("conversation", `/conversation?${query}`);
}

export function windowOpeners(features: Features): WindowOpeners {
  const { windows } = features.shell;
  const ifBuilt = (role: PageWindowRole, open: () => void = () => windows.show(role)) =>
    hasWindow(role) ? open : undefined;
  return {
    controlPanel: ifBuilt("controlPanel"),
    conversation: ifBuilt("conversation", () => openConversation(features)),
    characterCreator: ifBuilt("import"),
    rigEditor: ifBuilt("rigEditor"),
    inviteFriends: ifBuilt("inviteFriends"),
    newPet: ifBuilt("pets", () => windows.showPetsWindow({ create: true })),
    petManager: ifBuilt("pets"),
  };
}
