import type { TemplateFaceLayers } from "../../../character/face/window/template-face-layers";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import { logFor } from "../../../shell/log";
import { BodyArt } from "../../figure/window/body-art";
import { loadFaceLayers } from "../../figure/window/load-face-layers";
import { SpritePlayer } from "../../sprites/window/sprite-player";
import { SpriteRuntime } from "../../sprites/window/sprite-runtime";
import type { AssetLoads } from "../asset-loads";
import type { CharacterLook } from "./character-look";

const log = logFor("pet");

/** A look with its pictures loaded. */
export interface PetCharacter {
  readonly look: CharacterLook;
  readonly body: BodyArt;
  readonly face: TemplateFaceLayers | null;
  /** Null without a sprite pack, and until its manifest has been read. */
  sprites: SpritePlayer | null;
}

/** Something loaded, which is kept for as long as all that it was made from stays the same. */
class Kept<Value> {
  constructor(
    private readonly inputs: readonly unknown[],
    readonly value: Value,
    readonly release: () => void = () => {},
  ) {}

  isMadeFrom(inputs: readonly unknown[]): boolean {
    return inputs.every((input, index) => input === this.inputs[index]);
  }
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

function spriteInputs({ spritePackManifestSrc, spriteActionOverrides, templateRecolor }: CharacterLook): unknown[] {
  const versions = spriteActionOverrides?.map(({ actionId, source }) => [actionId, source.generatedAt]);
  return [spritePackManifestSrc, JSON.stringify([versions, templateRecolor])];
}

/**
 * Loads the looks that one canvas is given. The old character stays until the new one's body and face are there,
 * and what two looks have in common is not loaded again.
 */
export class CharacterLoader {
  readonly #engine: AnimationEngine;
  readonly #loads: AssetLoads;
  readonly #onShown: (character: PetCharacter) => void;
  #generation = 0;
  #body: Kept<BodyArt> | null = null;
  #sprites: Kept<Promise<SpriteRuntime | null>> | null = null;

  /** `onShown` must stop drawing the character that it was given before. */
  constructor(engine: AnimationEngine, loads: AssetLoads, onShown: (character: PetCharacter) => void) {
    this.#engine = engine;
    this.#loads = loads;
    this.#onShown = onShown;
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
    this.#body?.release();
    this.#sprites?.release();
    this.#body = this.#sprites = null;
  }

  async #load(look: CharacterLook, generation: number): Promise<void> {
    const kept = this.#body?.isMadeFrom(bodyInputs(look)) ? this.#body.value : null;
    const [body, face] = await Promise.all([
      kept ?? BodyArt.load(look),
      look.templateFace ? loadFaceLayers(look.templateFace) : null,
    ]);
    if (generation !== this.#generation) return;

    const character: PetCharacter = { look, body, face, sprites: null };
    const runtime = this.#spritesFor(look);
    if (!kept) {
      this.#body?.release();
      this.#body = new Kept(bodyInputs(look), body, () => body.release());
    }
    this.#onShown(character);
    await Promise.all([kept ?? body.complete(), this.#addSprites(character, runtime)]);
  }

  async #addSprites(character: PetCharacter, opening: Promise<SpriteRuntime | null>): Promise<void> {
    const runtime = await opening;
    if (!runtime) return;
    character.sprites = new SpritePlayer(this.#engine, runtime, character.look, character.face);
    await character.sprites.preload();
  }

  #spritesFor(look: CharacterLook): Promise<SpriteRuntime | null> {
    if (this.#sprites?.isMadeFrom(spriteInputs(look))) return this.#sprites.value;
    this.#sprites?.release();
    const fetching = new AbortController();
    const opening = this.#openSprites(look, fetching.signal);
    this.#sprites = new Kept(spriteInputs(look), opening, () => {
      fetching.abort();
      void opening.then((runtime) => runtime?.release());
    });
    return opening;
  }

  async #openSprites(look: CharacterLook, signal: AbortSignal): Promise<SpriteRuntime | null> {
    if (!look.spritePackManifestSrc) return null;
    try {
      return await SpriteRuntime.open(look.spritePackManifestSrc, look, this.#loads, signal);
    } catch (error) {
      if (!signal.aborted) log.error("无法载入模板 sprite pack", error);
      return null;
    }
  }
}
