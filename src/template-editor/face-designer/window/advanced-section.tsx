/*
 * Draws the advanced part of the face designer: finish presets, markings, their sliders and color,
 * an own color for the right pupil, and the contour of the head. The components read the present
 * design from `useDesigner` and send each change to the `finish` or `sculpt` layer through
 * `editLayer`, or through the history for a preset, so it can be undone. What the template cannot
 * show is left out, according to the designer's `reach`.
 */
import { FINISH_PRESET_NAMES } from "../../../character/face/face-preset-texts";
import { FACE_BUILDER_MARKING_IDS } from "../../../character/face/face-settings";
import { applyFinishPreset, detectFinishPreset, finishPresetsForProfile } from "../../../character/face/finish-presets";
import type { DesktopLocale } from "../../../shell/locale";
import { asPercent } from "../../../shell/slider-range";
import { Button } from "../../../ui/button";
import { Choice, Choices } from "../../../ui/choice";
import { Group, Hint, Row } from "../../../ui/group";
import { Slider, Sliders } from "../../../ui/slider";
import { ACCENT_COLOR_SWATCHES, FEATURE_COLOR_SWATCHES, FINISH_SLIDERS, SCULPT_SLIDERS } from "../designer-catalogs";
import { withLayer } from "../face-designer";
import { MARKING_HINTS, MARKING_NAMES } from "../marking-texts";
import { DesignColor, KeepToggle, Presets } from "./designer-controls";
import { WornFace } from "./face-pictures";
import { useDesigner } from "./use-designer";

/**
 * Each marking's picture is made with `withLayer`, the same function that `editLayer` uses, so it
 * shows what a press would give without touching the history. Sliders take the `drag` handlers so
 * that a long pull becomes one undo step. The reset writes the whole baseline finish, which
 * includes the accent color and the right pupil, and can itself be undone.
 */
function Finish() {
  const { designer, design, locale, words, drag } = useDesigner();
  const { profile, finish } = design;
  // Serves both as the group's title and as the name inside the color field's labels.
  const colorLabel = profile === "human" ? words.makeupColor : words.patternColor;
  // Hides sliders that would have no visible effect: the intensity of a marking while there is
  // none, and lip gloss where the mouth is the picture's own. With the marking "clear", a doll has
  // three sliders left and an animal two.
  const sliders = FINISH_SLIDERS.filter(
    ({ key }) =>
      (key !== "markingIntensity" || finish.marking !== "clear") && (key !== "lipGloss" || designer.reach.hasBareHead),
  );
  return (
    <>
      <Group
        title={words.finishTitle}
        hint={words.finishDescription}
        isChanged={designer.isLayerChanged("finish")}
        aside={<KeepToggle lock="finish" />}
      >
        <Presets
          label={words.finishPresets}
          kind="finish"
          presets={finishPresetsForProfile(profile)}
          names={FINISH_PRESET_NAMES}
          apply={applyFinishPreset}
          detect={detectFinishPreset}
        />
      </Group>
      <Group title={profile === "human" ? words.facialTexture : words.facialPattern}>
        <Choices label={words.markingTypes} shape="row">
          {FACE_BUILDER_MARKING_IDS.map((marking) => (
            <Choice
              key={marking}
              picture={<WornFace design={withLayer(design, "finish", { marking })} />}
              label={MARKING_NAMES[`${profile}:${marking}`][locale]}
              title={MARKING_HINTS[`${profile}:${marking}`][locale]}
              chosen={marking === finish.marking}
              onClick={() => designer.editLayer("finish", { marking })}
            />
          ))}
        </Choices>
        <Sliders>
          {sliders.map(({ key, hint }) => (
            <Slider
              key={key}
              {...drag}
              min={0}
              max={1}
              format={asPercent}
              label={words[key]}
              hint={words[hint]}
              value={finish[key]}
              onChange={(value) => designer.editLayer("finish", { [key]: value })}
            />
          ))}
        </Sliders>
      </Group>
      <Group title={colorLabel}>
        <DesignColor
          label={colorLabel}
          presets={ACCENT_COLOR_SWATCHES}
          color={finish.accentColor}
          onChange={(accentColor) => designer.editLayer("finish", { accentColor })}
        />
      </Group>
      {designer.reach.showsBothEyes && <Heterochromia />}
      <Row>
        <Button size="small" onClick={() => designer.editLayer("finish", designer.baseline.finish)}>
          {words.resetFinish}
        </Button>
        <Hint>{words.finishPreserved}</Hint>
      </Row>
    </>
  );
}

/**
 * The second color is part of the `finish` layer, not of the pupils, so the change mark and the
 * reset of the finish cover it too. Null means that no separate color is set. It is offered only
 * where both eyes show, since a head seen from the side has one.
 */
function Heterochromia() {
  const { designer, design, words } = useDesigner();
  const { rightPupilColor } = design.finish;
  const dye = (rightPupilColor: string | null) => designer.editLayer("finish", { rightPupilColor });
  // Switching on starts from the present pupil color, which gives the color field a value to work
  // from. Switching off writes null, so a chosen color is not remembered; undo can bring it back.
  const toggle = (
    <Button
      size="small"
      aria-pressed={rightPupilColor !== null}
      onClick={() => dye(rightPupilColor ? null : design.features.pupils.color)}
    >
      {rightPupilColor ? words.enabled : words.useHeterochromia}
    </Button>
  );
  return (
    <Group title={words.heterochromia} hint={words.heterochromiaHint} aside={toggle}>
      {rightPupilColor && (
        <DesignColor
          label={words.rightPupilColor}
          presets={FEATURE_COLOR_SWATCHES}
          color={rightPupilColor}
          onChange={dye}
        />
      )}
    </Group>
  );
}

/**
 * The mark and the reset concern the sculpt alone, but the toggle keeps the whole base from the
 * randomizer, because the sculpt has no lock of its own.
 */
function Contour() {
  const { designer, design, words, drag } = useDesigner();
  // The sliders run from -1 to 1 around a neutral middle. Exactly 0 is shown as a word, 0.25 as
  // its percentage with a plus in front, and a negative value as `asPercent` writes it.
  const signed = (value: number, locale: DesktopLocale) =>
    value === 0 ? words.neutral : `${value > 0 ? "+" : ""}${asPercent(value, locale)}`;
  return (
    <Group
      title={words.sculptTitle}
      hint={words.sculptDescription}
      isChanged={designer.isLayerChanged("sculpt")}
      aside={<KeepToggle lock="base" />}
    >
      <Sliders>
        {SCULPT_SLIDERS.map(({ key, hint }) => (
          <Slider
            key={key}
            {...drag}
            min={-1}
            max={1}
            format={signed}
            label={words[key]}
            hint={words[hint]}
            value={design.sculpt[key]}
            onChange={(value) => designer.editLayer("sculpt", { [key]: value })}
          />
        ))}
      </Sliders>
      <Row>
        <Button size="small" onClick={() => designer.editLayer("sculpt", designer.baseline.sculpt)}>
          {words.resetContour}
        </Button>
      </Row>
    </Group>
  );
}

/**
 * The contour shapes a doll's bare head. An animal's picture brings its own head, so the group
 * would change nothing there, while the finish is offered for both.
 */
export function AdvancedSection() {
  const { designer } = useDesigner();
  return (
    <>
      <Finish />
      {designer.reach.hasBareHead && <Contour />}
    </>
  );
}
