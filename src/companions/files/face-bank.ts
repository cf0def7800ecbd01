import { z } from "zod";
import { membersOf } from "../../shell/records";
import { FACE_MATERIAL_VIEWS, templateItemIdSchema } from "./template-items";

const materialSchema = z.object({
  id: templateItemIdSchema,
  view: z.enum(FACE_MATERIAL_VIEWS),
  expression: z.literal("neutral"),
});

const bankSchema = z.object({
  schemaVersion: z.literal(1),
  defaultMaterialId: templateItemIdSchema,
  materials: z.array(z.unknown()).min(1).max(FACE_MATERIAL_VIEWS.length),
});

export type FaceMaterial = z.infer<typeof materialSchema>;

/** Up to three faces of the user, one for each view. `Image` is how a material carries its picture. */
export interface FaceBankOf<Image> {
  schemaVersion: 1;
  defaultMaterialId: string;
  materials: (FaceMaterial & Image)[];
}

/** A bank as a window saves it. */
export type FaceMaterialBankPayload = FaceBankOf<{ dataUrl: string }>;

/** A bank as a window gets it. */
export type FaceMaterialBank = FaceBankOf<{ imageSrc: string }>;

export const materialFileName = ({ id }: FaceMaterial) => `${id}.png`;

/**
 * Checks a bank in any of its forms and fails at the first rule it breaks.
 * `takeImage` checks the members by which one material carries its picture.
 */
export function parseFaceBank<Image>(
  value: unknown,
  takeImage: (members: Record<string, unknown>, material: FaceMaterial) => Image,
): FaceBankOf<Image> {
  const bank = bankSchema.safeParse(value).data;
  if (!bank) throw new TypeError("Invalid template face bank");

  const materials: (FaceMaterial & Image)[] = [];
  for (const entry of bank.materials) {
    const material = materialSchema.safeParse(entry).data;
    if (!material || materials.some(({ id, view }) => id === material.id || view === material.view)) {
      throw new TypeError("Invalid template face bank material");
    }
    materials.push({ ...material, ...takeImage(membersOf(entry), material) });
  }
  if (!materials.some(({ id }) => id === bank.defaultMaterialId)) {
    throw new TypeError("Template face bank default material does not exist");
  }
  return { ...bank, materials };
}
