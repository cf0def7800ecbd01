/*
 * Works out the face that a template wears before anyone designs one for it. The template's rig
 * and species pick a profile, the profile gives a complete default face, and the tables here,
 * looked up by template id, lay the template's own finish and features over it. Skin tone comes
 * from the template's face slot instead of a table, so the face starts out in the color of the
 * plush around it. A template that neither table lists still gets a valid face.
 */
import type { TemplateDefinition } from "../templates/template-definition";
import {
  createDefaultFaceBuilderSettings,
  defaultFaceFacing,
  type FaceBuilderProfile,
  type FaceBuilderSettings,
  type FaceFacing,
  type FaceFinish,
} from "./face-settings";
import { type FeatureChanges, withFeatureChanges } from "./presets";

/** What a face needs to know of its template. */
export type FacedTemplate = Pick<TemplateDefinition, "id" | "rigProfile" | "species" | "faceSlot">;

/** A template that is not named here wears its profile's default features. */
export const TEMPLATE_DEFAULT_FACES: Readonly<Record<string, FeatureChanges>> = {
  "chibi-detective-v1": {
    eyebrows: { typeId: "brow-straight", color: "#4a4550" },
    eyelashes: { typeId: "lash-clear" },
  },
  "chibi-detective-red-scarf-v2": {
    eyebrows: { typeId: "brow-straight", color: "#35251f", offsetY: -0.02, scale: 0.94 },
    eyelashes: { typeId: "lash-short", color: "#2a2025", scale: 0.88 },
    eyes: { typeId: "eye-heroic", color: "#fff8f0", scale: 0.98, scaleY: 0.94, spacing: 0.96 },
    pupils: { typeId: "pupil-round", color: "#513529", scale: 1.03, spacing: 0.96 },
    nose: { typeId: "nose-straight", color: "#c77e73", scale: 0.82 },
    mouth: { typeId: "mouth-soft-smile", color: "#a54d59", scale: 0.88 },
  },
  "purple-fashion-girl-v1": {
    eyebrows: { typeId: "brow-soft-arch", color: "#4b294f", offsetY: -0.02, scale: 0.96 },
    eyelashes: { typeId: "lash-cat", color: "#38203d", scale: 1.08, scaleX: 1.08 },
    eyes: { typeId: "eye-peach", color: "#fff7fb", scale: 1.04, scaleY: 0.96, spacing: 0.97 },
    pupils: { typeId: "pupil-galaxy", color: "#6d43a2", scale: 1.1, spacing: 0.97 },
    nose: { typeId: "nose-soft", color: "#cc817f", scale: 0.8 },
    mouth: { typeId: "mouth-smirk", color: "#a94c76", scale: 0.9 },
  },
  "pet-pony-v1": {
    eyebrows: { typeId: "brow-rounded", color: "#6a4029", scale: 0.9 },
    eyelashes: { typeId: "lash-soft", color: "#4a2d22", scale: 0.86 },
    eyes: { typeId: "eye-calm", color: "#fff8ec", scale: 1.02, scaleY: 1.06 },
    pupils: { typeId: "pupil-horizontal", color: "#4b2f22", scale: 1.08 },
    nose: { typeId: "nose-wide", color: "#70402f", scale: 1.1, scaleX: 1.12 },
    mouth: { typeId: "mouth-muzzle-smile", color: "#6f4032", scale: 0.92 },
  },
  "pet-kitten-v1": {
    eyebrows: { typeId: "brow-cute", color: "#88512e", scale: 0.88 },
    eyelashes: { typeId: "lash-outer-three", color: "#5a3826", scale: 0.88 },
    eyes: { typeId: "eye-cat", color: "#fff9ee", scale: 1.04, scaleY: 1.04 },
    pupils: { typeId: "pupil-slit-round", color: "#5f6f2f", scale: 1.08 },
    nose: { typeId: "nose-cat", color: "#b86f70", scale: 0.92 },
    mouth: { typeId: "mouth-cat", color: "#8d5551", scale: 0.88 },
  },
  "pet-puppy-v1": {
    eyebrows: { typeId: "brow-drooping", color: "#785029", scale: 0.92 },
    eyelashes: { typeId: "lash-clear", color: "#4d321f", scale: 0.9 },
    eyes: { typeId: "eye-droopy", color: "#fff8e8", scale: 1.04, scaleY: 1.08 },
    pupils: { typeId: "pupil-large", color: "#55351f", scale: 1.08 },
    nose: { typeId: "nose-bear", color: "#3c2b26", scale: 1.04 },
    mouth: { typeId: "mouth-muzzle-open", color: "#7f483e", scale: 0.92 },
  },
  "pet-songbird-v1": {
    eyebrows: { typeId: "brow-willow", color: "#4f4b82", scale: 0.86 },
    eyelashes: { typeId: "lash-feather", color: "#3e386e", scale: 0.92 },
    eyes: { typeId: "eye-sparkle", color: "#fbf8ff", scale: 1.04, scaleY: 1.06 },
    pupils: { typeId: "pupil-round", color: "#433566", scale: 1.08 },
    nose: { typeId: "nose-beak-pointed", color: "#d99352", scale: 0.92 },
    mouth: { typeId: "mouth-beak-line", color: "#84503e", scale: 0.86 },
  },
  "pet-chick-v1": {
    eyebrows: { typeId: "brow-cute", color: "#8c5c27", scale: 0.84 },
    eyelashes: { typeId: "lash-clear", color: "#5d3f27", scale: 0.88 },
    eyes: { typeId: "eye-doll", color: "#fffaf0", scale: 1.06, scaleY: 1.08, spacing: 0.94 },
    pupils: { typeId: "pupil-large", color: "#3f3158", scale: 1.1, spacing: 0.94 },
    nose: { typeId: "nose-beak-chick", color: "#ef9b2e", scale: 1.02 },
    mouth: { typeId: "mouth-beak-line", color: "#8d4d33", scale: 0.9 },
  },
  "pet-duckling-v1": {
    eyebrows: { typeId: "brow-rounded", color: "#8a5a2c", scale: 0.86 },
    eyelashes: { typeId: "lash-clear", color: "#5b3d26", scale: 0.88 },
    eyes: { typeId: "eye-round", color: "#fffaf0", scale: 1.04, scaleY: 1.04, spacing: 0.96 },
    pupils: { typeId: "pupil-large", color: "#3e2f61", scale: 1.08, spacing: 0.96 },
    nose: { typeId: "nose-beak-duck", color: "#e9952c", scale: 1.12, scaleX: 1.18 },
    mouth: { typeId: "mouth-beak-line", color: "#8b5335", scale: 0.96, scaleX: 1.14 },
  },
  "pet-hedgehog-v1": {
    eyebrows: { typeId: "brow-cute", color: "#6a4935", scale: 0.84 },
    eyelashes: { typeId: "lash-clear", color: "#4d3428", scale: 0.86 },
    eyes: { typeId: "eye-oval", color: "#fff8ec", scale: 1.02, scaleY: 1.06 },
    pupils: { typeId: "pupil-large", color: "#3b2a20", scale: 1.08 },
    nose: { typeId: "nose-pet", color: "#392923", scale: 1.06 },
    mouth: { typeId: "mouth-muzzle-smile", color: "#80544a", scale: 0.84 },
  },
};

/** The dolls' pictures have no color in their cheeks, and get it here. */
const TEMPLATE_DEFAULT_FINISHES: Readonly<Record<string, Partial<FaceFinish>>> = {
  "chibi-detective-red-scarf-v2": { accentColor: "#f0706a", blush: 0.7 },
  "purple-fashion-girl-v1": { accentColor: "#f27a86", blush: 0.52, lipGloss: 0.5 },
};

/**
 * Either the rig or the species is enough to settle the profile, and facing then follows from the
 * profile alone. A template has no say of its own in which way its face looks.
 */
export function faceProfileForTemplate({ rigProfile, species }: FacedTemplate): {
  profile: FaceBuilderProfile;
  facing: FaceFacing;
} {
  // What neither test below claims stays human, so a new kind of animal needs a condition here or
  // it gets a person's face.
  let profile: FaceBuilderProfile = "human";
  // Birds are tested first and win when the two fields disagree: a `quadruped` rig with species
  // `bird` is avian. A rabbit is named by species below because it counts as a mammal whatever its
  // rig.
  if (rigProfile === "bird" || species === "bird") profile = "avian";
  else if (rigProfile === "quadruped" || species === "quadruped" || species === "rabbit") profile = "mammal";
  return { profile, facing: defaultFaceFacing(profile) };
}

/**
 * Builds from the general to the particular: profile defaults, then skin and finish, then
 * features. `sewFaceOnTemplate` takes the result as it would a design made by the user.
 */
export function defaultFaceBuilderForTemplate(template: FacedTemplate): FaceBuilderSettings {
  const { profile, facing } = faceProfileForTemplate(template);
  // The next two lines write into this object, so it has to be a new one on each call; a shared
  // default would carry one template's skin and blush over to the next.
  const settings = createDefaultFaceBuilderSettings(profile, facing);
  // Taking the slot's own tone means that `skinDyeFor`, which compares these two values, finds
  // nothing to dye for a design that keeps it.
  settings.base.skinTone = template.faceSlot.skinTone;
  // `Object.assign` skips an `undefined` source, so a template without an entry keeps its
  // profile's finish. An entry replaces only its own fields: `chibi-detective-red-scarf-v2` sets
  // accent color and blush, and its lip gloss stays at the default.
  Object.assign(settings.finish, TEMPLATE_DEFAULT_FINISHES[template.id]);
  // Comes last because it also normalizes, which takes in the skin and finish written above. The
  // empty object is needed for templates without an entry, since `withFeatureChanges` looks up
  // each feature in it and would throw on `undefined`. Partial entries work too:
  // `chibi-detective-v1` changes brows and lashes, names no lash color, and so keeps the default
  // for that and for its other four features.
  return withFeatureChanges(settings, TEMPLATE_DEFAULT_FACES[template.id] ?? {});
}
