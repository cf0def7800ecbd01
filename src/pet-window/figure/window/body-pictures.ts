import type { CutoutPartImage } from "../../../character/templates/window/template-urls";
import { BASE_SOURCE_ID } from "../../../rig/cutout/cutout-rig";
import type { CutoutSources } from "../../../rig/cutout/window/cutout-rig";
import { naturalSize } from "../../../rig/mesh/mesh";
import { logFor } from "../../../shell/log";
import { loadPicture } from "../../../shell/window/load-image";
import { createSurface, type Picture, releasePicture } from "../../../shell/window/surface";
import type { CharacterLook } from "../../canvas/window/character-look";
import { loadTemplateImage, recolorImage } from "../../recolor/window/template-images";
import { preloadMaterial } from "../../wear/window/atlas-material";
import { loadTrimmedPart } from "./trimmed-part";

const log = logFor("pet");

const PARTS_AT_ONCE = 5;

function logged(error: unknown): null {
  log.error("A picture of the body is left out:", error);
  return null;
}

/** The mask of the head that a hairstyle replaces. The own head stays unless the hairstyle's picture is there too. */
async function loadHeadMask({ templateHairstyle, templateHeadMaskImageSrc }: CharacterLook): Promise<Picture | null> {
  if (!templateHairstyle || !templateHeadMaskImageSrc) return null;
  const [mask, hair] = await Promise.all([
    loadPicture(templateHeadMaskImageSrc),
    preloadMaterial(templateHairstyle.material),
  ]);
  return hair && mask;
}

/** A copy of the picture without what the mask covers; the picture itself when there is no mask. */
export function withoutMasked(picture: Picture, mask: Picture | null): Picture {
  if (!mask) return picture;
  const { width, height } = naturalSize(picture);
  const surface = createSurface(width, height);
  surface.drawImage(picture, 0, 0);
  surface.globalCompositeOperation = "destination-out";
  surface.drawImage(mask, 0, 0, width, height);
  return surface.canvas;
}

/**
 * Fetches the pictures of one body in its colors. Only the body's own picture is required: any other is left out when
 * it can't be loaded.
 */
export class BodyPictures {
  static async open(look: CharacterLook): Promise<BodyPictures> {
    return new BodyPictures(look, await loadHeadMask(look).catch(logged));
  }

  private constructor(
    private readonly look: CharacterLook,
    private readonly headMask: Picture | null,
  ) {}

  get erasesHead(): boolean {
    return this.headMask !== null;
  }

  async body(): Promise<Picture> {
    const { imageSrc, isPhotoProject } = this.look;
    // A photo comes as a data URL of megabytes, which belongs in neither the log nor the cache.
    const picture = await this.#load(imageSrc, `无法加载桌宠素材：${imageSrc.slice(0, 200)}`, !isPhotoProject);
    return withoutMasked(picture, this.headMask);
  }

  async foreground(): Promise<Picture | null> {
    const address = this.look.templateForegroundImageSrc ?? this.look.templateFace?.foregroundImageSrc;
    // The foreground is the fringe and the hat of the head that the hairstyle replaces.
    if (!address || this.erasesHead) return null;
    return this.#load(address, "无法加载模板前景遮挡层").catch(logged);
  }

  async overlay(): Promise<Picture | null> {
    const address = this.look.skeletalOverlayImageSrc;
    return address ? this.#load(address, "无法加载骨骼前景遮挡层").catch(logged) : null;
  }

  /**
   * Returns all parts or none. They are loaded a few at a time, so that a body which is no longer wanted soon stops
   * loading.
   */
  async parts(isWanted: () => boolean): Promise<CutoutSources | undefined> {
    const assets = this.look.cutoutPartAssets ?? [];
    const parts = [];
    for (let first = 0; first < assets.length; first += PARTS_AT_ONCE) {
      const loads = isWanted() && assets.slice(first, first + PARTS_AT_ONCE).map((asset) => this.#part(asset));
      const loaded = loads && (await Promise.all(loads).catch(logged));
      if (!loaded) {
        for (const [, { source }] of parts) releasePicture(source);
        return undefined;
      }
      parts.push(...loaded);
    }
    return parts.length > 0 ? new Map(parts) : undefined;
  }

  async #part({ partId, imageSrc, sourceBounds }: CutoutPartImage) {
    if (!sourceBounds && partId !== BASE_SOURCE_ID) {
      const part = await loadTrimmedPart(imageSrc).catch((cause) =>
        Promise.reject(new Error(`The part ${partId} could not be loaded`, { cause })),
      );
      return [partId, { ...part, source: await recolorImage(part.source, this.look.templateRecolor) }] as const;
    }
    // The cutout makes its own copies, and these would only fill the cache.
    const picture = await this.#load(imageSrc, `The part ${partId} could not be loaded`, false);
    const source = partId === BASE_SOURCE_ID ? withoutMasked(picture, await this.#coreHeadMask()) : picture;
    return [partId, { source, sourceBounds }] as const;
  }

  #load(address: string, failure: string, isCached = true): Promise<Picture> {
    const { templateRecolor, templateFace } = this.look;
    const skinDye = templateRecolor?.skinDye && { ...templateRecolor.skinDye, face: templateFace?.slot };
    return loadTemplateImage(address, templateRecolor && { ...templateRecolor, skinDye }, failure, isCached);
  }

  async #coreHeadMask(): Promise<Picture | null> {
    const address = this.look.templateCoreHeadMaskImageSrc;
    return this.erasesHead && address ? loadPicture(address) : this.headMask;
  }
}
