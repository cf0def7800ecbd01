/*
 * Puts together what the red scarf template can wear and hold. Hair and eyewear point to atlas
 * cells through two helpers that fix the template and the layout, while costumes are expanded from
 * a list of ids into art paths and recolor settings. Accessories get their render layer, and
 * shields their ids from the shared catalog, in the final record. All of this runs once, when the
 * module loads.
 */
import { SHIELD_CATALOG } from "../../rig/equipment/shield-catalog";
import type { TemplateAccessory, TemplateEyewear, TemplateHairstyle, TemplateWardrobe } from "./template-definition";
import { RED_SCARF_TEMPLATE_ID, templateFolder } from "./template-ids";
import { costumeArt, eyewearAtlasCell, hairAtlasCell } from "./wardrobe-art";

const FOLDER = templateFolder(RED_SCARF_TEMPLATE_ID);
/**
 * Serves both as the key color of the art and as the accent of each costume, so until a character
 * has an accent of its own the recolor target equals the color already drawn.
 */
const SCARF_RED = "#c93038";

/**
 * The anchors follow the order of the atlas cells, not that of the hairstyles. "teal-wolf-cut" is
 * the sixth hairstyle but takes cell 7, and so the eighth anchor, (0.4541, 0.6058). Removing the
 * anchor of a cell that no hairstyle uses would shift those after it.
 */
const HAIR_LAYOUT = {
  scaleX: 1.8,
  scaleY: 1.82,
  sourceAnchors: [
    { x: 0.5081, y: 0.6225 },
    { x: 0.4735, y: 0.6402 },
    { x: 0.4593, y: 0.6503 },
    { x: 0.4349, y: 0.6351 },
    { x: 0.4448, y: 0.6275 },
    { x: 0.5022, y: 0.5882 },
    { x: 0.4641, y: 0.5856 },
    { x: 0.4541, y: 0.6058 },
    { x: 0.4034, y: 0.5932 },
    { x: 0.4305, y: 0.597 },
  ],
};

const hairCell = (index: number) => hairAtlasCell(RED_SCARF_TEMPLATE_ID, HAIR_LAYOUT, index);
const eyewearCell = (index: number) => eyewearAtlasCell(RED_SCARF_TEMPLATE_ID, index);

/**
 * Each id is also a folder name in the overlay path, so renaming one means moving its art. "as
 * const" keeps the literal types, which lets the compiler check the ids against the wardrobe
 * names.
 */
const COSTUME_IDS = [
  "tactical-agent",
  "executive-suit",
  "muscle-training",
  "white-tshirt",
  "aviator-bomber",
  "graphite-hoodie",
  "denim-workwear",
  "varsity-jersey",
  "academy-robes",
  "hawaiian-shirt",
] as const;

/**
 * The cell index jumps from 3 to 6, so it is written out for each entry and can't be derived from
 * the position in the list.
 */
const HAIRSTYLES: TemplateHairstyle[] = [
  {
    id: "obsidian-crop",
    shape: "crop",
    baseColor: "#211d1c",
    material: hairCell(0),
  },
  {
    id: "chestnut-sweep",
    shape: "side-sweep",
    baseColor: "#5b3025",
    material: hairCell(1),
  },
  {
    id: "honey-curtain",
    shape: "curtain",
    baseColor: "#b87831",
    material: hairCell(2),
  },
  {
    id: "silver-bob",
    shape: "bob",
    baseColor: "#727b89",
    material: hairCell(3),
  },
  {
    id: "navy-pixie",
    shape: "pixie",
    baseColor: "#243850",
    material: hairCell(6),
  },
  {
    id: "teal-wolf-cut",
    shape: "wolf-cut",
    baseColor: "#245653",
    material: hairCell(7),
  },
];

/**
 * The render layer is left out here because the final record gives all of these the same one. An
 * attachment bone has to exist in the template's skeleton; the pin hangs from "scarfRoot" so that
 * it moves with the scarf and not with the chest.
 */
const ACCESSORIES: Omit<TemplateAccessory, "renderLayer">[] = [
  {
    id: "silver-detective-badge",
    shape: "detective-badge",
    baseColor: "#c7d0d9",
    accentColor: "#c93038",
    attachmentBone: "chest",
    renderScale: 0.68,
  },
  {
    id: "ruby-scarf-pin",
    shape: "scarf-pin",
    baseColor: "#d7a83d",
    accentColor: "#be3044",
    attachmentBone: "scarfRoot",
    renderScale: 0.46,
  },
  {
    id: "brass-pocket-watch",
    shape: "pocket-watch",
    baseColor: "#d6b15d",
    accentColor: "#6f5128",
    attachmentBone: "chest",
    renderScale: 0.62,
  },
  {
    id: "rose-brooch",
    shape: "rose-brooch",
    baseColor: "#9d3042",
    accentColor: "#315b48",
    attachmentBone: "chest",
    renderScale: 0.68,
  },
  {
    id: "tactical-radio",
    shape: "tactical-radio",
    baseColor: "#303843",
    accentColor: "#4bd4c5",
    attachmentBone: "chest",
    renderScale: 0.75,
  },
];

/**
 * Here, too, the index is that of the atlas cell: "half-rim" is fifth in the list but uses cell 5,
 * the sixth, as cell 4 is skipped.
 */
const EYEWEARS: TemplateEyewear[] = [
  {
    id: "classic-black",
    shape: "classic-black",
    frameColor: "#17191d",
    lensColor: "#f5fbff",
    accentColor: "#545b66",
    material: eyewearCell(0),
  },
  {
    id: "round-wire",
    shape: "round-wire",
    frameColor: "#aeb8c4",
    lensColor: "#eef8ff",
    accentColor: "#e8eef4",
    material: eyewearCell(1),
  },
  {
    id: "square-acetate",
    shape: "square-acetate",
    frameColor: "#632a35",
    lensColor: "#fff4f3",
    accentColor: "#c56872",
    material: eyewearCell(2),
  },
  {
    id: "gold-aviator",
    shape: "gold-aviator",
    frameColor: "#d7a83d",
    lensColor: "#9a6237",
    accentColor: "#fff0a5",
    material: eyewearCell(3),
  },
  {
    id: "half-rim",
    shape: "half-rim",
    frameColor: "#29313a",
    lensColor: "#edf8ff",
    accentColor: "#97a6b5",
    material: eyewearCell(5),
  },
  {
    id: "amber-sunglasses",
    shape: "amber-sunglasses",
    frameColor: "#6f4327",
    lensColor: "#9a5b25",
    accentColor: "#c98239",
    material: eyewearCell(6),
  },
];

/**
 * The overlay path comes after the spread of the costume art, so it wins over a path of that name
 * in the art. The default eyewear is typed as a plain string: if "classic-black" is renamed in the
 * list above, the compiler won't point to this line.
 */
export const RED_SCARF_WARDROBE: TemplateWardrobe = {
  appearanceCompatibility: { customLayerMotion: "sprite-compatible" },
  colorization: {
    baseColor: SCARF_RED,
    hueTolerance: 30,
    saturationFloor: 0.22,
    costumes: COSTUME_IDS.map((id) => ({
      id,
      accentColor: SCARF_RED,
      outfitColor: null,
      ...costumeArt(RED_SCARF_TEMPLATE_ID, id, "foreground-no-glasses.png"),
      skeletalOverlayAssetPath: `${FOLDER}/outfits/${id}/parts/overlays/scarf.png`,
    })),
  },
  hairstyles: HAIRSTYLES,
  accessories: ACCESSORIES.map((accessory) => ({ ...accessory, renderLayer: "over-foreground" })),
  eyewears: EYEWEARS,
  defaultEyewearId: "classic-black",
  shieldIds: SHIELD_CATALOG.map((shield) => shield.id),
};
