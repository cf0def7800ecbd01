// Every pair of glasses and every accessory on both dolls: close up, and at the size they have on the desktop.
import "../tools/node-page";
import { FASHION_GIRL_TEMPLATE, RED_SCARF_TEMPLATE } from "../src/character/templates/human-templates";
import type { AccessoryShape, TemplateAccessory } from "../src/character/templates/template-definition";
import { type FaceBox, faceBoxIn } from "../src/pet-window/canvas/face-box";
import { ACCESSORY_PATTERNS, drawAccessory } from "../src/pet-window/wear/window/draw-accessory";
import { drawEyewear } from "../src/pet-window/wear/window/draw-eyewear";
import type { Rect } from "../src/shell/geometry";
import type { Context2D } from "../src/shell/window/surface";
import { Sitter } from "./faces/sitter";
import { inRows, type SheetCell, writeContactSheet } from "./kit/contact-sheet";

/**
 * Draws eyewear and accessories over the dolls' own faces and writes each set as two contact
 * sheets, one of close-ups and one at desktop size. The sitters are loaded once, before anything
 * else runs, and are shared by both sets. writeFittings pairs every sitter with every item, and
 * fitting turns a pair into a cell. An item hides behind one draw call whether it is eyewear or an
 * accessory, so the layout code need not know.
 */
interface Item {
  label: string;
  draw(context: Context2D, box: FaceBox): void;
}

const TEMPLATES = [RED_SCARF_TEMPLATE, FASHION_GIRL_TEMPLATE];
const CLOSE_UP = { width: 240, height: 300 };
const DESKTOP = { width: 192, height: 260 };

const sitters = await Promise.all(TEMPLATES.map((template) => Sitter.load(template)));

/**
 * The doll has to be drawn before the item, or it would cover it. Both use the same place: the
 * face box is worked out from it, so a different one would set the item beside the face.
 */
function fitting(sitter: Sitter, place: Rect, item: Item): SheetCell {
  return {
    label: item.label,
    draw(context) {
      sitter.draw(context, place, sitter.ownFace);
      item.draw(context, faceBoxIn(place, sitter.template.faceSlot));
    },
  };
}

async function writeFittings(name: string, items: Item[]): Promise<void> {
  const closeUps = sitters.flatMap((sitter) =>
    items.map((item) => fitting(sitter, sitter.closeUp(CLOSE_UP, 160), item)),
  );
  await writeContactSheet(name, inRows(closeUps, 8, CLOSE_UP, ["slate"]));
  const onDesktop = sitters.flatMap((sitter) => {
    const place = sitter.whole({ width: 260, height: 260 });
    // Only x is replaced, to center the doll in the narrower cell. A place 260 wide in a cell of
    // 192 gets x = (192 - 260) / 2 = -34 and overhangs equally on both sides.
    return items.map((item) => fitting(sitter, { ...place, x: (DESKTOP.width - place.width) / 2 }, item));
  });
  await writeContactSheet(`${name}-small`, inRows(onDesktop, 10, DESKTOP, ["colorful"]));
}

/** The catalog's entry of that shape, or one in gold and pink. */
function accessoryOf(shape: AccessoryShape): TemplateAccessory {
  const offered = TEMPLATES.flatMap(({ accessories = [] }) => accessories).find((entry) => entry.shape === shape);
  const colors = { baseColor: "#f2c14e", accentColor: "#f58fa8" };
  return offered ?? { id: "rose-brooch", shape, renderLayer: "over-foreground", ...colors };
}

await writeFittings(
  "eyewear",
  TEMPLATES.flatMap(({ eyewears = [] }) => eyewears).map((eyewear) => ({
    label: eyewear.id,
    draw: (context, box) => drawEyewear(context, eyewear, box),
  })),
);
await writeFittings(
  "accessories",
  (Object.keys(ACCESSORY_PATTERNS) as AccessoryShape[]).map(accessoryOf).map((accessory) => ({
    label: accessory.shape,
    draw: (context, box) => drawAccessory(context, accessory, box, accessory.renderLayer),
  })),
);
