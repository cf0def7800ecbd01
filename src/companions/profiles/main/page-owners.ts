import type { AppWindows } from "../../../shell/main/app-windows";
import type { ChannelCall } from "../../../shell/main/channel-registry";
import type { WindowRole } from "../../../shell/window-roles";
import type { PetProfileStore } from "./pet-profile-store";

const WRITING_WINDOWS = ["pet", "rigEditor", "import"] as const;

/** Knows which companion each page was loaded for. After a switch the old pages live on for a moment, and may still save. */
export class PageOwners {
  readonly #profiles: Pick<PetProfileStore, "activePetId">;
  readonly #petIds = new Map<WindowRole, string>();

  constructor(windows: AppWindows, profiles: Pick<PetProfileStore, "activePetId">) {
    this.#profiles = profiles;
    for (const role of WRITING_WINDOWS) {
      const bind = () => this.#petIds.set(role, profiles.activePetId);
      windows.onOpened(role, ({ webContents }) => {
        bind();
        webContents.on("did-navigate", bind);
      });
    }
  }

  /** Wraps a handler that changes the active companion's files, so that it refuses the page of another companion. */
  guard<Answer>(handler: (payload: unknown, call: ChannelCall) => Answer): typeof handler {
    return (payload, call) => {
      if (this.#petIds.get(call.role) !== this.#profiles.activePetId) {
        throw new Error("The page belongs to a companion that has left the desktop");
      }
      return handler(payload, call);
    };
  }
}
