import type { UltraVideoSubjectKind } from "../../../photo/cloud/full-body-reference";
import { checkImageFile } from "../../../photo/image-file";
import { imageRefusalTexts } from "../../../photo/image-file-texts";
import type { FullBodyOrder } from "../../records/video-requests";
import { isCutoutAcceptable, wearsScreenGreen } from "../../review/cutout-review";
import { characterTexts } from "../character-texts";
import { problemTexts } from "../problem-texts";
import type { CharacterPhoto } from "./character-pictures";
import { NO_PHOTO } from "./studio-state";
import { createUltraRequestId, log, type StudioServices, type StudioStore } from "./studio-store";

/** From this confidence on, a photo that was detected as a pet's can't be declared a person's. */
const CERTAIN_PET = 0.5;

/** The steps of the character page, from a photo to the saved character. */
export class CharacterMaker {
  constructor(
    private readonly store: StudioStore,
    private readonly services: StudioServices,
  ) {}

  /** A file that is plainly no photo leaves the present photo and character in place. */
  async choosePhoto(file: File): Promise<void> {
    const refusal = checkImageFile(file);
    if (refusal) return this.store.set({ error: imageRefusalTexts[refusal], notice: null });
    await this.#replaceCharacter(() => {
      this.store.set(NO_PHOTO);
      return this.store.run("photo", problemTexts.photoProcessingFailed, async (signal) => {
        const photo = await this.services.readCharacterPhoto(file, signal);
        return { photo, subjectKind: photo.detectedSubjectKind };
      });
    });
  }

  chooseSubject(subjectKind: UltraVideoSubjectKind): void {
    const { photo, subjectKind: chosen } = this.store.state;
    if (!photo || subjectKind === chosen) return;
    if (photo.detectedSubjectKind === "pet" && subjectKind === "human" && photo.detectionConfidence >= CERTAIN_PET)
      this.store.set({ error: problemTexts.detectedPetMismatch });
    else {
      const chosenAnew = { ...NO_PHOTO, photo, subjectKind, error: null, notice: null };
      void this.#replaceCharacter(() => this.store.set(chosenAnew));
    }
  }

  /** Leads back to the question whether a picture is to be paid for. */
  createAgain(): void {
    void this.#replaceCharacter(() => this.store.set({ character: null }));
  }

  /** Tries the photo as it is. Nothing leaves the computer. */
  async cutOut(): Promise<void> {
    const { photo, subjectKind } = this.store.state;
    if (!photo || !subjectKind) return;
    const { sourceDataUrl } = photo;
    await this.store.run("cutout", problemTexts.characterCreationFailed, async (signal, report) => {
      const cutout = await this.services
        .prepareCharacterCutout(sourceDataUrl, subjectKind, signal, (progress) => report(5 + 0.9 * progress))
        .catch((error) => {
          if (!signal.aborted) log.warn("The photo's subject could not be cut out", error);
          return null;
        });
      if (!cutout || !isCutoutAcceptable(cutout.review, subjectKind))
        return {
          photoIssues: cutout?.review.issueCodes ?? [],
          isPhotoGreen: cutout !== null && wearsScreenGreen(cutout.review),
        };
      return { character: { ...cutout, subjectKind, sourceDataUrl, origin: "original" } };
    });
  }

  /** Has the cloud draw the whole body: one paid picture. */
  async completeInCloud(): Promise<void> {
    const { photo, subjectKind, consent } = this.store.state;
    if (!photo || !subjectKind || !consent) return;
    this.store.set({ consent: false });
    await this.#draw(photo, subjectKind);
  }

  /** Shows what was ordered in an earlier visit. Nothing is paid again. */
  async takeUp({ requestId, sourceDataUrl, subjectKind, isLost }: FullBodyOrder): Promise<void> {
    const photo = {
      sourceDataUrl,
      byteSize: (sourceDataUrl.length * 3) / 4,
      hasTransparency: false,
      detectedSubjectKind: subjectKind,
      detectionConfidence: 0,
    };
    this.store.set({ ...NO_PHOTO, photo, subjectKind });
    if (!isLost) return this.#draw(photo, subjectKind, sourceDataUrl);
    this.store.set({ error: problemTexts.submissionUncertain });
    await this.#giveUp(requestId);
  }

  async discardCloudPicture(): Promise<void> {
    const { character, afterDiscarding } = this.store.state;
    this.store.set({ character: null, afterDiscarding: null });
    if (character?.orderId) await this.#giveUp(character.orderId);
    await afterDiscarding?.();
  }

  keepCloudPicture(): void {
    this.store.set({ afterDiscarding: null });
  }

  async confirm(): Promise<void> {
    const { character } = this.store.state;
    if (!character) return;
    const { origin, subjectKind, sourceDataUrl, cutoutDataUrl, greenScreenDataUrl, width, height, isPaid } = character;
    await this.store.run("saving", problemTexts.saveCharacterFailed, async (signal) => {
      const pictures = { subjectKind, sourceDataUrl, cutoutDataUrl, greenScreenDataUrl, width, height, isPaid };
      if (origin !== "saved") await this.services.main.saveUltraVideoCharacterMother(pictures);
      if (!signal.aborted) this.services.goTo("actions");
      return {};
    });
  }

  /** A picture that has been paid for goes only when the user says so, also one that is saved: the next takes its place. */
  async #replaceCharacter(replace: () => Promise<void> | void): Promise<void> {
    if (this.store.state.character?.isPaid) this.store.set({ afterDiscarding: replace });
    else await replace();
  }

  async #draw(photo: CharacterPhoto, subjectKind: UltraVideoSubjectKind, orderedCopy?: string): Promise<void> {
    const { main, cloudCopyOf, prepareCharacterCutout, notifyIfHidden } = this.services;
    await this.store.run("full-body", problemTexts.characterCreationFailed, async (signal, report) => {
      const sourceDataUrl = orderedCopy ?? (await cloudCopyOf(photo, signal));
      signal.throwIfAborted();
      const requestId = createUltraRequestId();
      signal.addEventListener("abort", () => {
        main
          .cancelUltraVideoFullBodyGeneration(requestId)
          .catch((error) => log.warn("The wait for a picture was not ended", error));
      });
      const request = { requestId, sourceDataUrl, subjectKind, cloudConsent: true, rightsConfirmed: true } as const;
      const { dataUrl, requestId: orderId } = await main.generateUltraVideoFullBody(request);
      report(100);
      const cutout = await prepareCharacterCutout(dataUrl, subjectKind, signal).catch(async (error) => {
        // There is nobody in it, and it must not take the place of a better one.
        if (!signal.aborted) await this.#giveUp(orderId);
        throw error;
      });
      signal.throwIfAborted();
      notifyIfHidden(characterTexts.characterGeneratedTitle);
      const order = { origin: "cloud", orderId, isPaid: true } as const;
      return { character: { ...cutout, subjectKind, sourceDataUrl: photo.sourceDataUrl, ...order } };
    });
  }

  #giveUp(orderId: string): Promise<void> {
    return this.services.main
      .giveUpUltraVideoFullBody(orderId)
      .catch((error) => log.warn("A picture that was given up stays", error));
  }
}
