/*
 * Gathers the editor's state, the items offered and chosen, and the localized texts into one value
 * for the pages. Offered and chosen items are derived on each render from the template and the
 * draft, so they need no syncing after an edit.
 */
import { formatMessage } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import type { Swatch } from "../../controls/window/color-field";
import { useEditor } from "../../window/use-editor";
import type { ColorPresets } from "../colors";
import { chosenItems, offeredItems } from "../wardrobe-parts";
import { COLOR_PRESET_NAMES, wardrobeTexts } from "../wardrobe-texts";

/** What every page of the wardrobe reads. */
export function useWardrobe() {
  const { editor, template, ...state } = useEditor();
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(wardrobeTexts);

  const swatchesOf = (presets: ColorPresets): Swatch[] =>
    Object.entries(presets).map(([key, color]) => {
      // Object.entries widens the keys to string, hence the cast. The swatches keep the order in
      // which the presets list their colors.
      const name = COLOR_PRESET_NAMES[key as keyof ColorPresets][locale];
      return { color, title: name, label: formatMessage(words.colorAria, { name }) };
    });

  const chosen = chosenItems(template, state.draft.appearance);
  return { ...state, wardrobe: editor.wardrobe, offered: offeredItems(template), chosen, locale, words, swatchesOf };
}
