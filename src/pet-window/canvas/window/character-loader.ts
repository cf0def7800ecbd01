import type { TemplateFaceLayers } from "../../../character/face/window/template-face-layers";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import { logFor } from "../../../shell/log";
import { BodyArt } from "../../figure/window/body-art";
import { loadFaceLayers } from "../../figure/window/load-face-layers";
import { SpritePlayer } from "../../sprites/window/sprite-player";
import { SpriteRuntime } from "../../sprites/window/sprite-runtime";
import type { AssetLoads } from "../asset-loads";
import type { CharacterLook } from "./character-look";
import { KeptLoad } from "./kept-load";
import { RoomClothesLoader } from "./room-clothes-loader";
import { SharedLoads } from "./shared-loads";

const log = logFor("pet");

/** A look with its pictures loaded. */
export interface PetCharacter {
  readonly look: CharacterLook;
  readonly body: BodyArt;
  readonly face: TemplateFaceLayers | null;
  readonly roomClothesLoader: RoomClothesLoader;
  /** Null without a sprite pack, and until its manifest has been read. */
  sprites: SpritePlayer | null;
}

function bodyInputs(look: CharacterLook): unknown[] {
  const { templateRecolor, cutoutPartAssets, templateHairstyle, templateFace } = look;
  return [
    ...[look.imageSrc, look.imageRevision, look.rigDocument, look.isPhotoProject, look.skeletalOverlayImageSrc],
    look.templateForegroundImageSrc ?? templateFace?.foregroundImageSrc,
    templateHairstyle && look.templateHeadMaskImageSrc,
    templateHairstyle?.material.assetPath,
    JSON.stringify([templateRecolor, cutoutPartAssets]),
  ];
}

function spriteInputs({
  spritePackManifestSrc,
  spriteActionOverrides,
  templateRecolor,
  templateHairstyle,
}: CharacterLook): unknown[] {
  const versions = spriteActionOverrides?.map(({ actionId, source }) => [actionId, source.generatedAt]);
  return [spritePackManifestSrc, Boolean(templateHairstyle), JSON.stringify([versions, templateRecolor])];
}

function faceInputs({ templateFace: face }: CharacterLook): unknown[] {
  const photos = face?.materials.map(({ imageSrc }) => imageSrc) ?? [];
  return [JSON.stringify([face?.sewn, face?.printed, face?.fit, face?.slot]), face?.imageSrc, photos.length, ...photos];
}

/** A game may show the same companion on several canvases, which then share one body and one face. */
const bodies = new SharedLoads<BodyArt>((body) => body.release());
const faces = new SharedLoads<TemplateFaceLayers>(() => {});

const borrowBody = (look: CharacterLook) => {
  const inputs = bodyInputs(look);
  return bodies.borrow(inputs, () => BodyArt.load(look));
};

async function borrowWholeBody(look: CharacterLook): Promise<BodyArt | null> {
  let body: BodyArt | null = null;
  try {
    body = await borrowBody(look);
    await body.complete();
    return body;
  } catch (error) {
    log.error("The clothes for a room are missing:", error);
    if (body) bodies.giveBack(body);
    return null;
  }
}

/**
 * Loads the looks that one canvas is given. The old character stays until the new one is complete enough to be shown,
 * and what two looks have in common is not loaded again.
 */
export class CharacterLoader {
  readonly #engine: AnimationEngine;
  readonly #loads: AssetLoads;
  readonly #onShown: (character: PetCharacter) => void;
  readonly #body = new KeptLoad<BodyArt>((body) => bodies.giveBack(body));
  readonly #face = new KeptLoad<TemplateFaceLayers | null>((face) => face && faces.giveBack(face));
  readonly #sprites = new KeptLoad<SpriteRuntime | null>((runtime) => runtime?.release());
  readonly #roomClothesLoader = new RoomClothesLoader(
    (look) => this.#loads.track(borrowWholeBody(look)),
    (body) => bodies.giveBack(body),
  );
  #generation = 0;
  #hasShown = false;

  /** `onShown` must stop drawing the character that it was given before. */
  constructor(engine: AnimationEngine, loads: AssetLoads, onShown: (character: PetCharacter) => void) {
    this.#engine = engine;
    this.#loads = loads;
    this.#onShown = onShown;
  }

  /** Whether the look differs from the one shown only in what is drawn live, such as its face and its glasses. */
  holdsPicturesOf(look: CharacterLook): boolean {
    return this.#body.isShowing(bodyInputs(look)) && this.#sprites.isShowing(spriteInputs(look));
  }

  /** Settles when all of the look is loaded, or another has taken its place. Failures are logged. */
  show(look: CharacterLook): Promise<void> {
    return this.#loads
      .track(this.#load(look, ++this.#generation))
      .catch((error) => log.error("The character could not be loaded:", error));
  }

  /** Frees the character and drops what is still loading. */
  clear(): void {
    this.#generation++;
    this.#hasShown = false;
    this.#roomClothesLoader.clear();
    for (const kept of [this.#body, this.#face, this.#sprites]) kept.clear();
  }

  async #load(look: CharacterLook, generation: number): Promise<void> {
    const { templateFace } = look;
    const opening = this.#sprites.want(spriteInputs(look), (signal) => this.#openSprites(look, signal));
    const ofFace = faceInputs(look);
    const [body, face] = await Promise.all([
      this.#body.want(bodyInputs(look), () => borrowBody(look)),
      this.#face.want(ofFace, async () =>
        templateFace ? faces.borrow(ofFace, () => loadFaceLayers(templateFace)) : null,
      ),
    ]);
    if (generation !== this.#generation) return;

    const character: PetCharacter = { look, body, face, roomClothesLoader: this.#roomClothesLoader, sprites: null };
    const joining = opening.then((runtime) => {
      character.sprites = runtime && new SpritePlayer(this.#engine, runtime, look, face);
    });
    // The first doll is shown as soon as possible. A later one waits for its layers, so that it is never seen half
    // dressed, and a photo waits until it can be posed.
    if (this.#hasShown || body.isPhoto) {
      await Promise.all([
        body.isPhoto ? body.complete() : body.addLayers(),
        joining.then(() => character.sprites?.preload([this.#engine.getBodyState()])),
      ]);
      if (generation !== this.#generation) return;
    }

    this.#hasShown = true;
    this.#onShown(character);
    this.#face.replaceShown();
    await Promise.all([
      this.#body.replaceShown() && body.complete(),
      this.#sprites.replaceShown() && joining.then(() => character.sprites?.preload()),
    ]);
  }

  async #openSprites(look: CharacterLook, signal: AbortSignal): Promise<SpriteRuntime | null> {
    if (!look.spritePackManifestSrc) return null;
    try {
      return await SpriteRuntime.open(look.spritePackManifestSrc, look, this.#loads, signal);
    } catch (error) {
      if (!signal.aborted) log.error("The template's sprite pack could not be loaded:", error);
      return null;
    }
  }
}
