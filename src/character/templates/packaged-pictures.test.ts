/*
 * Checks that the pictures which the catalog's templates refer to exist under the public folder.
 * The first test gathers the paths of a template's own art, costumes, room clothes, hairstyles and
 * eyewear; the second parses a sprite pack's manifest and gathers the images of its frames. Both
 * send their paths through the same file check and expect an empty list, so a failure prints the
 * missing paths.
 */
import { existsSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { validateSpritePack } from "../sprites/sprite-pack";
import { resolveSpriteAssetUrl } from "../sprites/sprite-paths";
import { TEMPLATE_CATALOG } from "./template-catalog";
import type { TemplateDefinition } from "./template-definition";
import {
  templateBodyImagePath,
  templateCoreHeadMaskPath,
  templateCutoutPartPaths,
  templateForegroundPath,
  templateHeadMaskPath,
  templateSkeletalOverlayPath,
} from "./template-pictures";
import { hairFromBehind } from "./wardrobe-art";

/**
 * The slash at the end matters: without it, a relative path would replace "public" instead of
 * going inside it.
 */
const PUBLIC_FOLDER = new URL("../../../public/", import.meta.url);

function picturePaths(template: TemplateDefinition): string[] {
  const { colorization, roomClothes = {}, hairstyles = [], eyewears = [] } = template;
  // The leading null adds a round without a costume, so a template with neither costumes nor room
  // clothes still has its pictures checked.
  const costumeIds = [null, ...(colorization?.costumes ?? []).map(({ id }) => id), ...Object.keys(roomClothes)];
  const paths = [
    ...costumeIds.flatMap((costumeId) => [
      templateBodyImagePath(template, costumeId),
      templateForegroundPath(template, costumeId),
      templateHeadMaskPath(template, costumeId),
      templateCoreHeadMaskPath(template, costumeId),
      templateSkeletalOverlayPath(template, costumeId),
      ...templateCutoutPartPaths(template, costumeId).map((part) => part.assetPath),
    ]),
    ...[...hairstyles, ...eyewears].map((item) => item.material.assetPath),
    ...hairstyles.map((item) => hairFromBehind(item.material).assetPath),
  ];
  // An absent path means that there is nothing to check, not that a file is missing.
  return paths.filter((path) => typeof path === "string");
}

/**
 * The set reports a picture shared by several costumes once. A full URL ignores the base folder; a
 * relative path is resolved inside it.
 */
const missingAmong = (paths: string[]) =>
  [...new Set(paths)].filter((path) => !existsSync(new URL(path, PUBLIC_FOLDER)));

test.each(TEMPLATE_CATALOG)("every picture of $id is packaged", (template) => {
  expect(missingAmong(picturePaths(template))).toEqual([]);
});

// A template without a sprite pack yields an empty array, which flatMap drops, so it makes no test
// case.
test.each(TEMPLATE_CATALOG.flatMap((template) => template.spritePackAssetPath ?? []))(
  "%s is valid and complete",
  (path) => {
    const manifestUrl = new URL(path, PUBLIC_FOLDER);
    const { actions } = validateSpritePack(JSON.parse(readFileSync(manifestUrl, "utf8")));
    const images = Object.values(actions)
      .flatMap((action) => action.frames)
      .flatMap((frame) => [frame.body, frame.foreground, frame.faceMask]);
    expect(missingAmong(images.map((image) => resolveSpriteAssetUrl(manifestUrl.href, image)))).toEqual([]);
  },
);
