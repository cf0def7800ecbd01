/*
 * Chooses a picture to stand for each part of the wardrobe. Outfits, hair, eyewear and accessories
 * appear on the user's own doll, weapons and shields on their own, and the accent color as a ball
 * of yarn. Where a part has nothing chosen, its first offered item is usually tried on for the
 * picture alone, without a change to the editor's state.
 */
import { templateById } from "../../../character/templates/template-catalog";
import type { TemplateAccessory } from "../../../character/templates/template-definition";
import { accessoryFraming, FACE_FRAMING, HAIR_FRAMING } from "../../../pet-window/portrait/framing";
import { ACCESSORY_PATTERNS } from "../../../pet-window/wear/window/draw-accessory";
import { type CharacterDraft, dressed } from "../../character-draft";
import { YarnBall } from "../../controls/window/color-field";
import { Portrait } from "../../portrait/window/portrait";
import { chosenItems, offeredItems, type WardrobePart } from "../wardrobe-parts";
import { ShieldPreviewCanvas, WeaponPreviewCanvas } from "./equipment-pictures";

/**
 * The framing is worked out from this accessory and the pattern of its shape, where hair and
 * eyewear use one fixed framing for all items.
 */
export function AccessoryPortrait({ draft, accessory }: { draft: CharacterDraft; accessory: TemplateAccessory }) {
  const framing = accessoryFraming(accessory, ACCESSORY_PATTERNS[accessory.shape]);
  return <Portrait draft={dressed(draft, { accessoryId: accessory.id })} framing={framing} />;
}

/** Stands for a part of the wardrobe: what is chosen in it, or else the first thing that it offers. */
export function PartPicture({ part, draft }: { part: WardrobePart; draft: CharacterDraft }) {
  // Taken from the draft passed in, so that the items always belong to the character being
  // pictured.
  const template = templateById(draft.templateId);
  const offered = offeredItems(template);
  const chosen = chosenItems(template, draft.appearance);
  switch (part) {
    case "outfits":
      return <Portrait draft={draft} framing="figure" />;
    case "hairstyles":
      // With no hairstyle chosen or offered, the id is undefined rather than an error. Eyewear
      // works the same way.
      return (
        <Portrait
          draft={dressed(draft, { hairstyleId: (chosen.hairstyle ?? offered.hairstyles[0])?.id })}
          framing={HAIR_FRAMING}
        />
      );
    case "eyewear":
      return (
        <Portrait
          draft={dressed(draft, { eyewearId: (chosen.eyewear ?? offered.eyewear[0])?.id })}
          framing={FACE_FRAMING}
        />
      );
    case "accessories":
      // Needs at least one offered accessory when none is chosen, since the portrait reads its
      // shape. Weapons and shields likewise need a first item to draw.
      return <AccessoryPortrait draft={draft} accessory={chosen.accessory ?? offered.accessories[0]!} />;
    case "weapons":
      return <WeaponPreviewCanvas weapon={chosen.weapon ?? offered.weapons[0]!} />;
    case "shields":
      return <ShieldPreviewCanvas shield={chosen.shield ?? offered.shields[0]!} />;
    case "color":
      return <YarnBall color={chosen.accentColor} />;
  }
}
