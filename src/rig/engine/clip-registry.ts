import type { AnimationState, SkeletalClip } from "../clips/clip";
import { ANIMATION_EASINGS } from "../clips/easings";
import type { ClipLibrary } from "../clips/library";
import { rigClipToAnimation } from "../clips/stored-clips";
import { createKeyframeTransform, type TransformClip } from "../clips/transform-clip";
import type { RigClip } from "../document/rig-clip";
import { isShieldState, isWeaponState } from "../equipment/state-keys";

/** One frame at 60 a second. */
export const SHORTEST_DURATION_MS = 16;

/** Builds the clip of a weapon or shield key; nothing for any other state. */
export type EquipmentClipBuilder = (state: AnimationState) => SkeletalClip | null | undefined;

/** The clips that one engine knows, by name. A name may stand for a transform and a skeletal clip at once. */
export class ClipRegistry {
  readonly #transformClips = new Map<string, TransformClip>();
  readonly #skeletalClips = new Map<string, SkeletalClip>();
  readonly #placeholderNames = new Set<string>();
  readonly #humanoidNames = new Set<string>();
  readonly #buildEquipmentClip: EquipmentClipBuilder | undefined;
  #rigClips = new Map<string, SkeletalClip>();

  constructor(library: ClipLibrary, buildEquipmentClip?: EquipmentClipBuilder) {
    this.#buildEquipmentClip = buildEquipmentClip;
    for (const clip of library.transform) this.register(clip);
    // Before the skeletal clips: the activities have both, and a known name gets no placeholder.
    for (const { name, duration, loop } of library.placeholders) this.registerExternalAnimation(name, duration, loop);
    for (const clip of library.humanoid) this.registerHumanoidSkeletal(clip);
    for (const clip of library.animal) this.registerSkeletal(clip);
  }

  register(clip: TransformClip): void {
    this.#transformClips.set(clip.name, clip);
  }

  registerSkeletal(clip: SkeletalClip): void {
    this.#skeletalClips.set(clip.name, clip);
  }

  registerHumanoidSkeletal(clip: SkeletalClip): void {
    this.registerSkeletal(clip);
    this.#humanoidNames.add(clip.name);
  }

  /** Adds a transform clip that holds the picture still, unless a clip of either kind has the name. */
  registerExternalAnimation(name: AnimationState, duration: number, loop: boolean): void {
    if (this.#transformClips.has(name) || this.#skeletalClips.has(name) || this.isRigClip(name)) return;
    this.#placeholderNames.add(name);
    this.register({
      name,
      duration: Math.max(SHORTEST_DURATION_MS, duration),
      loop,
      easing: ANIMATION_EASINGS.linear,
      next: loop ? undefined : "idle",
      keyframes: [createKeyframeTransform(0), createKeyframeTransform(1)],
    });
  }

  setRigClips(clips: readonly RigClip[]): void {
    this.#rigClips = new Map(clips.map(rigClipToAnimation).map((clip) => [clip.name, clip]));
  }

  getTransformAnimation(name: AnimationState): TransformClip | undefined {
    return this.#transformClips.get(name);
  }

  /** A weapon or shield clip is built when it is first asked for, and then kept. */
  getSkeletalAnimation(name: AnimationState): SkeletalClip | undefined {
    const known = this.#rigClips.get(name) ?? this.#skeletalClips.get(name);
    if (known) return known;
    const built = this.#buildEquipmentClip?.(name) ?? undefined;
    if (built) this.#skeletalClips.set(name, built);
    return built;
  }

  isRigClip(name: AnimationState): boolean {
    return this.#rigClips.has(name);
  }

  isHumanoid(name: AnimationState): boolean {
    return this.#humanoidNames.has(name);
  }

  isPlaceholder(name: AnimationState): boolean {
    return this.#placeholderNames.has(name);
  }

  /** Whether the skeletal clip of this name needs a human rig. */
  isForHumansOnly(name: AnimationState): boolean {
    return this.isHumanoid(name) || isWeaponState(name) || isShieldState(name);
  }

  /** Whether a transform clip of this name really moves the picture, unlike a placeholder. */
  hasWholeImageMotion(name: AnimationState): boolean {
    return this.#transformClips.has(name) && !this.isPlaceholder(name);
  }
}
