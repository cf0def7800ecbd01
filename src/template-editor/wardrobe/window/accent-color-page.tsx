/*
 * Lets the user recolor the character from presets, a free color field or the recent colors.
 * Presets, and the field while it changes, dress the draft at once. A settled color and a recent
 * one go through keepAccentColor instead.
 */
import { Choice, Choices } from "../../../ui/choice";
import { Group } from "../../../ui/group";
import { dressed } from "../../character-draft";
import { ColorField, Swatches, YarnBall } from "../../controls/window/color-field";
import { Portrait } from "../../portrait/window/portrait";
import { ACCENT_COLOR_PRESETS } from "../colors";
import { useWardrobe } from "./use-wardrobe";

export function AccentColorPage() {
  const { wardrobe, draft, chosen, colorHistory, words, swatchesOf } = useWardrobe();
  const keep = (color: string) => wardrobe.keepAccentColor(color);
  // The color stays as the history holds it, and only the texts are in capitals. Choices are
  // matched by exact text, so "#D33843" would not be marked as the preset "#d33843".
  const recent = colorHistory.map((color) => ({
    color,
    title: color.toUpperCase(),
    label: `${words.recentColors} ${color.toUpperCase()}`,
  }));
  // Each preset is shown on a portrait of the present draft with just the accent color replaced,
  // so the other choices stay visible in it.
  return (
    <Group title={words.commonColors} hint={words.recolorCoverage}>
      <Choices label={words.commonColors} shape="tall">
        {swatchesOf(ACCENT_COLOR_PRESETS).map(({ color, title, label }) => (
          <Choice
            key={color}
            picture={<Portrait draft={dressed(draft, { accentColor: color })} framing="figure" />}
            tag={<YarnBall color={color} />}
            label={title}
            aria-label={label}
            chosen={color === chosen.accentColor}
            onClick={() => wardrobe.dress({ accentColor: color })}
          />
        ))}
      </Choices>
      <ColorField
        color={chosen.accentColor}
        caption={words.customColor}
        pickerLabel={words.customColor}
        hexLabel={words.colorHexInput}
        onChange={(accentColor) => wardrobe.dress({ accentColor })}
        onSettle={keep}
      />
      {recent.length > 0 && (
        <Group title={words.recentColors}>
          <Swatches label={words.recentColors} swatches={recent} color={chosen.accentColor} onChoose={keep} />
        </Group>
      )}
    </Group>
  );
}
