import { hasHeadlessAtlas, headlessAtlasName } from "../../../character/sprites/headless-gaits";
import type { SpriteAction, SpriteFrame, SpritePackManifest } from "../../../character/sprites/sprite-pack";
import { resolveSpriteAssetUrl } from "../../../character/sprites/sprite-paths";
import {
  buildSpriteStateIndex,
  type SpriteStateEntry,
  withCustomActions,
} from "../../../character/sprites/sprite-states";
import { fetchSpritePack } from "../../../character/sprites/window/fetch-sprite-pack";
import { hairFromBehind } from "../../../character/templates/wardrobe-art";
import { logFor } from "../../../shell/log";
import { type Picture, releasePicture } from "../../../shell/window/surface";
import type { AssetLoads } from "../../canvas/asset-loads";
import type { CharacterLook } from "../../canvas/window/character-look";
import type { OptionalRecolor } from "../../recolor/recolor-plan";
import { loadTemplateImage } from "../../recolor/window/template-images";
import { preloadMaterial } from "../../wear/window/atlas-material";
import { storeLoadedSpriteAction, touchLoadedSpriteAction } from "../action-cache";
import { skinPlaces } from "../skin-places";
import type { IndexedSpritePack } from "../sprite-selection";
import { loadSpriteMasks, missingFrameText, type SpriteImageSource } from "./sprite-masks";

const log = logFor("pet");

export type LoadedSpriteFrame = Record<"body" | "foreground" | "faceMask" | "seamExclusionMask", SpriteImageSource>;

export interface LoadedSpriteAction {
  definition: SpriteAction;
  frames: LoadedSpriteFrame[];
  /** The frames show a doll from behind without a head, and the chosen hairstyle is drawn on them. */
  isHeadless: boolean;
}

type SpriteSources = Pick<CharacterLook, "spriteActionOverrides" | "templateRecolor" | "templateHairstyle">;

function releaseAction({ frames }: LoadedSpriteAction): void {
  for (const { image } of frames.flatMap((frame) => Object.values(frame))) releasePicture(image);
}

/** One sprite pack with the user's own actions in it, and the few of its actions that are decoded. */
export class SpriteRuntime implements IndexedSpritePack {
  readonly stateIndex: ReadonlyMap<string, SpriteStateEntry>;
  readonly #loadedActions = new Map<string, LoadedSpriteAction>();
  readonly #loadingActions = new Map<string, Promise<LoadedSpriteAction | null>>();
  readonly #failedActions = new Set<string>();
  #isReleased = false;

  static async open(manifestUrl: string, sources: SpriteSources, loads: AssetLoads, signal: AbortSignal) {
    const packed = await fetchSpritePack(manifestUrl, signal);
    const manifest = withCustomActions(packed, sources.spriteActionOverrides ?? []);
    return new SpriteRuntime(manifestUrl, manifest, sources, loads);
  }

  private constructor(
    private readonly manifestUrl: string,
    readonly manifest: SpritePackManifest,
    private readonly sources: SpriteSources,
    private readonly loads: AssetLoads,
  ) {
    this.stateIndex = buildSpriteStateIndex(manifest);
  }

  /** The action if it is decoded. Each call makes the cache keep it for longer. */
  loadedAction(actionId: string): LoadedSpriteAction | undefined {
    return touchLoadedSpriteAction(this.#loadedActions, actionId);
  }

  hasFailed(actionId: string): boolean {
    return this.#failedActions.has(actionId);
  }

  /**
   * Null when one of the action's pictures is missing. The failure is logged once, and the action is not tried again.
   */
  loadSpriteAction(actionId: string): Promise<LoadedSpriteAction | null> {
    const action = this.manifest.actions[actionId];
    const loaded = this.loadedAction(actionId);
    if (loaded || !action || this.hasFailed(actionId)) return Promise.resolve(loaded ?? null);
    const loading = this.#loadingActions.get(actionId) ?? this.loads.track(this.#load(actionId, action));
    this.#loadingActions.set(actionId, loading);
    return loading;
  }

  release(): void {
    this.#isReleased = true;
    this.#loadedActions.forEach(releaseAction);
    this.#loadedActions.clear();
  }

  async #load(actionId: string, definition: SpriteAction): Promise<LoadedSpriteAction | null> {
    try {
      const isHeadless = hasHeadlessAtlas(actionId) && (await this.#loadHairFromBehind());
      const bodyOf = (frame: SpriteFrame) => (isHeadless ? { ...frame, body: headlessAtlasName(actionId) } : frame);
      const drawn = { ...definition, frames: definition.frames.map(bodyOf) };
      const frames = await this.#loadFrames(drawn, this.#recolorFor(definition));
      const action = { definition, frames, isHeadless };
      const unwanted = this.#isReleased ? [action] : storeLoadedSpriteAction(this.#loadedActions, actionId, action);
      unwanted.forEach(releaseAction);
      return this.#isReleased ? null : action;
    } catch (error) {
      this.#failedActions.add(actionId);
      log.error(`The sprites of ${actionId} could not be loaded:`, error);
      return null;
    } finally {
      this.#loadingActions.delete(actionId);
    }
  }

  #recolorFor(action: SpriteAction): OptionalRecolor {
    const { templateRecolor } = this.sources;
    if (!templateRecolor?.skinDye) return templateRecolor;
    return { ...templateRecolor, skinDye: { ...templateRecolor.skinDye, within: skinPlaces(action) } };
  }

  /** Returns whether a hairstyle is worn and its picture has loaded. Otherwise the doll keeps her own head. */
  async #loadHairFromBehind(): Promise<boolean> {
    const material = this.sources.templateHairstyle?.material;
    return Boolean(material && (await preloadMaterial(hairFromBehind(material))));
  }

  /** An atlas that several frames share is loaded once. */
  async #loadFrames({ frames }: SpriteAction, recolor: OptionalRecolor): Promise<LoadedSpriteFrame[]> {
    const addressOf = (path: string) => resolveSpriteAssetUrl(this.manifestUrl, path);
    const images = new Map<string, Promise<Picture>>();
    const load = (path: string) => {
      const address = addressOf(path);
      const image = images.get(path) ?? loadTemplateImage(address, recolor, missingFrameText(address), false);
      images.set(path, image);
      return image;
    };
    const [{ faceMasks, headMasks }, pictures] = await Promise.all([
      loadSpriteMasks(frames, addressOf, !!this.sources.templateHairstyle),
      Promise.all(frames.map(({ body, foreground }) => Promise.all([load(body), load(foreground)]))),
    ]);
    return pictures.map(([body, foreground], index) => {
      const { sourceRect } = frames[index]!;
      return {
        body: { image: body, sourceRect },
        foreground: { image: foreground, sourceRect },
        faceMask: faceMasks[index]!,
        seamExclusionMask: headMasks[index]!,
      };
    });
  }
}
