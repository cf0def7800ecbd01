/*
 * Picks the message shown after a save by comparing how the photo could be drawn before and after
 * it.
 */
import { lossBetween, type PhotoLoss, photoDrawingOf } from "../../rig/cutout/photo-drawing";
import type { RigDocument } from "../../rig/document/rig-document";
import type { LocaleRow } from "../../shell/texts";
import { hintTexts } from "./texts/hint-texts";

/**
 * The record type demands a text for every kind of loss, so a new kind doesn't compile until it
 * has one here.
 */
const HINTS: Record<PhotoLoss, LocaleRow> = {
  joints: hintTexts.savedGentler,
  weights: hintTexts.savedWithWeights,
  constraint: hintTexts.savedWithConstraint,
  layer: hintTexts.savedWithLayer,
  shape: hintTexts.savedInParts,
  cutout: hintTexts.savedUncut,
  part: hintTexts.savedStiff,
  contact: hintTexts.savedTouching,
};

/** Says what the desktop can no longer do with the photo, if there is anything. */
export function hintAfterSaving(before: RigDocument, saved: RigDocument): LocaleRow {
  const loss = lossBetween(photoDrawingOf(before), photoDrawingOf(saved));
  return loss ? HINTS[loss] : hintTexts.saved;
}
