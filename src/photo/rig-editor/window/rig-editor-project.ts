import type { CharacterProject } from "../../../character/project/character-project";
import { migrateCharacterProject } from "../../../character/project/project-migration";
import { fitAnySpecies } from "../../../pet-window/figure/window/body-art";
import type { CharacterFilesBridge } from "../../../pet-window/project/window/load-pet-project";
import { firstPhotoRig, hasPoseModel } from "../../../pet-window/project/window/photo-rig";
import { migrateRigDocument } from "../../../rig/document/migrate";
import type { RigDocument } from "../../../rig/document/rig-document";
import { ExplainedFailure, failureText } from "../../../shell/failure";
import { logFor } from "../../../shell/log";
import type { LocaleRow } from "../../../shell/texts";
import { loadImage } from "../../../shell/window/load-image";
import { rigEditorTexts } from "../rig-editor-texts";

const log = logFor("rig-editor");

type TextKey = keyof typeof rigEditorTexts;

export interface RigEditorView {
  image: string | null;
  rig: RigDocument | null;
  /** What happened last to the stored project. */
  status: TextKey;
  hasUnsavedEdits: boolean;
  error: LocaleRow | null;
}

export const LOADING_VIEW: RigEditorView = {
  image: null,
  rig: null,
  status: "loading",
  hasUnsavedEdits: false,
  error: null,
};

/** The stored files as they are: unlike the pet window, the editor is never given a template's body or rig. */
async function loadRigEditorProject(files: CharacterFilesBridge) {
  const [image, rig, project] = await Promise.all([
    files.getCachedImage(),
    files.getRigDocument(),
    files.getCharacterProject(),
  ]);
  return { image, rig: migrateRigDocument(rig), project: migrateCharacterProject(project) };
}

interface FirstRig {
  rig: RigDocument;
  status: TextKey;
}

/** Fitted to the picture's outline, then to the joints that a model finds, if one does. */
async function buildInitialPhotoRig(address: string, project: CharacterProject | null): Promise<FirstRig> {
  const picture = await loadImage(address).catch(() => {
    throw new ExplainedFailure(rigEditorTexts.unreadablePicture);
  });
  const fitted = firstPhotoRig(picture, project, fitAnySpecies(picture));
  if (!hasPoseModel(fitted.rig.species)) return { rig: fitted, status: "built" };
  try {
    const { refinePhotoRigDocument } = await import("../../person/window/automatic-rigging");
    const rig = await refinePhotoRigDocument(picture, fitted);
    return { rig, status: rig.rig.automation.keypointSource === "heuristic" ? "builtByOutline" : "built" };
  } catch (error) {
    log.warn("The photo could not be rigged; the skeleton fitted to its outline stays:", error);
    return { rig: fitted, status: "builtByOutline" };
  }
}

/** A rig that can't be stored is shown all the same: the user can save it when there is room again. */
async function storeFirstRig(files: CharacterFilesBridge, first: FirstRig): Promise<Partial<RigEditorView>> {
  try {
    await files.saveRigDocument(first.rig);
    return first;
  } catch (error) {
    log.warn("The first rig could not be stored:", error);
    return { rig: first.rig, status: "saveFailed", error: failureText(error, {}, rigEditorTexts.saveFailed) };
  }
}

/** Loads the project and gives a picture that has no rig its first one. Each step is told as a change of the view. */
export async function openRigEditorProject(
  files: CharacterFilesBridge,
  show: (change: Partial<RigEditorView>) => void,
  signal: AbortSignal,
): Promise<void> {
  try {
    const { image, rig, project } = await loadRigEditorProject(files);
    if (signal.aborted) return;
    if (project?.mode === "template-face") return show({ status: "fixedSkeleton" });
    if (!image) return show({ status: "noPicture" });
    if (rig) return show({ image, rig, status: "loaded" });

    show({ image, status: "building" });
    const first = await buildInitialPhotoRig(image, project);
    // The models take seconds, in which a rig may have been saved elsewhere, or another picture.
    const now = await loadRigEditorProject(files);
    if (now.rig || now.image !== image) return openRigEditorProject(files, show, signal);
    show(await storeFirstRig(files, first));
  } catch (error) {
    log.warn("The rig editor could not open its project:", error);
    show({ status: "cannotLoad", error: failureText(error, {}, rigEditorTexts.loadFailed) });
  }
}

/** What a rig that was saved elsewhere, or taken away, changes in the view. */
export function viewAfterRigUpdate(document: unknown): Partial<RigEditorView> {
  const rig = migrateRigDocument(document);
  return rig ? { rig, status: "synced", error: null } : { rig, status: "rigExpired" };
}

/** A failure is passed on to the editor, which says what to do about it. */
export async function saveEditedRig(
  files: CharacterFilesBridge,
  document: RigDocument,
  show: (change: Partial<RigEditorView>) => void,
): Promise<void> {
  show({ status: "saving", error: null });
  try {
    await files.saveRigDocument(document);
    show({ rig: document, status: "saved" });
  } catch (error) {
    show({ status: "saveFailed" });
    throw error;
  }
}
