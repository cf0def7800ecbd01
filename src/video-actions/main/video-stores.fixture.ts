/*
 * Makes stores and sample data for tests of the video stores: pictures, a character, orders,
 * generation requests and uploads. The samples agree on a size of 32 by 32, and a name tells one
 * from another.
 */
import { createCanvas } from "@napi-rs/canvas";
import type { PetProfileStore } from "../../companions/profiles/main/pet-profile-store";
import type { UltraVideoGenerationRequest, UltraVideoUploadRequest } from "../records/video-requests";
import { CharacterMotherStore } from "./character-mother-store";
import { VideoPackStore } from "./video-pack-store";
import { type VideoOrder, VideoTaskStore } from "./video-task-store";

/**
 * The three stores share the same profiles, but each call makes new ones that keep nothing in
 * memory from earlier calls.
 */
export const videoStoresOf = (profiles: PetProfileStore) => ({
  pack: new VideoPackStore(profiles),
  tasks: new VideoTaskStore(profiles),
  mothers: new CharacterMotherStore(profiles),
});

/** A small PNG of one color, as a data URL. */
export function plainPicture(color: string): string {
  // The size matches the width and height that the samples below state.
  const context = createCanvas(32, 32).getContext("2d");
  context.fillStyle = color;
  context.fillRect(0, 0, 32, 32);
  return context.canvas.toDataURL("image/png");
}

export const motherOf = (color: string) => ({
  subjectKind: "human" as const,
  cutoutDataUrl: plainPicture(color),
  greenScreenDataUrl: plainPicture("lime"),
  width: 32,
  height: 32,
});

/**
 * The name is also the request id, so samples that must count as different requests need different
 * names.
 */
const wishesFor = (name: string) => ({
  requestId: name,
  displayName: name,
  loop: false,
  sourceImageDataUrl: plainPicture("lime"),
  characterReferenceDataUrl: plainPicture("red"),
  prompt: "Breathe",
  durationSeconds: 2,
  width: 32,
  height: 32,
});

export const orderOf = (name: string): VideoOrder => ({ ...wishesFor(name), firstCreation: false });

export function generationOf(name: string, changes = {}): UltraVideoGenerationRequest {
  // The changes come last, so a test can override any field, consent included.
  return { ...wishesFor(name), cloudConsent: true, rightsConfirmed: true, ...changes };
}

/** The stores look only at a video's first bytes, so a word will do for the rest. */
export function uploadOf(name: string, changes: Partial<UltraVideoUploadRequest> = {}): UltraVideoUploadRequest {
  // An MP4 file has `ftyp` after its first four bytes, which the dots fill here. The name at the
  // end gives differently named uploads different bytes, and so different digests. The trim from 1
  // to 3 keeps 2 of the 20 seconds.
  return {
    displayName: name,
    loop: false,
    fileName: "clip.mp4",
    mimeType: "video/mp4",
    videoData: Buffer.from(`....ftypisom${name}`),
    sourceDurationSeconds: 20,
    width: 32,
    height: 32,
    frameRate: 29.97,
    trimStartSeconds: 1,
    trimEndSeconds: 3,
    rightsConfirmed: true,
    ...changes,
  };
}
