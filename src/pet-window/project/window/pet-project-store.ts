import type { CharacterProject } from "../../../character/project/character-project";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import type { photoActionPackChannels } from "../../../companions/channels";
import type { SpeciesHint } from "../../../companions/files/picture-notice";
import { migrateRigDocument } from "../../../rig/document/migrate";
import type { RigDocument } from "../../../rig/document/rig-document";
import type { BridgeOf } from "../../../shell/channel-table";
import { logFor } from "../../../shell/log";
import type { Picture } from "../../../shell/window/surface";
import type { RigResolution } from "../../canvas/window/canvas-driver";
import { bareProjectLoad, type CharacterFilesBridge, loadPetProject, type PetProjectLoad } from "./load-pet-project";
import { firstPhotoRig, hasPoseModel } from "./photo-rig";

const log = logFor("pet");

export type PetProjectBridge = CharacterFilesBridge & BridgeOf<typeof photoActionPackChannels>;

export interface ShownProject extends PetProjectLoad {
  /** Counts the pictures that were pushed to the window. */
  imageRevision: number;
}

/** Moves a rig's joints to where the models see them. The function comes from a higher floor. */
export type RigRefiner = (picture: Picture, rig: RigDocument) => Promise<RigDocument>;

/** The pet window's copy of the active companion's character, kept up to date by what the main process pushes. */
export class PetProjectStore {
  readonly #files: PetProjectBridge;
  readonly #onChange: (shown: ShownProject) => void;
  readonly #subscriptions: (() => void)[];
  #shown: ShownProject | null = null;
  /** Grows whenever the character is replaced, so that a load which began before that can be dropped. */
  #generation = 0;
  #imageRevision = 0;

  constructor(files: PetProjectBridge, onChange: (shown: ShownProject) => void) {
    this.#files = files;
    this.#onChange = onChange;
    this.#subscriptions = [
      files.onUpdatePetImage((...values) => this.#takePicture(...values)),
      files.onRigUpdated((document) => this.#takeRig(migrateRigDocument(document))),
      files.onCharacterProjectUpdated((project) => this.#takeProject(project)),
      files.onPhotoProductionUpdated(() => void this.#followActionPack()),
    ];
    void this.#load("加载桌宠工程失败:");
  }

  stop(): void {
    this.#generation++;
    for (const unsubscribe of this.#subscriptions) unsubscribe();
  }

  /** Builds and saves the rig of a picture that came without one. Rejects when it can't be saved. */
  async resolveRig(resolution: RigResolution, refine: RigRefiner): Promise<void> {
    const { image, imageSrc, imageRevision } = resolution;
    if (this.#shown?.image !== imageSrc || this.#shown.imageRevision !== imageRevision) return;
    const rig = firstPhotoRig(image, this.#shown.project, resolution);
    this.#takeRig(rig);
    await this.#files.saveRigDocument(rig);
    if (!hasPoseModel(rig.rig.species)) return;

    const generation = this.#generation;
    try {
      const refined = await refine(image, rig);
      // Meanwhile another picture may have come, or the user may have saved a rig of their own.
      if (generation !== this.#generation || this.#shown.rig !== rig) return;
      this.#takeRig(refined);
      await this.#files.saveRigDocument(refined);
    } catch (error) {
      log.warn("The photo keeps the skeleton fitted to its outline; its keypoints were not found:", error);
    }
  }

  async #load(failure: string): Promise<void> {
    const generation = ++this.#generation;
    try {
      const load = await loadPetProject(this.#files);
      if (generation !== this.#generation) return;
      this.#show(load);
      await this.#followActionPack();
    } catch (error) {
      log.error(failure, error);
    }
  }

  #takePicture(image: string, speciesHint: SpeciesHint, document: RigDocument | null): void {
    const project = createPhotoCharacterProject(new Date(), speciesHint);
    this.#generation++;
    this.#imageRevision++;
    this.#show({ ...bareProjectLoad(project), image, rig: migrateRigDocument(document) });
  }

  #takeRig(rig: RigDocument | null): void {
    if (this.#shown?.project.mode !== "photo-rig") return;
    // The window's own save is pushed back to it, and cutting the picture apart again would take a second.
    if (JSON.stringify(rig) !== JSON.stringify(this.#shown.rig)) this.#show({ ...this.#shown, rig });
  }

  #takeProject(project: CharacterProject): void {
    if (project.mode === "photo-rig" && this.#shown?.project.mode === "photo-rig") {
      this.#generation++;
      this.#show({ ...this.#shown, project });
    } else {
      void this.#load("同步角色工程失败:");
    }
  }

  async #followActionPack(): Promise<void> {
    if (this.#shown?.project.mode !== "photo-rig") return;
    const generation = this.#generation;
    try {
      const photoActionPackUrl = await this.#files.getPhotoActionPackUrl();
      const shown = this.#shown;
      if (generation !== this.#generation || shown.project.mode !== "photo-rig") return;
      if (photoActionPackUrl !== (shown.photoActionPackUrl ?? null)) this.#show({ ...shown, photoActionPackUrl });
    } catch (error) {
      log.warn("The photo's action pack could not be asked for:", error);
    }
  }

  #show(load: PetProjectLoad): void {
    this.#shown = { ...load, imageRevision: this.#imageRevision };
    this.#onChange(this.#shown);
  }
}
