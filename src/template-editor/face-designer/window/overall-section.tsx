/*
 * Sets what concerns the face as a whole: a style preset, the base tone, the head's shape and
 * proportions, and the profile. The profile matters to the rest, as it selects the styles and
 * tones on offer. Edits to the base go through the designer as patches of one layer, while a new
 * profile has a method of its own. Presets are there for every design; the other groups need a
 * bare head.
 */
import { BASE_TONE_NAMES } from "../../../character/face/base-tone-texts";
import { FACE_BASE_TONES } from "../../../character/face/base-tones";
import { STYLE_PRESET_NAMES } from "../../../character/face/face-preset-texts";
import { FACE_BUILDER_FACE_SHAPES, FACE_BUILDER_PROFILES } from "../../../character/face/face-settings";
import { applyStylePreset, detectStylePreset, stylePresetsForProfile } from "../../../character/face/style-presets";
import { asPercent } from "../../../shell/slider-range";
import { formatMessage } from "../../../shell/texts";
import { Badge } from "../../../ui/card";
import { Choice, Choices } from "../../../ui/choice";
import { Group } from "../../../ui/group";
import { Slider, Sliders } from "../../../ui/slider";
import { Swatches } from "../../controls/window/color-field";
import { FACE_PROFILE_CHOICES, FACE_SHAPE_TEXT_KEYS } from "../designer-catalogs";
import { withLayer } from "../face-designer";
import { FreeColor, KeepToggle, Presets } from "./designer-controls";
import { BareFace } from "./face-pictures";
import { useDesigner } from "./use-designer";

/**
 * Shared by width and length: up to 18 percent narrower or wider, shorter or longer than 1.
 */
const STRETCH = { min: 0.82, max: 1.18, format: asPercent };

function BaseToneField() {
  const { designer, design, locale, words } = useDesigner();
  const { skinTone } = design.base;
  // The swatches and the free colour both end here, so a tone is stored the same way however it
  // was picked.
  const dye = (skinTone: string) => designer.editLayer("base", { skinTone });
  // The tones come from the design's profile. The colour code in the label tells tones apart
  // beyond their names, and the title repeats it for the pointer.
  const swatches = FACE_BASE_TONES[design.profile].map(({ color, name }) => {
    const label = `${BASE_TONE_NAMES[name][locale]} ${color}`;
    return { color, label, title: label };
  });
  return (
    <Group title={words[FACE_PROFILE_CHOICES[design.profile].tone]}>
      <Swatches label={words.baseTonePresets} swatches={swatches} color={skinTone} onChoose={dye} />
      <FreeColor color={skinTone} pickerLabel={words.chooseBaseTone} hexLabel={words.enterBaseToneHex} onChange={dye} />
    </Group>
  );
}

/**
 * Each shape is pictured on the current design with only the shape replaced, so the user sees it
 * with the present width, length and features. The same patch is sent when it is pressed. The lock
 * and the change mark cover the whole base layer, which includes the tone edited in the group
 * above.
 */
function BaseFace() {
  const { designer, design, words, drag } = useDesigner();
  return (
    <Group title={words.baseFace} isChanged={designer.isLayerChanged("base")} aside={<KeepToggle lock="base" />}>
      <Choices label={words.baseFaceGrid} shape="row">
        {FACE_BUILDER_FACE_SHAPES.map((shape) => (
          <Choice
            key={shape}
            picture={<BareFace design={withLayer(design, "base", { shape })} />}
            label={words[FACE_SHAPE_TEXT_KEYS[shape].label]}
            title={words[FACE_SHAPE_TEXT_KEYS[shape].hint]}
            chosen={shape === design.base.shape}
            onClick={() => designer.editLayer("base", { shape })}
          />
        ))}
      </Choices>
      <Sliders>
        <Slider
          {...STRETCH}
          {...drag}
          label={words.faceWidth}
          value={design.base.width}
          onChange={(width) => designer.editLayer("base", { width })}
        />
        <Slider
          {...STRETCH}
          {...drag}
          label={words.faceLength}
          value={design.base.length}
          onChange={(length) => designer.editLayer("base", { length })}
        />
      </Sliders>
    </Group>
  );
}

/**
 * Pictures a plain face for each profile, not the user's design carried over to it. Pressing one
 * goes through the designer's switch and not a layer edit, because the profile lies beside the
 * layers in the design.
 */
function Profiles() {
  const { designer, design, words } = useDesigner();
  return (
    <Group title={words.fitCharacter} hint={words.fitCharacterHint}>
      <Choices label={words.fitCharacter}>
        {FACE_BUILDER_PROFILES.map((profile) => (
          <Choice
            key={profile}
            picture={<BareFace design={designer.plainFace(profile)} />}
            label={words[FACE_PROFILE_CHOICES[profile].label]}
            title={words[FACE_PROFILE_CHOICES[profile].hint]}
            chosen={profile === design.profile}
            onClick={() => designer.switchProfile(profile)}
          />
        ))}
      </Choices>
    </Group>
  );
}

export function OverallSection() {
  const { designer, design, words } = useDesigner();
  // Looked up again for the current profile on each render, so after a switch the grid and the
  // count in the badge change together.
  const styles = stylePresetsForProfile(design.profile);
  return (
    <>
      <Group
        title={words.stylePresets}
        hint={words.stylePresetsHint}
        aside={<Badge cloth="scarf">{formatMessage(words.styleCount, { count: styles.length })}</Badge>}
      >
        <Presets
          label={words.stylePresets}
          kind="style"
          presets={styles}
          names={STYLE_PRESET_NAMES}
          apply={applyStylePreset}
          detect={detectStylePreset}
        />
      </Group>
      {designer.reach.hasBareHead && (
        <>
          <BaseToneField />
          <BaseFace />
          <Profiles />
        </>
      )}
    </>
  );
}
