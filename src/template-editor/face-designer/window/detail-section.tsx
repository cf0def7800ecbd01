/*
 * Edits one facial feature at a time: a rail picks the feature, a grid picks its type, and below
 * are its colour and sliders. The chosen feature belongs to the caller, while the settings are
 * read from the design and changed through the designer. Which features get a tab, and whether a
 * pair can be spaced, depends on the designer's reach. The design's profile decides which types
 * are offered first.
 */
import { useState } from "react";
import { FEATURE_OPTION_NAMES } from "../../../character/face/face-option-texts";
import { allowedFeatureOptionIds, drawnOptionId, FACE_FEATURE_OPTIONS } from "../../../character/face/face-options";
import type { FaceFeatureKey } from "../../../character/face/face-settings";
import { asPercent } from "../../../shell/slider-range";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Badge } from "../../../ui/card";
import { Choice, Choices } from "../../../ui/choice";
import { ChangeMarker, Group, Row } from "../../../ui/group";
import { Slider, Sliders } from "../../../ui/slider";
import { Rail } from "../../controls/window/drawer";
import { TEMPLATE_EDITOR_MESSAGES } from "../../editor-texts";
import { FEATURE_COLOR_SWATCHES, FEATURE_SLIDERS, FEATURE_TEXT_KEYS, localizeEntry } from "../designer-catalogs";
import { PAIRED_FEATURES } from "../designer-reach";
import { DesignColor, KeepToggle } from "./designer-controls";
import { FeatureOptionPreview } from "./face-pictures";
import { useDesigner } from "./use-designer";

function FeatureOptions({ feature }: { feature: FaceFeatureKey }) {
  const { designer, design, locale, words } = useDesigner();
  // Starts again at the offered types for each feature, because the parent gives this component
  // the feature as its key.
  const [showsAll, setShowsAll] = useState(false);
  const label = words[FEATURE_TEXT_KEYS[feature].label];
  const all = FACE_FEATURE_OPTIONS[feature];
  const offeredIds = allowedFeatureOptionIds(design.profile, feature);
  // Filtering the full list keeps the catalog's order in both views, so options don't change
  // places when the rest appear between them.
  const shown = showsAll ? all : all.filter(({ id }) => offeredIds.includes(id));
  // Compares by the option that is drawn, not by the stored id directly. If that one isn't offered
  // for the profile, no choice is marked as chosen until all are shown.
  const currentId = drawnOptionId(feature, design.features[feature].typeId);

  // The button appears only if the profile holds some types back: with 9 offered of 12, it offers
  // to show all 12. When nothing is held back both views would be the same, so a plain count takes
  // its place.
  const aside =
    offeredIds.length < all.length ? (
      <Button size="small" onClick={() => setShowsAll(!showsAll)}>
        {showsAll ? words.showRecommended : formatMessage(words.showAll, { count: all.length })}
      </Button>
    ) : (
      <Badge cloth="scarf">{formatMessage(words.typeCount, { count: shown.length })}</Badge>
    );

  return (
    <Group
      title={formatMessage(words.typeHeading, { label })}
      hint={words[FEATURE_TEXT_KEYS[feature].hint]}
      aside={aside}
    >
      <Choices label={formatMessage(words.selectedTypeCount, { label, count: shown.length })} shape="small">
        {shown.map((option) => {
          const { name, description } = localizeEntry(locale, "type", FEATURE_OPTION_NAMES, option, label);
          // The star is shown only among all types, since in the shorter list it would be on every
          // choice. It is hidden from screen readers; the title says the same in words.
          const isMarked = showsAll && offeredIds.includes(option.id);
          return (
            <Choice
              key={option.id}
              picture={<FeatureOptionPreview feature={feature} optionId={option.id} />}
              label={name}
              title={isMarked ? `${description} (${words.recommendedSuffix})` : description}
              tag={isMarked && <Badge aria-hidden>★</Badge>}
              chosen={option.id === currentId}
              onClick={() => designer.editFeature(feature, { typeId: option.id })}
            />
          );
        })}
      </Choices>
    </Group>
  );
}

/**
 * Each control sends a patch with just its own field, so the feature's other settings stay out of
 * the edit. Reset instead sends the feature's whole baseline record, which covers the type and the
 * colour as well as the sliders.
 */
function FeatureTuning({ feature }: { feature: FaceFeatureKey }) {
  const { designer, design, words, drag } = useDesigner();
  // The catalog's slider labels are keys of the template editor's texts, not of the designer's
  // own.
  const sliderWords = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  const settings = design.features[feature];
  // Spacing needs a feature that comes in twos and a face that shows both eyes; otherwise its
  // slider is left out, though the setting stays in the design.
  const isPair = designer.reach.showsBothEyes && PAIRED_FEATURES.includes(feature);
  return (
    <>
      <Group title={words.featureColor}>
        <DesignColor
          label={words.featureColor}
          presets={FEATURE_COLOR_SWATCHES}
          color={settings.color}
          onChange={(color) => designer.editFeature(feature, { color })}
        />
      </Group>
      <Group
        title={formatMessage(words.tuneFeature, { label: words[FEATURE_TEXT_KEYS[feature].label] })}
        hint={words.tuningHint}
        aside={<KeepToggle lock={feature} />}
      >
        <Sliders>
          {FEATURE_SLIDERS.map(({ key, label, ...range }) => (
            <Slider
              key={key}
              {...range}
              {...drag}
              format={asPercent}
              label={sliderWords[label]}
              value={settings[key]}
              onChange={(value) => designer.editFeature(feature, { [key]: value })}
            />
          ))}
          {isPair && (
            <Slider
              {...drag}
              min={0.5}
              max={1.8}
              format={asPercent}
              label={words.pairSpacing}
              value={settings.spacing}
              onChange={(spacing) => designer.editFeature(feature, { spacing })}
            />
          )}
        </Sliders>
        <Row>
          <Button size="small" onClick={() => designer.randomizeFeature(feature)}>
            {words.randomFeature}
          </Button>
          <Button size="small" onClick={() => designer.editFeature(feature, designer.baseline.features[feature])}>
            {words.resetFeature}
          </Button>
        </Row>
      </Group>
    </>
  );
}

export function DetailSection({
  feature,
  onFeature,
}: {
  feature: FaceFeatureKey;
  onFeature(key: FaceFeatureKey): void;
}) {
  const { designer, design, words } = useDesigner();
  const changed = designer.changedFeatures();
  // Tabs cover just the features within reach. Each shows the type now in use, with a mark if it
  // was changed and a padlock if it is locked, and both can show at once.
  const tabs = designer.reach.features.map((id) => ({
    id,
    label: words[FEATURE_TEXT_KEYS[id].label],
    picture: <FeatureOptionPreview feature={id} optionId={design.features[id].typeId} />,
    mark: (
      <>
        {changed.includes(id) && <ChangeMarker />}
        {designer.locks.has(id) && "🔒"}
      </>
    ),
  }));
  // The key remounts the options when the feature changes, which resets their show-all state. The
  // tuning has no state of its own here and needs no key.
  return (
    <>
      <Rail label={words.featureTabs} tabs={tabs} current={feature} onChoose={onFeature} />
      <FeatureOptions key={feature} feature={feature} />
      <FeatureTuning feature={feature} />
    </>
  );
}
