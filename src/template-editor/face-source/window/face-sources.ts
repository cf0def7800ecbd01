import { uploadFaceFitPreset } from "../../../character/face/photo-fit";
import type { FaceAlignment } from "../../../character/project/character-project";
import { type FaceFit, normalizeFaceFit } from "../../../character/project/face-fit";
import type { FaceMaterialBankPayload } from "../../../companions/files/face-bank";
import { MediaRefusal } from "../../../photo/media-refusal";
import { logFor } from "../../../shell/log";
import { type CharacterDraft, STANDARD_FACE } from "../../character-draft";
import type { EditorStatus } from "../../editor-status";
import type { EditorStore } from "../../window/editor-store";
import { singleViewFaceBank } from "../face-banks";

const log = logFor("editor");

/** A face that has been cut from a photo. */
export interface PhotoFace {
  /** A PNG. */
  dataUrl: string;
  /** Null when no person was found. */
  skinTone: string | null;
  alignment: FaceAlignment;
}

export type CropFace = (photo: File) => Promise<PhotoFace>;

/** The changes to where the draft's face comes from, and to how a photo lies on the head. */
export class FaceSources {
  /** The templates whose own face was without glasses, too, when a photo took its place. */
  readonly #bareFaced = new Set<string>();

  constructor(private readonly store: EditorStore) {}

  chooseStandard(): void {
    this.#turnTo(STANDARD_FACE, { key: "switchedStandardFace" });
  }

  chooseDesigner(): void {
    this.#turnTo({ faceSource: "face-builder" }, { key: "enteredFaceBuilder" });
  }

  /** Goes back to the photo face that the draft still holds. */
  returnToPhoto(): void {
    this.#turnTo({ faceSource: "uploaded" }, { key: "switchedPhotoFace" });
  }

  /**
   * A file that is refused, or in which nothing can be cut out, changes nothing but the messages. Whoever has turned to
   * another template or face meanwhile keeps that.
   */
  async takePhoto(file: File, crop: CropFace): Promise<void> {
    const { templateId, faceSource } = this.store.state.draft;
    const isStillWanted = () => {
      const { draft } = this.store.state;
      return draft.templateId === templateId && draft.faceSource === faceSource;
    };
    this.store.set({ photoBusy: true, error: null, status: { key: "preparingPhoto" } });
    try {
      const face = await crop(file);
      if (!isStillWanted()) return;
      const key = face.alignment.source === "mediapipe-face" ? "photoFitted" : "photoCentered";
      this.#wear(face, singleViewFaceBank(face.dataUrl), { key });
    } catch (error) {
      log.warn("Face photo processing failed:", error);
      if (!isStillWanted()) return;
      const status: EditorStatus =
        error instanceof MediaRefusal ? { key: "reason", values: { reason: [error.text] } } : { key: "photoRetry" };
      this.store.set({ error: "photoProcessingFailed", status });
    } finally {
      this.setPhotoBusy(false);
    }
  }

  /** Call with a bank of several views and the face of its front view. */
  takeFaceBank(bank: FaceMaterialBankPayload, primary: PhotoFace): void {
    this.#wear(primary, bank, { key: "viewsCreated", values: { count: bank.materials.length } });
  }

  setPhotoBusy(photoBusy: boolean): void {
    this.store.set({ photoBusy });
  }

  adjustFit(change: Partial<FaceFit>): void {
    this.store.edit({ fit: normalizeFaceFit({ ...this.store.state.draft.fit, ...change }) });
  }

  resetFit(): void {
    this.store.edit({ fit: uploadFaceFitPreset(this.store.template) });
  }

  #wear({ dataUrl, skinTone, alignment }: PhotoFace, faceBank: FaceMaterialBankPayload, status: EditorStatus): void {
    const fit = uploadFaceFitPreset(this.store.template);
    this.#turnTo({ faceSource: "uploaded", photoFace: dataUrl, skinTone, faceBank, fit, alignment }, status);
  }

  /**
   * The glasses that come with a template would hide the eyes of a photo, or sit on those that it shows. Whoever puts
   * some on a photo keeps them.
   */
  #turnTo(face: Partial<CharacterDraft> & Pick<CharacterDraft, "faceSource">, status: EditorStatus): void {
    const { template } = this.store;
    const { appearance, faceSource } = this.store.state.draft;
    const glasses = template.defaultEyewearId ?? null;
    let { eyewearId } = appearance;
    if (face.faceSource === "uploaded" && faceSource !== "uploaded") {
      if (!eyewearId) this.#bareFaced.add(template.id);
      if (eyewearId === glasses) eyewearId = null;
    } else if (face.faceSource !== "uploaded" && faceSource === "uploaded") {
      if (!this.#bareFaced.delete(template.id)) eyewearId ??= glasses;
    }
    this.store.edit({ ...face, appearance: { ...appearance, eyewearId } }, status);
  }
}
