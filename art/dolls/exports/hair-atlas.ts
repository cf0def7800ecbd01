import type { Canvas } from "@napi-rs/canvas";
import { chain, invert, translation } from "../../felt/matrix";
import { blank, reclaimMemory, release } from "../../felt/pictures";
import type { ArtJob } from "../../pipeline/job";
import { type Build, FACE_BOX } from "../figure/build";
import type { Hairstyle } from "../figure/doll";
import { placeSkeleton } from "../figure/skeleton";
import { takePortrait } from "./portrait";
import { type Sitter, templateFolder } from "./sitter";

const COLUMNS = 5;
const ROWS = 2;
/** In head units, centered on the face box: a hairstyle may reach from y -206 to 254. */
const CELL = { width: 400, height: 460 };
const PIXELS_PER_HEAD_UNIT = 1.1;
/** Pixels that the application trims from every edge of a cell. */
const INSET = 16;
/** The application sizes a cell by the face box enlarged by these factors. */
const ITEM_BOX = { width: 1.04, height: 1.08 };

/** What the catalog needs to know of the atlas. */
export function hairAtlasLayout(build: Build) {
  return {
    sourceAnchors: Array.from({ length: COLUMNS * ROWS }, () => ({ x: 0.5, y: 0.5 })),
    scaleX: CELL.width / (build.faceBoxWidth * ITEM_BOX.width),
    scaleY: CELL.height / (FACE_BOX.height * ITEM_BOX.height),
  };
}

/** A whole bare head with this hair, its face box in the middle of the picture. */
function drawHead(sitter: Sitter, hair: Hairstyle): Canvas {
  const { head } = placeSkeleton(sitter.build, sitter.rest);
  const size = {
    width: Math.round(CELL.width * PIXELS_PER_HEAD_UNIT),
    height: Math.round(CELL.height * PIXELS_PER_HEAD_UNIT),
  };
  const placement = chain(translation(CELL.width / 2, CELL.height / 2 - FACE_BOX.centerY), invert(head));
  // The atlas is tinted by its own color, never by the template's accent.
  const wearer = { ...sitter, hair, hasRedAccent: false };
  return takePortrait(wearer, { size, placement, unit: PIXELS_PER_HEAD_UNIT, layers: ["hair", "skin"] }).picture;
}

/** @param hairstyles By cell number; a cell without one stays empty. */
export function hairAtlasJob(sitter: Sitter, name: string, hairstyles: Readonly<Record<number, Hairstyle>>): ArtJob {
  const file = `${templateFolder(sitter)}/materials/v2/${name}.png`;
  const cellWidth = Math.round(CELL.width * PIXELS_PER_HEAD_UNIT) + 2 * INSET;
  const cellHeight = Math.round(CELL.height * PIXELS_PER_HEAD_UNIT) + 2 * INSET;
  return {
    name: `dolls/${sitter.name}/${name}`,
    outputs: [file],
    async draw(write) {
      const atlas = blank(cellWidth * COLUMNS, cellHeight * ROWS);
      for (const [cell, hair] of Object.entries(hairstyles)) {
        const head = drawHead(sitter, hair);
        const [column, row] = [Number(cell) % COLUMNS, Math.floor(Number(cell) / COLUMNS)];
        atlas.drawImage(head, column * cellWidth + INSET, row * cellHeight + INSET);
        release(head);
        await reclaimMemory();
      }
      write.png(file, atlas.canvas);
    },
  };
}
