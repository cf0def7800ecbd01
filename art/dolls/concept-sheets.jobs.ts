// The editor's previews of the fashion girl's hairstyles, accessories and eyewear: close-ups of her wearing each.
import "../../tools/node-canvas";
import type { Canvas } from "@napi-rs/canvas";
import { templateById } from "../../src/character/templates/template-catalog";
import { faceBoxIn } from "../../src/pet-window/canvas/face-box";
import { ACCESSORY_PATTERNS, drawAccessory } from "../../src/pet-window/wear/window/draw-accessory";
import { drawEyewear } from "../../src/pet-window/wear/window/draw-eyewear";
import type { Rect, Size } from "../../src/shell/geometry";
import { clamp01, lerp } from "../../src/shell/numbers";
import type { Context2D } from "../../src/shell/window/surface";
import { chain, invert, scaling, translation } from "../felt/matrix";
import { blank, reclaimMemory, release } from "../felt/pictures";
import type { ArtJob } from "../pipeline/job";
import { FASHION_GIRL } from "./cast";
import { takePortrait } from "./exports/portrait";
import { SEWN_FEATURE_SOURCES, sewnFeatures } from "./exports/sewn-features";
import { templateFolder } from "./exports/sitter";
import { FACE_BOX } from "./figure/build";
import type { Hairstyle } from "./figure/doll";
import { placeSkeleton } from "./figure/skeleton";
import { catalogHairstyle } from "./hair/catalog-hairstyles";

/**
 * Ten cells to a sheet: a preview index of 10 or more would land below the lower edge.
 */
const COLUMNS = 5;
const ROWS = 2;
/** Four times the editor's tiles, which stretch a cell to their own shape. */
const HAIRSTYLE_CELL = { width: 128, height: 152 };
const ITEM_CELL = { width: 168, height: 192 };
/** The editor's own ground for hairstyles is too dark for dark hair. */
const BACKDROP = "#efe6f6";

/** In head units, from the center of the face box. */
interface CloseUp {
  /**
   * The point that comes to the middle of the cell.
   */
  x: number;
  y: number;
  /**
   * The height shown follows from this and the shape of the cell.
   */
  width: number;
}

interface Preview {
  /**
   * Place in the sheet, counted row by row. Without one a preview goes to the first cell, over
   * whatever is there.
   */
  index?: number;
  closeUp: CloseUp;
  hair?: Hairstyle;
  /** Draws in head units, about the center of the face box. */
  wear?(context: Context2D): void;
}

/**
 * Without entries in the template a sheet is still written, but empty.
 */
const { hairstyles = [], accessories = [], eyewears = [] } = templateById(FASHION_GIRL.templateId);

const FACE = { centerX: 0, centerY: 0, width: FASHION_GIRL.build.faceBoxWidth, height: FACE_BOX.height };
/**
 * A face centered on the origin in a box of 1 by 1, so that what is worn is placed in the same
 * head units in which `drawPreview` sets up the cell.
 */
const WORN_BOX = faceBoxIn({ x: 0, y: 0, width: 1, height: 1 }, FACE);

/**
 * Draws the portrait and then the worn item through the same close-up. For a hairstyle, 350 head
 * units across 128 pixels make a unit of about 0.37 pixels, and the cell shows about 416 units of
 * height.
 */
function drawPreview({ closeUp, hair = FASHION_GIRL.hair, wear }: Preview, size: Size): Canvas {
  const unit = size.width / closeUp.width;
  const centered = translation(closeUp.width / 2 - closeUp.x, size.height / unit / 2 - closeUp.y);
  const { head } = placeSkeleton(FASHION_GIRL.build, FASHION_GIRL.rest);
  // Read from right to left: out of the head's tilt and place into head units, then the center of
  // the face box to the origin, then the close-up's middle to the middle of the cell.
  const placement = chain(centered, translation(0, -FACE_BOX.centerY), invert(head));
  // A hat would cover the hair and the accessories.
  const bareheaded = { ...FASHION_GIRL, hair, costume: { ...FASHION_GIRL.costume, hat: undefined } };
  const { picture } = takePortrait(bareheaded, { size, unit, placement, features: sewnFeatures(FASHION_GIRL) });

  const cell = blank(size.width, size.height);
  cell.fillStyle = BACKDROP;
  cell.fillRect(0, 0, size.width, size.height);
  cell.drawImage(picture, 0, 0);
  release(picture);
  // The backdrop and the portrait are laid down in pixels, so the head units may only be set after
  // them. Scaling and centering must match the portrait's, or the item slips off her face.
  cell.setTransform(...chain(scaling(unit), centered));
  wear?.(cell as unknown as Context2D);
  return cell.canvas;
}

function conceptSheetJob(kind: string, size: Size, previews: readonly Preview[]): ArtJob {
  const file = `${templateFolder(FASHION_GIRL)}/${kind}/concept-sheet.png`;
  return {
    name: `dolls/${FASHION_GIRL.name}/concept-sheets/${kind}`,
    outputs: [file],
    inputs: [...SEWN_FEATURE_SOURCES, "src/character/templates/fashion-girl-wardrobe.ts", "src/pet-window/wear"],
    async draw(write) {
      const sheet = blank(size.width * COLUMNS, size.height * ROWS);
      // One cell at a time, each released once it is on the sheet, so that the pictures don't pile
      // up.
      for (const preview of previews) {
        const { index = 0 } = preview;
        const cell = drawPreview(preview, size);
        sheet.drawImage(cell, (index % COLUMNS) * size.width, Math.floor(index / COLUMNS) * size.height);
        release(cell);
        await reclaimMemory();
      }
      write.png(file, sheet.canvas, { colors: "all" });
    },
  };
}

/** In a narrower close-up one couldn't tell where she wears the item. */
const NEAREST = 100;

/** As near as the item allows. What room is left shows her face. */
function closeUpOf({ x, y, width, height }: Rect): CloseUp {
  const shown = Math.max(NEAREST, width * 1.04, height * 1.1);
  // An item shown at 100 units stays in the middle; from 360 on the view is level with the face.
  // At 230 it is halfway, so an item centered at y = 80 gets a view centered at y = 40.
  const towardsFace = clamp01((shown - NEAREST) / 260);
  return { x: x + width / 2, y: lerp(y + height / 2, 0, towardsFace), width: shown };
}

export const jobs = [
  conceptSheetJob(
    "hairstyles",
    HAIRSTYLE_CELL,
    hairstyles.map(({ id, previewIndex }) => ({
      index: previewIndex,
      closeUp: { x: 0, y: -8, width: 350 },
      hair: catalogHairstyle(id),
    })),
  ),
  conceptSheetJob(
    "accessories",
    ITEM_CELL,
    accessories.map((accessory) => ({
      index: accessory.previewIndex,
      closeUp: closeUpOf(ACCESSORY_PATTERNS[accessory.shape].bounds),
      // Whatever layer it belongs to, it is drawn here after the portrait, and so over the hair.
      wear: (context) => drawAccessory(context, accessory, WORN_BOX, accessory.renderLayer),
    })),
  ),
  conceptSheetJob(
    "eyewear",
    ITEM_CELL,
    eyewears.map((eyewear) => ({
      index: eyewear.previewIndex,
      closeUp: { x: 0, y: 0, width: 206 },
      wear: (context) => drawEyewear(context, eyewear, WORN_BOX),
    })),
  ),
];
