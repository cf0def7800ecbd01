// What the face designer can make.
import { seededRandom } from "../../art/felt/random";
import { applyExpressionPreset, FACE_EXPRESSION_PRESETS } from "../../src/character/face/expression-presets";
import { allowedFeatureOptionIds } from "../../src/character/face/face-options";
import { randomizeFaceBuilder } from "../../src/character/face/face-randomiser";
import {
  createDefaultFaceBuilderSettings,
  FACE_BUILDER_FEATURE_KEYS,
  type FaceBuilderSettings,
} from "../../src/character/face/face-settings";
import { applyFinishPreset, FACE_FINISH_PRESETS } from "../../src/character/face/finish-presets";
import { withFeatureChanges } from "../../src/character/face/presets";
import { applyStylePreset, FACE_STYLE_PRESETS } from "../../src/character/face/style-presets";
import { drawFaceBuilderFace } from "../../src/character/face/window/face-portrait";
import { drawFeatureOptionThumbnail } from "../../src/character/face/window/face-thumbnails";
import { createSurface } from "../../src/shell/window/surface";
import { type Cell, writeGrid } from "./grid";
import type { Sitter } from "./sitter";

const HEAD = { width: 176, height: 176 };

const PORTRAIT_FACES = [
  createDefaultFaceBuilderSettings("human"),
  createDefaultFaceBuilderSettings("avian"),
  createDefaultFaceBuilderSettings("mammal", "front"),
  createDefaultFaceBuilderSettings("mammal", "left"),
];

/**
 * The portrait is sized by the cell's height alone, 176 for a HEAD cell, and takes its skin tone
 * from the face settings because there is no template to supply one.
 */
const portrait = (label: string, face: FaceBuilderSettings): Cell => ({
  label,
  draw: (context, { height }) => drawFaceBuilderFace(context, face, face.base.skinTone, height),
});

/**
 * In a HEAD cell the face is 176 * 0.98 = 172.48 pixels wide. The rest of the figure falls outside
 * the cell's own surface and is cut off there.
 */
const wornBy = (sitter: Sitter, label: string, face: FaceBuilderSettings): Cell => ({
  label,
  draw: (context, size) => sitter.draw(context, sitter.closeUp(size, size.width * 0.98), face),
});

/** One sheet for each feature: its options on both dolls, and on every portrait head that offers them. */
export async function writeOptionSheets(dolls: readonly Sitter[]): Promise<void> {
  for (const key of FACE_BUILDER_FEATURE_KEYS) {
    // Each option is applied to the same unchanged face, so a cell differs from its neighbours in
    // one feature only. The cell maker is a parameter so that dolls and bare portraits go through
    // the same loop. A profile without options for the feature adds no cells.
    const tryAll = (face: FaceBuilderSettings, cell: typeof portrait) =>
      allowedFeatureOptionIds(face.profile, key).map((typeId) =>
        cell(typeId, withFeatureChanges(face, { [key]: { typeId } })),
      );
    await writeGrid(`options-${key}`, 10, HEAD, [
      ...dolls.flatMap((doll) => tryAll(doll.ownFace, (label, face) => wornBy(doll, label, face))),
      ...PORTRAIT_FACES.flatMap((face) => tryAll(face, portrait)),
    ]);
  }
}

export function writeThumbnailSheet(): Promise<void> {
  const face = createDefaultFaceBuilderSettings();
  const cells = FACE_BUILDER_FEATURE_KEYS.flatMap((key) =>
    allowedFeatureOptionIds(face.profile, key).map(
      (id): Cell => ({
        label: id,
        draw(context) {
          // The thumbnail code is handed a canvas and not a context, so 1 by 1 is just a starting
          // size that it has to replace. The canvas is then copied 4 pixels in from the cell's
          // corner.
          const { canvas } = createSurface(1, 1);
          drawFeatureOptionThumbnail(canvas, key, id, face, face.base.skinTone);
          context.drawImage(canvas, 4, 4);
        },
      }),
    ),
  );
  return writeGrid("thumbnails", 15, { width: 104, height: 102 }, cells);
}

export function writePresetSheet(doll: Sitter): Promise<void> {
  const plain = (profile: FaceBuilderSettings["profile"]) => createDefaultFaceBuilderSettings(profile, "front");
  // The three preset lists are brought to one shape. Expression presets are entered here as human,
  // while the others name their own profile. Each entry carries its own apply function, so an id
  // is handed only to the function for its list.
  const looks = [
    ...FACE_EXPRESSION_PRESETS.map(({ id }) => ({ id, profile: "human" as const, apply: applyExpressionPreset })),
    ...FACE_STYLE_PRESETS.map(({ id, profile }) => ({ id, profile, apply: applyStylePreset })),
    ...FACE_FINISH_PRESETS.map(({ id, profile }) => ({ id, profile, apply: applyFinishPreset })),
  ];
  // The doll wears only the human looks, and after that every look is shown on a plain front head
  // of its own profile. A human look therefore appears twice on the sheet.
  return writeGrid("presets", 10, HEAD, [
    ...looks
      .filter(({ profile }) => profile === "human")
      .map(({ id, apply }) => wornBy(doll, id, apply(doll.ownFace, id))),
    ...looks.map(({ id, profile, apply }) => portrait(id, apply(plain(profile), id))),
  ]);
}

export function writeRandomSheet(dolls: readonly Sitter[]): Promise<void> {
  // One seeded stream feeds all the cells in order, so every run gives the same faces, but another
  // doll or intensity put in front changes the faces after it. The faces are made while the list
  // is built, not when a cell is drawn. Two dolls give 2 * 3 * 8 = 48 cells, and with 8 to a row
  // each intensity has a row to itself.
  const random = seededRandom(7);
  const cells = dolls.flatMap((doll) =>
    [0.3, 0.65, 1].flatMap((intensity) =>
      Array.from({ length: 8 }, () =>
        wornBy(doll, `intensity ${intensity}`, randomizeFaceBuilder(doll.ownFace, random, { intensity })),
      ),
    ),
  );
  return writeGrid("random", 8, HEAD, cells);
}
