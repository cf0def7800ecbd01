import { useEffect, useState } from "react";
import { failureText } from "../../../shell/failure";
import { formatMessage, type LocaleRow } from "../../../shell/texts";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { usePushedValue } from "../../../shell/window/use-pushed-value";
import { characterFileChannels, profileChannels } from "../../channels";
import { normalizePetName, type PetProfileSnapshot } from "../../profiles/pet-profile";
import { profileRefusals } from "../../profiles/profile-texts";
import { petManagerTexts } from "../manager-texts";

export type ManagerWords = Record<keyof typeof petManagerTexts, string>;
/** Put into words when it is shown, so that it follows a change of language. */
type Message = (words: ManagerWords) => string;

export type Profiles = ReturnType<typeof useProfiles>;

/** The companions, and the changes that the manager can ask for: one at a time, each with its report to the user. */
export function useProfiles() {
  const bridge = bridgeFor(profileChannels);
  // Every change is pushed before its request returns.
  const snapshot = usePushedValue(bridge.getPetProfiles, bridge.onPetProfilesChanged, null);
  const [busy, setBusy] = useState<string | null>(null);
  const [error, setError] = useState<LocaleRow | null>(null);
  const [notice, setNotice] = useState<{ key: string; say: Message } | null>(null);

  // A new companion that has got its look need not be asked for one any longer.
  useEffect(
    () =>
      bridgeFor(characterFileChannels).onCharacterProjectUpdated(() =>
        setNotice((shown) => (shown?.key === "create" ? null : shown)),
      ),
    [],
  );

  function clearMessages() {
    setError(null);
    setNotice(null);
  }

  /** Resolves to whether it was done: not when it failed, nor when the user cancelled its dialog. */
  async function run<Answer extends PetProfileSnapshot | string>(
    key: string,
    ask: () => Promise<Answer | null>,
    report?: (words: ManagerWords, answer: Answer) => string,
  ): Promise<boolean> {
    setBusy(key);
    clearMessages();
    try {
      const answer = await ask();
      if (answer === null) return false;
      if (report) setNotice({ key, say: (words) => report(words, answer) });
      return true;
    } catch (failure) {
      setError(failureText(failure, profileRefusals, petManagerTexts.actionFailed));
      return false;
    } finally {
      setBusy(null);
    }
  }

  async function withName(text: string, change: (name: string) => Promise<boolean>): Promise<boolean> {
    const name = normalizePetName(text);
    if (name === null) setError(petManagerTexts.emptyName);
    return name !== null && change(name);
  }

  return {
    snapshot,
    /** The key of the change that is running. */
    busy,
    error: snapshot === null ? petManagerTexts.loadFailed : error,
    notice: notice?.say,
    clearMessages,
    create: (text: string) =>
      withName(text, (name) =>
        run(
          "create",
          () => bridge.createPetProfile(name),
          (words) => formatMessage(words.created, { name }),
        ),
      ),
    rename: (petId: string, text: string) =>
      withName(text, (name) =>
        run(
          `rename-${petId}`,
          () => bridge.renamePetProfile(petId, name),
          (words) => words.renamed,
        ),
      ),
    activate: (petId: string) => run(petId, () => bridge.activatePetProfile(petId)),
    assignEchomate: (petId: string) => run(`echomate-${petId}`, () => bridge.assignEchomatePet(petId)),
    archive: (petId: string) =>
      run(
        `archive-${petId}`,
        () => bridge.archivePetProfile(petId),
        (words) => words.archived,
      ),
    restore: (petId: string) =>
      run(
        `restore-${petId}`,
        () => bridge.restorePetProfile(petId),
        (words) => words.restored,
      ),
    exportBackup: (petId: string) =>
      run(
        `export-${petId}`,
        () => bridge.exportPetProfile(petId),
        (words, path) => words.exported + path,
      ),
    importBackup: () => run("import", bridge.importPetProfile, (words) => words.imported),
  };
}
