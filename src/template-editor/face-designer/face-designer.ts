import { decodeFaceCode } from "../../character/face/face-code";
import { randomizeFaceBuilder } from "../../character/face/face-randomiser";
import {
  createDefaultFaceBuilderSettings,
  FACE_BUILDER_FEATURE_KEYS,
  type FaceBuilderProfile,
  type FaceBuilderSettings,
  type FaceFeatureKey,
  type FaceFeatureSettings,
} from "../../character/face/face-settings";
import { withFeatureChanges } from "../../character/face/presets";
import { defaultFaceBuilderForTemplate } from "../../character/face/template-faces";
import type { TemplateDefinition } from "../../character/templates/template-definition";
import { RANDOM_INTENSITIES } from "./designer-catalogs";
import { type DesignerReach, reachOfTemplate } from "./designer-reach";
import { type DesignHolder, FaceHistory, isSameRecord } from "./face-history";

type Layer = "base" | "sculpt" | "finish";

/** What the randomizer can be told to keep. "base" includes the sculpt. */
export type Lock = FaceFeatureKey | "base" | "finish";

export const withLayer = <Name extends Layer>(
  design: FaceBuilderSettings,
  layer: Name,
  change: Partial<FaceBuilderSettings[Name]>,
): FaceBuilderSettings => ({ ...design, [layer]: { ...design[layer], ...change } });

/** The designing of one template's face: its edits, its history, and what the randomizer keeps. */
export class FaceDesigner {
  readonly history: FaceHistory;
  readonly reach: DesignerReach;
  readonly #initial: FaceBuilderSettings;
  readonly #locks = new Set<Lock>();
  #intensity: keyof typeof RANDOM_INTENSITIES = "intensityBalanced";

  /** `onChange` tells of all but the design itself, which goes to its holder. */
  constructor(
    template: TemplateDefinition,
    holder: DesignHolder,
    private readonly random: () => number,
    private readonly onChange: () => void,
  ) {
    this.history = new FaceHistory(holder, onChange);
    this.reach = reachOfTemplate(template);
    this.#initial = defaultFaceBuilderForTemplate(template);
  }

  get locks(): ReadonlySet<Lock> {
    return this.#locks;
  }

  get intensity(): keyof typeof RANDOM_INTENSITIES {
    return this.#intensity;
  }

  /** What changes are marked against, and what the single resets go back to. */
  get baseline(): FaceBuilderSettings {
    return this.plainFace(this.history.design.profile);
  }

  /** The face that a profile starts from: the template's own for its own profile. It looks the way the plush does. */
  plainFace(profile: FaceBuilderProfile): FaceBuilderSettings {
    return profile === this.#initial.profile
      ? this.#initial
      : createDefaultFaceBuilderSettings(profile, this.#initial.facing);
  }

  isLayerChanged(layer: Layer): boolean {
    return !isSameRecord(this.history.design[layer], this.baseline[layer]);
  }

  changedFeatures(): FaceFeatureKey[] {
    const [now, before] = [this.history.design.features, this.baseline.features];
    return this.reach.features.filter((key) => !isSameRecord(now[key], before[key]));
  }

  editLayer<Name extends Layer>(layer: Name, change: Partial<FaceBuilderSettings[Name]>): void {
    this.history.apply(withLayer(this.history.design, layer, change));
  }

  editFeature(key: FaceFeatureKey, change: Partial<FaceFeatureSettings>): void {
    this.history.apply(withFeatureChanges(this.history.design, { [key]: change }));
  }

  restoreInitial(): void {
    this.history.apply(this.#initial);
  }

  switchProfile(profile: FaceBuilderProfile): void {
    if (profile !== this.history.design.profile) this.#startOver(this.plainFace(profile));
  }

  /** Returns false, and changes nothing, for a text that is no face code. */
  importCode(text: string): boolean {
    const design = decodeFaceCode(text);
    if (design) this.#startOver(design);
    return design !== null;
  }

  toggleLock(lock: Lock): void {
    if (!this.#locks.delete(lock)) this.#locks.add(lock);
    this.onChange();
  }

  chooseIntensity(intensity: keyof typeof RANDOM_INTENSITIES): void {
    this.#intensity = intensity;
    this.onChange();
  }

  randomizeFace(): void {
    this.#randomize((part) => this.#locks.has(part));
  }

  /** Changes this feature alone, even while it is locked. */
  randomizeFeature(key: FaceFeatureKey): void {
    this.#randomize((part) => part !== key);
  }

  #randomize(isKept: (part: Lock) => boolean): void {
    const options = {
      intensity: RANDOM_INTENSITIES[this.#intensity],
      lockedFeatures: new Set(
        FACE_BUILDER_FEATURE_KEYS.filter((key) => isKept(key) || !this.reach.features.includes(key)),
      ),
      lockBase: isKept("base") || !this.reach.hasBareHead,
      lockFinish: isKept("finish"),
    };
    this.history.apply(randomizeFaceBuilder(this.history.design, this.random, options));
  }

  #startOver(design: FaceBuilderSettings): void {
    this.#locks.clear();
    this.history.apply(design);
    this.onChange();
  }
}
