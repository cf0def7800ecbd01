import type { UltraVideoSubjectKind } from "../../../photo/cloud/full-body-reference";
import { checkImageFile } from "../../../photo/image-file";
import { imageRefusalTexts } from "../../../photo/image-file-texts";
import { MediaRefusal } from "../../../photo/media-refusal";
import { withBill } from "../../../photo/screens/photo-failure";
import { Failure } from "../../../shell/failure";
import { canConfirmedReturn, type FullBodyOrder } from "../../records/video-requests";
import { isCutoutAcceptable, wearsScreenGreen } from "../../review/cutout-review";
import { characterTexts } from "../character-texts";
import { problemTexts } from "../problem-texts";
import type { CharacterPhoto } from "./character-pictures";
import { NO_PHOTO, type PaidPictureAnswers, type StudioCharacter } from "./studio-state";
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
          isPhotoGreen: photo.wouldLoseClothes || (cutout !== null && wearsScreenGreen(cutout.review)),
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
      wouldLoseClothes: false,
      detectedSubjectKind: subjectKind,
      detectionConfidence: 0,
    };
    this.store.set({ ...NO_PHOTO, photo, subjectKind });
    if (!isLost) return this.#draw(photo, subjectKind, sourceDataUrl);
    this.store.set({ error: problemTexts.submissionUncertain });
    await this.#giveUp(requestId);
  }

  async discardCloudPicture(): Promise<void> {
    const { paidPicture } = this.store.state;
    this.store.set({ paidPicture: null });
    await paidPicture?.discard();
  }

  async keepCloudPicture(): Promise<void> {
    const { paidPicture } = this.store.state;
    this.store.set({ paidPicture: null });
    await paidPicture?.keep?.();
  }

  /** What has been paid for and neither confirmed nor given up, the latest first. */
  openOrders(): Promise<FullBodyOrder[]> {
    return this.services.main.getUltraVideoFullBodyOrders().catch((error) => {
      log.warn("The ordered pictures can't be read", error);
      return [];
    });
  }

  async confirm(): Promise<void> {
    const { character } = this.store.state;
    if (!character) return;
    await this.store.run("saving", problemTexts.saveCharacterFailed, async (signal) => {
      if (character.origin !== "saved") {
        const paidPicture = await this.#askForOthersThan(character);
        if (paidPicture) return { paidPicture };
        await this.#save(character);
      }
      if (!signal.aborted) this.services.goTo("actions");
      return {};
    });
  }

  async #save({ orderId, ...character }: StudioCharacter): Promise<void> {
    const { subjectKind, sourceDataUrl, cutoutDataUrl, greenScreenDataUrl, width, height, isPaid } = character;
    const pictures = { subjectKind, sourceDataUrl, cutoutDataUrl, greenScreenDataUrl, width, height, isPaid };
    await this.services.main.saveUltraVideoCharacterMother(pictures);
    if (orderId) await this.#giveUp(orderId);
  }

  /** The studio has room for one character: the pictures of other photos, which may be on their way, would have to go. */
  async #askForOthersThan({ orderId }: StudioCharacter): Promise<PaidPictureAnswers | null> {
    const others = (await this.openOrders()).filter(({ requestId, isLost }) => requestId !== orderId && !isLost);
    const [latest] = others;
    if (!latest) return null;
    return {
      keep: () => this.takeUp(latest),
      discard: async () => {
        for (const { requestId } of others) await this.#giveUp(requestId);
        await this.confirm();
      },
    };
  }

  /** A picture that has been paid for goes only when the user says so, also one that is saved: the next takes its place. */
  async #replaceCharacter(replace: () => Promise<void> | void): Promise<void> {
    const { character } = this.store.state;
    if (!character?.isPaid) return replace();
    if (character.origin === "saved" && (await this.#canReturn())) return replace();
    const discard = async () => {
      this.store.set({ character: null });
      if (character.orderId) await this.#giveUp(character.orderId);
      await replace();
    };
    this.store.set({ paidPicture: { discard } });
  }

  /** Whether the saved character is kept, and can come back with its videos. */
  async #canReturn(): Promise<boolean> {
    const stored = await this.services.main.getStoredVideoCharacters().catch(() => []);
    return stored.some(canConfirmedReturn);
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
      const cloudConsent = orderedCopy === undefined;
      const request = { requestId, sourceDataUrl, subjectKind, cloudConsent, rightsConfirmed: true } as const;
      const picture = main.generateUltraVideoFullBody(request);
      const { dataUrl, requestId: orderId } = await picture.catch(async (error) => {
        if (!signal.aborted) await this.#forgetLost(sourceDataUrl);
        throw error;
      });
      report(100);
      const cutout = await prepareCharacterCutout(dataUrl, subjectKind, signal).catch(async (cause) => {
        signal.throwIfAborted();
        if (!(cause instanceof MediaRefusal))
          throw new Failure("picture-not-prepared", { cause, mayBeBilled: true, isRetryFree: true });
        // There is nobody in it, and it must not take the place of a better one.
        await this.#giveUp(orderId);
        throw new MediaRefusal(withBill(cause.text));
      });
      signal.throwIfAborted();
      notifyIfHidden(characterTexts.characterGeneratedTitle);
      const order = { origin: "cloud", orderId, isPaid: true } as const;
      return { character: { ...cutout, subjectKind, sourceDataUrl: photo.sourceDataUrl, ...order } };
    });
  }

  /** The user is being told of it, and needn't hear of it again at the next visit. */
  async #forgetLost(photo: string): Promise<void> {
    const orders = await this.openOrders();
    for (const { requestId, sourceDataUrl, isLost } of orders)
      if (isLost && sourceDataUrl === photo) await this.#giveUp(requestId);
  }

  #giveUp(orderId: string): Promise<void> {
    return this.services.main
      .giveUpUltraVideoFullBody(orderId)
      .catch((error) => log.warn("A picture that was given up stays", error));
  }
}
