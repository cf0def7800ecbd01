/*
 * Declares what the fashion girl can wear, hold and be recolored to, as one object that her
 * template spreads into its definition. The lists hold only what differs between their entries;
 * the export at the end maps over them and adds the fields that a whole list shares or that follow
 * from an entry's position. Weapons are picked by hand, while shields come from the entire shield
 * catalog.
 */
import { SHIELD_CATALOG } from "../../rig/equipment/shield-catalog";
import type { TemplateAccessory, TemplateEyewear, TemplateHairstyle, TemplateWardrobe } from "./template-definition";
import { FASHION_GIRL_TEMPLATE_ID } from "./template-ids";
import { costumeArt, eyewearAtlasCell, hairAtlasCell } from "./wardrobe-art";

/**
 * Serves both as the color to look for in the art and as the accent of each costume. With no
 * accent color chosen, target and base are therefore equal and violet stays violet.
 */
const VIOLET = "#8b55bd";
/** The costume that the template's own pictures show. */
const OWN_COSTUME_ID = "violet-rider";

/**
 * The ten anchors stand in the order of `HAIRSTYLES`: the first, at 0.5768 and 0.536, goes with
 * "violet-sleek-bob". Adding, removing or moving a hairstyle means doing the same to its anchor.
 */
const HAIR_LAYOUT = {
  scaleX: 2.2,
  scaleY: 2.55,
  sourceAnchors: [
    { x: 0.5768, y: 0.536 },
    { x: 0.519, y: 0.5901 },
    { x: 0.5171, y: 0.5642 },
    { x: 0.5056, y: 0.5563 },
    { x: 0.4463, y: 0.58 },
    { x: 0.5151, y: 0.3815 },
    { x: 0.4675, y: 0.4176 },
    { x: 0.485, y: 0.3747 },
    { x: 0.4951, y: 0.4153 },
    { x: 0.5115, y: 0.3984 },
  ],
};

/**
 * Each id is also handed to `costumeArt` to find the costume's pictures, so renaming one here
 * requires its art to follow. Stored appearances refer to these ids too, and an id that is no
 * longer listed dresses the character in no costume.
 */
const COSTUME_IDS = [
  "violet-rider",
  "midnight-rock",
  "cherry-punk",
  "mint-street",
  "sunset-pop",
  "glacier-future",
  "berry-stage",
  "caramel-campus",
  "black-gold-party",
  "neon-cyan",
] as const;

// In the lists of hair and eyewear an entry's place is its cell in the atlas.

const HAIRSTYLES: Omit<TemplateHairstyle, "material">[] = [
  {
    id: "violet-sleek-bob",
    shape: "side-sweep",
    baseColor: "#4c2772",
  },
  {
    id: "smoky-lilac-bangs",
    shape: "blunt-bangs",
    baseColor: "#69507f",
  },
  {
    id: "deep-plum-high-pony",
    shape: "high-ponytail",
    baseColor: "#35164f",
  },
  {
    id: "mist-lavender-twin-tails",
    shape: "twin-tails",
    baseColor: "#73518f",
  },
  {
    id: "grape-space-buns",
    shape: "space-buns",
    baseColor: "#45205f",
  },
  {
    id: "amethyst-side-braid",
    shape: "side-braid",
    baseColor: "#4c2c67",
  },
  {
    id: "indigo-wolf-cut",
    shape: "wolf-cut",
    baseColor: "#262044",
  },
  {
    id: "orchid-long-waves",
    shape: "long-waves",
    baseColor: "#76538e",
  },
  {
    id: "black-violet-hime",
    shape: "hime-cut",
    baseColor: "#1d172c",
  },
  {
    id: "neon-asym-cyber-bob",
    shape: "cyber-bob",
    baseColor: "#47206f",
  },
];

/**
 * These entries carry no material, only a shape, colors and a scale, so unlike hair and eyewear
 * their order isn't bound to an atlas. `renderLayer` is left out because the export gives all of
 * them the same one. The choker and the brooch name the bone they hang from, "neck" and "chest",
 * both of which are in the humanoid hierarchy; the others leave the bone open.
 */
const ACCESSORIES: Omit<TemplateAccessory, "renderLayer">[] = [
  {
    id: "amethyst-butterfly-clips",
    shape: "butterfly-clips",
    baseColor: "#a66be5",
    accentColor: "#f0c9ff",
    renderScale: 0.84,
  },
  {
    id: "holo-cat-ear-band",
    shape: "holo-cat-band",
    baseColor: "#8c63d7",
    accentColor: "#62e9ef",
    renderScale: 0.84,
  },
  {
    id: "crescent-drop-earrings",
    shape: "crescent-earrings",
    baseColor: "#d9e0ed",
    accentColor: "#a875d3",
    renderScale: 0.62,
  },
  {
    id: "studded-velvet-choker",
    shape: "studded-choker",
    baseColor: "#24202c",
    accentColor: "#cbd2dc",
    attachmentBone: "neck",
    renderScale: 0.58,
  },
  {
    id: "neon-fashion-headphones",
    shape: "neon-headphones",
    baseColor: "#7b52d1",
    accentColor: "#52e8f0",
    renderScale: 0.8,
  },
  {
    id: "violet-mini-beret",
    shape: "mini-beret",
    baseColor: "#7f58ad",
    accentColor: "#33263f",
    renderScale: 0.84,
  },
  {
    id: "amethyst-crystal-tiara",
    shape: "crystal-tiara",
    baseColor: "#cfd7e8",
    accentColor: "#9f63df",
    renderScale: 0.78,
  },
  {
    id: "lavender-ribbon-band",
    shape: "ribbon-bow",
    baseColor: "#b68bd8",
    accentColor: "#efe0f7",
    renderScale: 0.84,
  },
  {
    id: "silver-star-ear-cuff",
    shape: "star-ear-cuff",
    baseColor: "#d6dee9",
    accentColor: "#8d70c4",
    renderScale: 0.72,
  },
  {
    id: "rose-quartz-brooch",
    shape: "quartz-brooch",
    baseColor: "#eda8cf",
    accentColor: "#d7ddea",
    attachmentBone: "chest",
    renderScale: 0.44,
  },
];

/**
 * `shape` says nothing about color: "amethyst-classic" has the shape "classic-black" but a frame
 * of "#6f3ca4". The frame and lens colors are defaults, each replaced on its own when the stored
 * appearance holds a valid color. The accent color can't be overridden that way.
 */
const EYEWEARS: Omit<TemplateEyewear, "material">[] = [
  {
    id: "amethyst-classic",
    shape: "classic-black",
    frameColor: "#6f3ca4",
    lensColor: "#f8efff",
    accentColor: "#d2a5f2",
  },
  {
    id: "silver-violet-round",
    shape: "round-wire",
    frameColor: "#c5cedb",
    lensColor: "#f5f1ff",
    accentColor: "#8d5cbe",
  },
  {
    id: "deep-plum-square",
    shape: "square-acetate",
    frameColor: "#54265f",
    lensColor: "#fbf0ff",
    accentColor: "#b56ac1",
  },
  {
    id: "rose-gold-aviator",
    shape: "gold-aviator",
    frameColor: "#d29a88",
    lensColor: "#b78ab9",
    accentColor: "#ffe0c9",
  },
  {
    id: "lavender-cat-eye",
    shape: "cat-eye",
    frameColor: "#aa73c8",
    lensColor: "#fff3ff",
    accentColor: "#e5c2f3",
  },
  {
    id: "crystal-half-rim",
    shape: "half-rim",
    frameColor: "#bfc8d2",
    lensColor: "#f1f8ff",
    accentColor: "#e7edf4",
  },
  {
    id: "orchid-gradient-shades",
    shape: "amber-sunglasses",
    frameColor: "#92549e",
    lensColor: "#5d315f",
    accentColor: "#d796dc",
  },
  {
    id: "holographic-cyber-visor",
    shape: "cyber-visor",
    frameColor: "#6853c7",
    lensColor: "#7465d8",
    accentColor: "#55e7f2",
  },
  {
    id: "amethyst-chain-monocle",
    shape: "monocle",
    frameColor: "#c9d0dc",
    lensColor: "#8a55bd",
    accentColor: "#a96bdf",
  },
  {
    id: "ice-lilac-goggles",
    shape: "snow-goggles",
    frameColor: "#a58bd0",
    lensColor: "#9b73c8",
    accentColor: "#ddf1ff",
  },
];

/**
 * Declaring `customLayerMotion` keeps the sprites usable when a layer is worn; without it the
 * policy would be "skeletal-only". For "violet-rider" the condition before `costumeArt` is false,
 * and spreading false adds nothing, so that entry has an id and colors but no art of its own. A
 * null `outfitColor` means that no costume here recolors neutral pixels. The `index` passed for
 * hair and eyewear picks the atlas cell, so inserting an entry in the middle of a list would give
 * all later ones the wrong picture.
 */
export const FASHION_GIRL_WARDROBE: TemplateWardrobe = {
  appearanceCompatibility: { customLayerMotion: "sprite-compatible" },
  colorization: {
    baseColor: VIOLET,
    hueTolerance: 38,
    saturationFloor: 0.16,
    costumes: COSTUME_IDS.map((id) => ({
      id,
      accentColor: VIOLET,
      outfitColor: null,
      ...(id !== OWN_COSTUME_ID && costumeArt(FASHION_GIRL_TEMPLATE_ID, id, "foreground.png")),
    })),
  },
  hairstyles: HAIRSTYLES.map((hairstyle, index) => ({
    ...hairstyle,
    material: hairAtlasCell(FASHION_GIRL_TEMPLATE_ID, HAIR_LAYOUT, index),
    coverage: "full-head",
  })),
  accessories: ACCESSORIES.map((accessory) => ({ ...accessory, renderLayer: "over-foreground" })),
  eyewears: EYEWEARS.map((eyewear, index) => ({
    ...eyewear,
    material: eyewearAtlasCell(FASHION_GIRL_TEMPLATE_ID, index),
  })),
  // One of each weapon family.
  weaponIds: [
    "moon-curved-blade",
    "frost-long-sword",
    "cloud-spear",
    "thunder-piercer-arrow",
    "starlight-dart",
    "thunder-chain-whip",
    "thunder-great-hammer",
    "iron-staff",
    "crescent-halberd",
    "soul-chain-hook",
  ],
  shieldIds: SHIELD_CATALOG.map((shield) => shield.id),
};
