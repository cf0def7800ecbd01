// The wardrobe's pages for what is worn. Every patch shows the user's own doll as a press on it would leave her.
import type { TemplateAppearance } from "../../../character/project/template-appearance";
import { WARDROBE_NAMES } from "../../../character/templates/template-name-texts";
import { FACE_FRAMING, type Framing, HAIR_FRAMING } from "../../../pet-window/portrait/framing";
import { Button } from "../../../ui/button";
import { Choice } from "../../../ui/choice";
import { Group } from "../../../ui/group";
import { dressed } from "../../character-draft";
import { ColorField, Swatches } from "../../controls/window/color-field";
import { Portrait } from "../../portrait/window/portrait";
import { HAIR_COLOR_PRESETS } from "../colors";
import { ItemShelf } from "./item-shelf";
import { AccessoryPortrait } from "./part-picture";
import { useWardrobe } from "./use-wardrobe";

interface TryOnProps {
  /**
   * Fields left out keep the draft's value, while null clears them.
   */
  change: Partial<TemplateAppearance>;
  framing: Framing;
  label: string;
  title?: string;
  chosen: boolean;
}

/**
 * One change feeds both the picture and the press, so what the patch shows cannot drift from what
 * it applies. The remaining props go to Choice as they are.
 */
function TryOn({ change, framing, ...choice }: TryOnProps) {
  const { wardrobe, draft } = useWardrobe();
  return (
    <Choice
      {...choice}
      picture={<Portrait draft={dressed(draft, change)} framing={framing} />}
      onClick={() => wardrobe.dress(change)}
    />
  );
}

/**
 * Each patch also clears the accent color, so a dye picked for one outfit does not carry over to
 * the next, and the pictures show the outfits undyed.
 */
export function OutfitsPage() {
  const { offered, chosen, locale, words } = useWardrobe();
  // A costume without pictures of its own is what the template wears anyway.
  const ownCostume = offered.outfits.find(({ assetPath }) => !assetPath);
  // The separate default patch appears only if no offered outfit lacks an assetPath; otherwise two
  // patches would stand for the same look. With outfits A, without a path, and B, there are two
  // patches, and A is marked while no costume is chosen. If both had paths, a third patch would
  // come first and be marked instead.
  return (
    <ItemShelf part="outfits" shape="tall">
      {!ownCostume && (
        <TryOn
          change={{ costumeId: null, accentColor: null }}
          framing="figure"
          label={words.defaultAppearance}
          chosen={!chosen.costume}
        />
      )}
      {offered.outfits.map(({ id }) => (
        <TryOn
          key={id}
          change={{ costumeId: id, accentColor: null }}
          framing="figure"
          label={WARDROBE_NAMES[id][locale]}
          chosen={id === (chosen.costume ?? ownCostume)?.id}
        />
      ))}
    </ItemShelf>
  );
}

/**
 * Choosing another hairstyle changes the id alone, so a dye carries over to it. The patch for the
 * original hair clears the dye too; a leftover dye would keep the color group open with no
 * hairstyle chosen.
 */
export function HairstylesPage() {
  const { wardrobe, draft, offered, chosen, locale, words, swatchesOf } = useWardrobe();
  const { hairstyleColor } = draft.appearance;
  // The dye wins over the hairstyle's base color. With neither, the value is undefined, which
  // hides the color group and shows the compatibility hint on the shelf.
  const color = hairstyleColor ?? chosen.hairstyle?.baseColor;
  // Null removes the dye, so the color above falls back to the hairstyle's base color and the
  // reset button is disabled.
  const dye = (hairstyleColor: string | null) => wardrobe.dress({ hairstyleColor });
  return (
    <>
      <ItemShelf part="hairstyles" hint={color ? undefined : words.hairCompatibilityHint}>
        <TryOn
          change={{ hairstyleId: null, hairstyleColor: null }}
          framing={HAIR_FRAMING}
          label={words.useOriginalHair}
          chosen={!chosen.hairstyle}
        />
        {offered.hairstyles.map(({ id }) => (
          <TryOn
            key={id}
            change={{ hairstyleId: id }}
            framing={HAIR_FRAMING}
            label={WARDROBE_NAMES[id][locale]}
            chosen={id === chosen.hairstyle?.id}
          />
        ))}
      </ItemShelf>
      {color && (
        <Group
          title={words.hairColor}
          hint={words.currentHairOnly}
          aside={
            <Button tone="quiet" size="small" disabled={!hairstyleColor} onClick={() => dye(null)}>
              {words.useOriginalHairColor}
            </Button>
          }
        >
          <Swatches
            label={words.commonHairColors}
            swatches={swatchesOf(HAIR_COLOR_PRESETS)}
            color={color}
            onChoose={dye}
          />
          <ColorField
            color={color}
            caption={words.customHairColor}
            pickerLabel={words.customHairColor}
            hexLabel={words.hairHexInput}
            onChange={dye}
          />
        </Group>
      )}
    </>
  );
}

/**
 * Spread into every eyewear patch and used by the restore button. Switching eyewear therefore
 * drops both dyes, where switching hairstyles keeps the dye.
 */
const OWN_EYEWEAR_COLORS = { eyewearFrameColor: null, eyewearLensColor: null };

/**
 * The color fields exist only while eyewear is chosen. They read their colors from the chosen
 * item, not from the draft's dyes, so a dye shows in them only if chosenItems has worked it into
 * that item. Each field writes its own dye and leaves the other alone.
 */
export function EyewearPage() {
  const { wardrobe, draft, offered, chosen, locale, words } = useWardrobe();
  const { eyewear } = chosen;
  // One dyed part is enough to enable the restore button, which then resets frame and lens
  // together.
  const isDyed = draft.appearance.eyewearFrameColor !== null || draft.appearance.eyewearLensColor !== null;
  return (
    <>
      <ItemShelf part="eyewear" hint={eyewear ? undefined : words.eyewearHint}>
        <TryOn
          change={{ eyewearId: null, ...OWN_EYEWEAR_COLORS }}
          framing={FACE_FRAMING}
          label={words.noEyewear}
          title={words.noEyewearHint}
          chosen={!eyewear}
        />
        {offered.eyewear.map(({ id }) => (
          <TryOn
            key={id}
            change={{ eyewearId: id, ...OWN_EYEWEAR_COLORS }}
            framing={FACE_FRAMING}
            label={WARDROBE_NAMES[id][locale]}
            chosen={id === eyewear?.id}
          />
        ))}
      </ItemShelf>
      {eyewear && (
        <Group
          title={words.colorShort}
          aside={
            <Button tone="quiet" size="small" disabled={!isDyed} onClick={() => wardrobe.dress(OWN_EYEWEAR_COLORS)}>
              {words.restoreEyewearColors}
            </Button>
          }
        >
          <ColorField
            color={eyewear.frameColor}
            caption={words.frameColor}
            pickerLabel={words.frameColor}
            hexLabel={words.frameHexInput}
            onChange={(eyewearFrameColor) => wardrobe.dress({ eyewearFrameColor })}
          />
          <ColorField
            color={eyewear.lensColor}
            caption={words.lensColor}
            pickerLabel={words.lensColor}
            hexLabel={words.lensHexInput}
            onChange={(eyewearLensColor) => wardrobe.dress({ eyewearLensColor })}
          />
        </Group>
      )}
    </>
  );
}

/**
 * Uses Choice directly for the accessories because AccessoryPortrait frames each one by its shape,
 * where TryOn takes a framing from outside. Picture and press still set the same accessoryId. Only
 * the patch for no accessory can use TryOn, having no shape to frame, and it borrows the hair
 * framing.
 */
export function AccessoriesPage() {
  const { wardrobe, draft, offered, chosen, locale, words } = useWardrobe();
  // The hint stays on this shelf whatever is chosen, as no group below takes it over.
  return (
    <ItemShelf part="accessories" hint={words.accessoryHint}>
      <TryOn
        change={{ accessoryId: null }}
        framing={HAIR_FRAMING}
        label={words.noAccessory}
        chosen={!chosen.accessory}
      />
      {offered.accessories.map((accessory) => (
        <Choice
          key={accessory.id}
          picture={<AccessoryPortrait draft={draft} accessory={accessory} />}
          label={WARDROBE_NAMES[accessory.id][locale]}
          chosen={accessory.id === chosen.accessory?.id}
          onClick={() => wardrobe.dress({ accessoryId: accessory.id })}
        />
      ))}
    </ItemShelf>
  );
}
