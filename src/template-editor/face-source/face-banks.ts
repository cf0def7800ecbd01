/*
 * Makes face banks from PNG data URLs, and converts them between the stored form, with `dataUrl`,
 * and the displayed form, with `imageSrc`.
 */
import { FACE_FACINGS, type FaceFacing } from "../../character/face/face-settings";
import type { FaceMaterialBank, FaceMaterialBankPayload } from "../../companions/files/face-bank";

/** A bank of the views for which there is a PNG data URL; the front is always among them. */
export function faceBankOfViews(
  faces: { front: string } & Partial<Record<FaceFacing, string>>,
): FaceMaterialBankPayload {
  // The order is that of `FACE_FACINGS`, whatever the order of the keys in `faces`. A view without
  // a picture is left out.
  const materials = FACE_FACINGS.flatMap((view) => {
    const dataUrl = faces[view];
    return dataUrl ? [{ id: `${view}-neutral`, view, expression: "neutral" as const, dataUrl }] : [];
  });
  // Must match the id that the front view gets above, or the default would point at no material.
  return { schemaVersion: 1, defaultMaterialId: "front-neutral", materials };
}

export const singleViewFaceBank = (front: string) => faceBankOfViews({ front });

export function toDisplayFaceBank(bank: FaceMaterialBankPayload): FaceMaterialBank {
  return { ...bank, materials: bank.materials.map(({ dataUrl, ...material }) => ({ ...material, imageSrc: dataUrl })) };
}

export function toStoredFaceBank(bank: FaceMaterialBank): FaceMaterialBankPayload {
  return {
    ...bank,
    materials: bank.materials.map(({ imageSrc, ...material }) => ({ ...material, dataUrl: imageSrc })),
  };
}
