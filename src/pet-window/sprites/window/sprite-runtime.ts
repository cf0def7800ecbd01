import { hasHeadlessAtlas, headlessAtlasName } from "../../../character/sprites/headless-gaits";
import type { SpriteAction, SpriteFrame, SpritePackManifest } from "../../../character/sprites/sprite-pack";
import { resolveSpriteAssetUrl } from "../../../character/sprites/sprite-paths";
import { placeInSheet, type SheetName, type SheetPlace } from "../../../character/sprites/sprite-sheets";
import {
  buildSpriteStateIndex,
  type SpriteStateEntry,
  withCustomActions,
} from "../../../character/sprites/sprite-states";
import { fetchSpritePack } from "../../../character/sprites/window/fetch-sprite-pack";
import { hairFromBehind } from "../../../character/templates/wardrobe-art";
import type { Rect } from "../../../shell/geometry";
import { logFor } from "../../../shell/log";
import { inTurn } from "../../../shell/window/in-turn";
import { type Picture, releasePicture } from "../../../shell/window/surface";
import type { AssetLoads } from "../../canvas/asset-loads";
import type { CharacterLook } from "../../canvas/window/character-look";
import { part } from "../../pictures/picture-part";
import { trimmedCopy } from "../../pictures/window/trimmed-copy";
import type { OptionalRecolor } from "../../recolor/recolor-plan";
import { loadTemplateImage } from "../../recolor/window/template-images";
import { preloadMaterial } from "../../wear/window/atlas-material";
import { storeLoadedSpriteAction, touchLoadedSpriteAction } from "../action-cache";
import { skinPlaces } from "../skin-places";
import type { IndexedSpritePack } from "../sprite-selection";

const log = logFor("pet");

/** What there is to see of a frame in one of its sheets. */
export interface SpriteImageSource {
  image: Picture;
  /** Its place in the frame, in fractions. */
  place: Rect;
}

export type LoadedSpriteFrame = Record<SheetName, SpriteImageSource>;

export interface LoadedSpriteAction {
  definition: SpriteAction;
  frames: LoadedSpriteFrame[];
  /** The frames show a doll from behind without a head, and the chosen hairstyle is drawn on them. */
  isHeadless: boolean;
}

type SpriteSources = Pick<CharacterLook, "spriteActionOverrides" | "templateRecolor" | "templateHairstyle">;

/** Most of a frame is empty, and a mask is no larger than a face: whole frames would take four times the memory. */
function cutOut(sheet: Picture, place: SheetPlace | undefined): SpriteImageSource {
  const whole = { x: 0, y: 0, width: sheet.width, height: sheet.height };
  const { cell, frame } = place ?? { cell: whole, frame: whole };
  const { surface, bounds } = trimmedCopy(sheet, cell);
  const [x, y] = [(cell.x + bounds.x - frame.x) / frame.width, (cell.y + bounds.y - frame.y) / frame.height];
  const trimmed = part(x, y, bounds.width / frame.width, bounds.height / frame.height);
  return { image: surface.transferToImageBitmap(), place: trimmed };
}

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
      const sheets = new Map<string, Promise<Picture>>();
      const recolor = this.#recolorFor(definition);
      const isHeadless = hasHeadlessAtlas(actionId) && (await this.#loadHairFromBehind());
      const frames = await Promise.all(
        definition.frames.map((frame, index) => {
          const pictures = isHeadless ? { ...frame, body: headlessAtlasName(actionId) } : frame;
          const placeIn = (name: SheetName) => placeInSheet(definition, index, name, this.manifest.frameSize);
          return this.#loadFrame(pictures, placeIn, sheets, recolor);
        }),
      );
      for (const sheet of sheets.values()) releasePicture(await sheet);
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
    return {
      ...templateRecolor,
      skinDye: { ...templateRecolor.skinDye, within: skinPlaces(action, this.manifest.frameSize) },
    };
  }

  /** Returns whether a hairstyle is worn and its picture has loaded. Otherwise the doll keeps her own head. */
  async #loadHairFromBehind(): Promise<boolean> {
    const material = this.sources.templateHairstyle?.material;
    return Boolean(material && (await preloadMaterial(hairFromBehind(material))));
  }

  /** `sheets` is shared by an action's frames, so that an atlas is loaded once. */
  async #loadFrame(
    frame: SpriteFrame,
    placeIn: (name: SheetName) => SheetPlace | undefined,
    sheets: Map<string, Promise<Picture>>,
    recolor: OptionalRecolor,
  ): Promise<LoadedSpriteFrame> {
    const load = (path: string, inColor: boolean) => {
      const key = `${inColor}|${path}`;
      const sheet = sheets.get(key) ?? this.#loadImage(path, inColor ? recolor : null);
      sheets.set(key, sheet);
      return sheet;
    };
    const [body, foreground, mask] = await Promise.all([
      load(frame.body, true),
      load(frame.foreground, true),
      load(frame.faceMask, false),
    ]);
    const cut = (sheet: Picture, name: SheetName) => inTurn(() => cutOut(sheet, placeIn(name)));
    const faceMask = await cut(mask, "faceMask");
    // Only a chosen hairstyle takes the place of the doll's own head.
    const losesOwnHead = this.sources.templateHairstyle && placeIn("seamExclusionMask");
    return {
      body: await cut(body, "body"),
      foreground: await cut(foreground, "foreground"),
      faceMask,
      seamExclusionMask: losesOwnHead ? await cut(mask, "seamExclusionMask") : faceMask,
    };
  }

  #loadImage(path: string, recolor: OptionalRecolor): Promise<Picture> {
    const address = resolveSpriteAssetUrl(this.manifestUrl, path);
    return loadTemplateImage(address, recolor, `无法加载 sprite 帧：${address}`, false);
  }
}
