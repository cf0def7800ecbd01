// What a photo's rig must pass to become the companion's body. The main process applies it to whatever a page sends.
import { z } from "zod";
import { checkAnimalRigReadiness } from "../../rig/cutout/animal-readiness";
import { cloneCutout, HUMAN_LIMB_PART_IDS, isValidCutout, rigCutoutSchema } from "../../rig/cutout/cutout";
import { createRigDocument, type RigDocumentOptions } from "../../rig/document/create";
import { migrateRigDocument } from "../../rig/document/migrate";
import { type RigDocument, rigAutomationSchema } from "../../rig/document/rig-document";
import { boneIdsOf, hasBonesOf, skeletonSchema } from "../../rig/skeleton/definition";
import { DEFAULT_HUMAN_RIG_SKELETON } from "../../rig/skeleton/presets";
import type { RigSpecies } from "../../rig/species";
import type { Size } from "../../shell/geometry";
import type { AlphaImage } from "./alpha-probes";
import { aspectOf } from "./assessment";
import { assessHumanLimbPixelSeparation } from "./human-limb-pixels";
import { assessAnimalStandardSkeleton, assessHumanStandardSkeleton } from "./standard-skeleton";

const RIG_SKELETON_MAX_BONES = 256;

const imageSideSchema = z.int().min(1).max(16384);

/** The only pieces of a standard pose's document that are taken from its sender. */
const trustedPiecesSchema = z.object({
  image: z.object({ width: imageSideSchema, height: imageSideSchema }),
  rig: z.object({
    species: z.string(),
    selectionMode: z.literal("explicit"),
    skeleton: skeletonSchema.refine(
      ({ bones }) => bones.length <= RIG_SKELETON_MAX_BONES && bones.every(({ id }) => id.length <= 128),
    ),
    automation: rigAutomationSchema,
    cutout: rigCutoutSchema,
  }),
});

/** A fresh document around the sender's skeleton, automation record, cut-out and picture size; null when one is unsound. */
export function rebuildStandardPoseRigDocument(
  value: unknown,
  species: RigSpecies,
  fresh: Pick<RigDocumentOptions, "rigId" | "now">,
): RigDocument | null {
  const { data } = trustedPiecesSchema.safeParse(migrateRigDocument(value) ?? value);
  if (data?.rig.species !== species) return null;
  const { skeleton, automation, cutout } = data.rig;
  if (!isValidCutout(cutout, boneIdsOf(skeleton))) return null;
  const { width: imageWidth, height: imageHeight } = data.image;
  const document = createRigDocument({
    ...fresh,
    skeleton,
    species,
    selectionMode: "explicit",
    imageWidth,
    imageHeight,
    hasAlpha: true,
  });
  return migrateRigDocument({ ...document, rig: { ...document.rig, automation, cutout: cloneCutout(cutout) } });
}

function describes({ image, rig }: RigDocument, species: RigSpecies, { width, height }: Size): boolean {
  const hasSize = width >= 1 && height >= 1 && image.width === width && image.height === height;
  return hasSize && rig.species === species && rig.selectionMode === "explicit";
}

export const LEAST_HUMAN_CONFIDENCE = 0.65;
export const MOST_LIMB_OVERLAP = 0.12;

/** What a person's document must tell of itself, apart from its pose and its picture. */
export function hasSoundHumanRig({ rig: { species, automation, cutout } }: RigDocument): boolean {
  return (
    species === "human" &&
    automation.keypointSource === "mediapipe-pose" &&
    (automation.keypointConfidence ?? 0) >= LEAST_HUMAN_CONFIDENCE &&
    cutout.parts.length === HUMAN_LIMB_PART_IDS.length &&
    cutout.quality.score >= 0.62 &&
    cutout.quality.limbTorsoOverlap < MOST_LIMB_OVERLAP &&
    cutout.quality.handLandmarkConfidence >= LEAST_HUMAN_CONFIDENCE
  );
}

/** `picture` is the cut-out that the rig was fitted to. */
export function passesHumanContract(document: RigDocument, picture: AlphaImage): boolean {
  const { skeleton, cutout } = document.rig;
  return (
    describes(document, "human", picture) &&
    hasBonesOf(skeleton, DEFAULT_HUMAN_RIG_SKELETON) &&
    hasSoundHumanRig(document) &&
    cutout.automatedArticulationVerified === true &&
    assessHumanStandardSkeleton(skeleton, aspectOf(picture)).accepted &&
    assessHumanLimbPixelSeparation(picture, cutout).accepted
  );
}

/** The readiness check covers the set of bones, the sixteen parts and their quality. */
export function passesAnimalContract(document: RigDocument, species: RigSpecies, picture: Size): boolean {
  const { skeleton, automation } = document.rig;
  return (
    describes(document, species, picture) &&
    automation.keypointSource === "rtmpose-ap10k" &&
    (automation.keypointConfidence ?? 0) >= 0.1 &&
    checkAnimalRigReadiness(document.rig).ready &&
    assessAnimalStandardSkeleton(skeleton, species, aspectOf(picture)).accepted
  );
}
