/*
 * Answers the profile channels by passing each request to the profile store, the pet switch or the
 * backup functions. Creating, activating and importing run through petSwitch, while renaming,
 * archiving, restoring and the choice of the Echomate go straight to the store and end with a
 * broadcast. Payloads arrive as unknown values, so their members are read through membersOf.
 * Export and import first ask for a folder and answer null when none is chosen.
 */
import { dialog, type OpenDialogOptions } from "electron";
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import type { Shell } from "../../../shell/main/shell";
import { membersOf } from "../../../shell/records";
import { backupTexts } from "../../backup/backup-texts";
import { exportProfileBackup } from "../../backup/main/backup-export";
import { importProfileBackup } from "../../backup/main/backup-import";
import type { profileChannels } from "../../channels";
import { readPortraitSource } from "../../files/main/portrait-source-files";
import type { PetProfileStore } from "./pet-profile-store";
import type { PetSwitch } from "./pet-switch";

/**
 * Checks only that the id is a string. Whether it has the form of a pet id, or belongs to a
 * companion, isn't decided here.
 */
function requirePetId(payload: unknown): string {
  const { petId } = membersOf(payload);
  if (typeof petId !== "string") throw new TypeError("Invalid pet profile");
  return petId;
}

interface Parts {
  shell: Shell;
  profiles: PetProfileStore;
  petSwitch: PetSwitch;
}

export function profileHandlers({ shell, profiles, petSwitch }: Parts): ChannelHandlers<typeof profileChannels> {
  const { locale, windows } = shell;
  // The broadcast waits until the change has succeeded. When the store rejects, nothing is
  // broadcast and the error goes back to the caller.
  const announce = (change: Promise<unknown>) => change.then(() => petSwitch.broadcastPetProfiles());

  /** Null when the user cancels. */
  async function chooseFolder(options: OpenDialogOptions): Promise<string | null> {
    const manager = windows.get("pets");
    shell.petWindow.giveWayToDialog();
    const choice = await (manager ? dialog.showOpenDialog(manager, options) : dialog.showOpenDialog(options));
    // A cancelled dialog, an empty list of paths and an empty path all end as null, so callers
    // have one case to test.
    return (!choice.canceled && choice.filePaths[0]) || null;
  }

  return {
    getPetProfiles: () => profiles.snapshot(),
    getPortraitSource: (payload) => readPortraitSource(profiles, membersOf(payload).petId),
    createPetProfile: (payload) => petSwitch.switchBy(() => profiles.createPet(membersOf(payload).name)),
    activatePetProfile: (payload) => petSwitch.activatePetAndReload(requirePetId(payload)),
    renamePetProfile: (payload) => announce(profiles.renamePet(membersOf(payload).petId, membersOf(payload).name)),
    archivePetProfile: (payload) => announce(profiles.archivePet(membersOf(payload).petId)),
    restorePetProfile: (payload) => announce(profiles.restorePet(membersOf(payload).petId)),
    assignEchomatePet: (payload) => announce(profiles.assignEchomate(membersOf(payload).petId)),

    async exportPetProfile(payload) {
      // Looked up before the dialog opens, because its title shows the name.
      const { id, name } = profiles.pet(requirePetId(payload));
      const destination = await chooseFolder({
        title: locale.localize(backupTexts.exportPetTitle, { name }),
        buttonLabel: locale.localize(backupTexts.exportPetButton),
        properties: ["openDirectory", "createDirectory"],
      });
      return destination === null ? null : exportProfileBackup(profiles, id, destination);
    },

    async importPetProfile() {
      // Comes before the dialog, so that a throw here ends the import before a folder is asked
      // for.
      petSwitch.assertPetSwitchAllowed();
      const backup = await chooseFolder({
        title: locale.localize(backupTexts.importPetTitle),
        buttonLabel: locale.localize(backupTexts.importPetButton),
        properties: ["openDirectory"],
      });
      if (backup === null) return null;
      return petSwitch.switchBy(() => importProfileBackup(profiles, backup));
    },
  };
}
