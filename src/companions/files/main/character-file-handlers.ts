/*
 * Answers the pages' requests about the active companion's look and actions by passing them to the
 * stores. The handlers that save or delete go through `pages.guard`, and where windows have to
 * follow a change, they are told only after the store has finished, so they never show something
 * that failed to save. Reads made by the pet page also report what has been lost from the disk,
 * while other pages just get the value.
 */
import { join } from "node:path";
import { setTimeout as delay } from "node:timers/promises";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import { rigClipState } from "../../../rig/clips/stored-clips";
import type { ChannelCall, ChannelHandlers } from "../../../shell/main/channel-registry";
import type { Shell } from "../../../shell/main/shell";
import { actionChannels, characterFileChannels } from "../../channels";
import type { PageOwners } from "../../profiles/main/page-owners";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import { PET_FACE_FILE, PET_RIG_FILE } from "../companion-files";
import { parsePetImageReadyNotice } from "../picture-notice";
import type { ActionOverrideStore } from "./action-override-store";
import type { CharacterFiles } from "./character-files";
import { hadProject } from "./damaged-look";
import type { Losses } from "./losses";

/** Time for the pet page to take in the rig that was saved just before the preview. */
const PREVIEW_DELAY_MS = 32;
/** Time for the answer to reach the import window before it closes. */
const CLOSE_DELAY_MS = 50;
/**
 * In UTF-16 units: an id of length 256 passes, one of 257 is refused.
 */
const CLIP_ID_MAX_LENGTH = 256;

interface Parts {
  shell: Shell;
  profiles: PetProfileStore;
  files: CharacterFiles;
  actionOverrides: ActionOverrideStore;
  pages: PageOwners;
  losses: Losses;
}

export function closeImportWindowSoon(shell: Shell): void {
  setTimeout(() => shell.unsavedWork.closeAnyway("import"), CLOSE_DELAY_MS);
}

export function characterFileHandlers({
  shell,
  profiles,
  files,
  actionOverrides,
  pages,
  losses,
}: Parts): ChannelHandlers<typeof characterFileChannels> {
  /** The companion on the desktop plays its own actions as they are after the change. */
  async function showing<Result>(change: Promise<Result>): Promise<Result> {
    // `change` is already running when it is handed in. If it fails, the error goes to the caller
    // and nothing is pushed.
    const result = await change;
    // An action isn't part of the project, so the project is sent as it is, as the signal to load
    // the actions again. Without a project there is nothing to send.
    const project = await files.readCharacterProject();
    if (project) shell.windows.push(characterFileChannels.onCharacterProjectUpdated, project);
    return result;
  }

  /** The pet page asks only for files that it is to show. */
  const onShow =
    <Value>(thing: "face" | "rig", file: string, read: () => Promise<Value>) =>
    async (_: unknown, { role }: ChannelCall) => {
      // The read comes before the check for a loss, because reading is what puts a damaged file
      // aside.
      const value = await read();
      if (role === "pet") await losses.tellIfLost(thing, join(profiles.activeStorageRoot(), file));
      return value;
    };

  /** Whether the photo that is shown is only what the companion was before: a doll or a video had taken its place. */
  const isFormerLook = async () =>
    !(await files.readCharacterProject()) && (await hadProject(profiles.activeStorageRoot()).catch(() => false));

  return {
    getRigDocument: onShow("rig", PET_RIG_FILE, () => files.readRigDocument()),
    saveRigDocument: pages.guard((document) => files.writeRigDocument(document)),
    getCharacterProject: () => files.readCharacterProject(),
    getTemplateFaceImage: onShow("face", PET_FACE_FILE, () => files.readFaceImage()),
    getTemplateFaceBank: () => files.readFaceMaterialBank(),
    async getCachedImage(_, { role }) {
      const picture = await files.readPetImage();
      // The cheap conditions stand first, so the disk is searched for a former project only when
      // the pet page has a picture to show. The picture is returned in either case.
      if (role === "pet" && picture && (await isFormerLook())) losses.tell("look");
      return picture;
    },
    savePetImage: pages.guard((dataUrl) => files.savePetImage(dataUrl)),
    // Needs no check of the id here: the store answers an unknown template with an empty list.
    getTemplateActionOverrides: (templateId) => actionOverrides.listTemplateActionOverrides(templateId),
    saveTemplateActionOverride: pages.guard((action) => showing(actionOverrides.writeTemplateActionOverride(action))),
    deleteTemplateActionOverride: pages.guard((templateId, { values }) =>
      showing(actionOverrides.removeTemplateActionOverride(templateId, values[1])),
    ),

    async previewRigClip(clipId) {
      // A video companion ignores the request before the id is looked at, so even an invalid id
      // raises no error in this mode.
      if (files.currentCharacterMode === "ultra-video") return;
      if (typeof clipId !== "string" || clipId.length === 0 || clipId.length > CLIP_ID_MAX_LENGTH) {
        throw new TypeError("Invalid rig clip id");
      }
      const document = await files.readRigDocument();
      // A companion without a readable rig ends here too, as the optional chain gives undefined
      // and the negation makes it true.
      if (!document?.clips.some(({ id }) => id === clipId)) throw new Error("Rig clip does not exist");
      await delay(PREVIEW_DELAY_MS);
      shell.windows.push(actionChannels.onTriggerAnimation, rigClipState(clipId));
    },

    mayReplaceLook: () => shell.unsavedWork.mayBeLostIn("rigEditor"),

    saveTemplateFaceProject: pages.guard(async (payload) => {
      // When the save fails, the line after it isn't reached, and the import window stays open
      // with the user's work.
      const project = await files.saveTemplateFaceProject(payload);
      closeImportWindowSoon(shell);
      return project;
    }),

    petImageReady: pages.guard(async (payload) => {
      // A notice that can't be parsed is dropped without an error, and nothing is written or
      // shown.
      const notice = parsePetImageReadyNotice(payload);
      if (!notice) return;
      // The project is stored before the picture is announced, so a page that reads it in response
      // finds the photo character.
      await files.writeCharacterProject(createPhotoCharacterProject(new Date(), notice.speciesHint));
      shell.windows.push(characterFileChannels.onUpdatePetImage, notice.imagePath, notice.speciesHint, null);
      // Closes at once, without the delay that the template save uses.
      if (!notice.keepImportOpen) shell.unsavedWork.closeAnyway("import");
    }),
  };
}
