/*
 * Shows the pet's size as a percentage and lets the user change it by a slider, a reset button or
 * a row of presets. All of them call one change function, which rounds the value, shows it and
 * then sends it on. A scale that is pushed back replaces the shown one, so the page ends up with
 * the confirmed size.
 */
import { useEffect, useState } from "react";
import { presenceChannels } from "../../../companions/channels";
import { asPercent } from "../../../shell/slider-range";
import { formatMessage } from "../../../shell/texts";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { usePushedValue } from "../../../shell/window/use-pushed-value";
import { PET_SCALE_MAX, PET_SCALE_MIN } from "../../../shell/window-geometry";
import { Button } from "../../../ui/button";
import { Slider } from "../../../ui/slider";
import { CONTROL_PANEL_MESSAGES } from "../panel-texts";
import { CONTROL_PANEL_SIZE_PRESETS, isPresetSelected } from "../size-presets";
import { PanelSection } from "./panel-section";
import styles from "./size-section.module.css";

/** The pet's scale. A change shows at once, without waiting for the main process to confirm it. */
function usePetScale() {
  const { getPetScale, onPetScaleChanged, setPetScale } = bridgeFor(presenceChannels);
  // Without a value the scale counts as 1, so the slider and the title have a number to show from
  // the first render.
  const confirmed = usePushedValue(getPetScale, onPetScaleChanged, 1) ?? 1;
  const [scale, showScale] = useState(confirmed);
  // Runs only when the confirmed number differs from the one of the last render, so pushing the
  // same number again leaves a scale just chosen here in place.
  useEffect(() => showScale(confirmed), [confirmed]);
  function change(value: number): void {
    // Rounds to two decimals, which removes floating-point remains: 1.1500000000000001 becomes 115
    // / 100 = 1.15.
    const rounded = Math.round(value * 100) / 100;
    showScale(rounded);
    setPetScale(rounded);
  }
  return [scale, change] as const;
}

export function SizeSection() {
  const words = useLocalizedMessages(CONTROL_PANEL_MESSAGES);
  const { locale } = useDesktopI18n();
  const [scale, setScale] = usePetScale();
  const ruler = (
    <div className={styles.ruler}>
      <Slider
        label={words.sizeLabel}
        hideLabel
        min={PET_SCALE_MIN}
        max={PET_SCALE_MAX}
        step={0.05}
        format={asPercent}
        value={scale}
        onChange={setScale}
      />
      <Button tone="quiet" size="small" onClick={() => setScale(1)}>
        {words.reset}
      </Button>
    </div>
  );
  return (
    <PanelSection
      cloth="honey"
      title={`${words.size} · ${asPercent(scale, locale)}`}
      aside={ruler}
      className={styles.section}
    >
      <fieldset aria-label={words.presets} className={styles.presets}>
        {CONTROL_PANEL_SIZE_PRESETS.map((preset) => (
          <Button
            key={preset.scale}
            tone="quiet"
            size="small"
            aria-label={formatMessage(words.setSize, { size: asPercent(preset.scale, locale) })}
            aria-pressed={isPresetSelected(preset.scale, scale)}
            onClick={() => setScale(preset.scale)}
          >
            {preset.name ? words[preset.name] : asPercent(preset.scale, locale)}
          </Button>
        ))}
      </fieldset>
    </PanelSection>
  );
}
