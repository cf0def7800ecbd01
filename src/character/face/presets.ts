/*
 * Shared groundwork for the preset tables: it joins names to presets, lays partial feature changes
 * over a face, and tells whether a face has the types that such changes name. Merging builds new
 * feature objects, leaving the given settings as they were, and normalizes the result.
 */
import type { TextTable } from "../../shell/texts";
import {
  FACE_BUILDER_FEATURE_KEYS,
  type FaceBuilderSettings,
  type FaceFeatureKey,
  type FaceFeatureSettings,
  normalizeFaceBuilderSettings,
  perFeature,
} from "./face-settings";

export interface NamedPreset<Id extends string = string> {
  id: Id;
  /** In Simplified Chinese, as is the description; the name tables have the other locales. */
  name: string;
  description: string;
}

/** The fields to replace, for each feature that changes. */
export type FeatureChanges = Partial<Record<FaceFeatureKey, Partial<FaceFeatureSettings>>>;

export function withChineseNames<Preset extends NamedPreset>(
  names: TextTable<Preset["id"]>,
  presets: readonly Omit<Preset, "name">[],
): readonly Preset[] {
  return presets.map((preset) => ({ ...preset, name: names[preset.id]["zh-CN"] }) as Preset);
}

export function withFeatureChanges(settings: FaceBuilderSettings, changes: FeatureChanges): FaceBuilderSettings {
  const features = perFeature((key) => ({ ...settings.features[key], ...changes[key] }));
  return normalizeFaceBuilderSettings({ ...settings, features });
}

export function hasFeatureTypes({ features }: FaceBuilderSettings, changes: FeatureChanges): boolean {
  // A feature without changes matches any type, so empty changes match every face. Colors and
  // sizes are not compared. A change that names no `typeId` matches no face that has one.
  return FACE_BUILDER_FEATURE_KEYS.every((key) => !changes[key] || changes[key].typeId === features[key].typeId);
}
