// Nothing that a page sends is trusted: each request is decoded and graded anew. Touches no file.

import type { PhotoRig } from "../../../companions/files/main/character-files";
import { decodeImageDataUrl } from "../../../companions/files/main/data-url";
import { createRigId } from "../../../rig/document/create";
import { checkRigDocumentLimits, migrateRigDocument } from "../../../rig/document/migrate";
import type { RigDocument } from "../../../rig/document/rig-document";
import { Failure } from "../../../shell/failure";
import { sha256Of } from "../../../shell/main/digest";
import { documentText, type FileContent } from "../../../shell/main/store/atomic-file";
import { isRecord } from "../../../shell/records";
import { isAnimalSpecies } from "../../animal/keypoints";
import { inPictureThread } from "../../cloud/main/picture-thread";
import { standardPoseProvenanceSchema } from "../../cloud/provenance";
import { QwenImageProviderError } from "../../cloud/provider-error";
import { PHOTO_INPUT_MAX_BYTES, standardPoseSpeciesSchema } from "../../cloud/standard-pose";
import type { AlphaImage } from "../alpha-probes";
import type { StandardPhotoRigCommit } from "../channels";
import { passesAnimalContract, passesHumanContract, rebuildStandardPoseRigDocument } from "../commit-contract";

/**
 * Serves both as the key in the record's file map and as the name in its manifest, which have to
 * agree.
 */
const STANDARD_POSE_FILE = "standard-pose.png";

/**
 * Animal rigs are refused with this same code; just the message tells the two apart.
 */
const belowContract = (message: string) => new Failure("standard-pose-commit-quality-rejected", { message });

export interface VerifiedCommit extends PhotoRig, Pick<StandardPhotoRigCommit, "species"> {}

type DecodedImage = ReturnType<typeof decodeImageDataUrl>;

/** A file that can't be decoded gives an empty picture, which no document describes. */
async function pixelsOf(png: Buffer): Promise<AlphaImage> {
  try {
    const { width, height, pixels } = await inPictureThread("pixels", png);
    return { width, height, data: pixels };
  } catch (error) {
    // Turns an undecodable picture into a matter for the quality contract. Other errors are passed
    // on, so that a fault of the program isn't mistaken for a bad photo.
    if (error instanceof QwenImageProviderError) return { width: 0, height: 0, data: [] };
    throw error;
  }
}

interface Sources extends Pick<StandardPhotoRigCommit, "provenance"> {
  original: DecodedImage;
  picture: Buffer;
  document: RigDocument;
  now: Date;
}

/**
 * Builds the record kept beside a human or animal standard pose rig: the original photo, the
 * generated picture and a manifest with the digests of both. Width and height come from the
 * document and not from the PNG, so call this after the contract has compared the two.
 */
function sourceRecord({ original, picture, document: { image, rig }, provenance, now }: Sources): PhotoRig["source"] {
  const digest = sha256Of(picture);
  // The digest part ties the id to the picture, and the time part separates commits of the same
  // picture made at different milliseconds. A time of 1000 would end the id in "rs", which is 1000
  // in base 36.
  const recordId = `standard-pose-${digest.slice(0, 16)}-${now.getTime().toString(36)}`;
  const fileName = `source-original.${original.extension}`;
  const manifest = {
    schemaVersion: 1,
    recordId,
    species: rig.species,
    createdAt: now.toISOString(),
    original: { fileName, mimeType: original.mimeType, sha256: sha256Of(original.buffer) },
    standardPose: {
      fileName: STANDARD_POSE_FILE,
      mimeType: "image/png",
      sha256: digest,
      width: image.width,
      height: image.height,
      provenance,
      bindingMode: rig.cutout.automatedArticulationVerified
        ? "verified-full-skeleton"
        : "single-pass-conservative-skeleton",
    },
  };
  // The keys repeat the file names written in the manifest. A file renamed in one place would no
  // longer be found through the other.
  const files = new Map<string, FileContent>([
    [fileName, original.buffer],
    [STANDARD_POSE_FILE, picture],
    ["manifest.json", documentText(manifest)],
  ]);
  return { recordId, files };
}

/**
 * Goes from cheap checks to costly ones: the fields are parsed first, then the pictures and the
 * document, and the pixels are decoded last. `now` is passed in so that the rig id, the document
 * and the source record share one time.
 */
export async function verifyStandardCommit(request: unknown, now: Date): Promise<VerifiedCommit> {
  if (!isRecord(request)) throw new TypeError("Invalid standard photo rig payload");
  const species = standardPoseSpeciesSchema.safeParse(request.species).data;
  if (!species) throw new TypeError("Standard photo species is not supported");
  const provenance = standardPoseProvenanceSchema.safeParse(request.provenance).data;
  if (!provenance) throw new TypeError("Invalid standard pose provenance");
  const original = decodeImageDataUrl(request.originalDataUrl, PHOTO_INPUT_MAX_BYTES);
  // The original may have another type, which is recorded in the manifest. The cutout has to be a
  // PNG, since it is stored under a .png name and declared as image/png.
  const { buffer: picture, mimeType } = decodeImageDataUrl(request.cutoutDataUrl, PHOTO_INPUT_MAX_BYTES);
  if (mimeType !== "image/png") throw new TypeError("Standard pose cutout must be a PNG");
  // The document is rebuilt for the parsed species rather than taken over, and from here on just
  // the rebuilt one is judged and stored.
  const document = rebuildStandardPoseRigDocument(request.document, species, {
    now,
    rigId: createRigId(now, Math.random),
  });
  if (!document)
    throw new Failure("standard-pose-commit-document-invalid", { message: "Invalid standard pose rig document" });

  const pixels = await pixelsOf(picture);
  const passes =
    species === "human" ? passesHumanContract(document, pixels) : passesAnimalContract(document, species, pixels);
  if (!passes) throw belowContract("Standard photo rig did not pass the commit quality contract");
  return { species, picture, document, source: sourceRecord({ original, picture, document, provenance, now }) };
}

/** The document is kept as it was sent, with its own mesh, layers and clips. */
export async function verifyAnimalCommit(request: unknown): Promise<VerifiedCommit> {
  if (!isRecord(request)) throw new TypeError("Invalid animal photo rig payload");
  const { species } = request;
  if (!isAnimalSpecies(species)) throw new TypeError("Animal photo species must be quadruped or rabbit");
  const { buffer: picture, mimeType } = decodeImageDataUrl(request.cutoutDataUrl, PHOTO_INPUT_MAX_BYTES);
  if (mimeType !== "image/png") throw new TypeError("Animal photo cutout must be a PNG");
  // The limits are checked on the raw value before migration, so an oversized document isn't
  // walked through by the migration. Both ways of failing end in the same error.
  const document = checkRigDocumentLimits(request.document) ? migrateRigDocument(request.document) : null;
  if (!document) throw new TypeError("Invalid animal rig document");
  if (!passesAnimalContract(document, species, await pixelsOf(picture))) {
    throw belowContract("Animal rig did not pass the RTMPose commit contract");
  }
  // Unlike a standard commit this carries no source record, so neither the original photo nor a
  // manifest goes with it.
  return { species, picture, document };
}
