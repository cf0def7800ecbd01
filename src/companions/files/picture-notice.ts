import { z } from "zod";

const noticeSchema = z.object({
  imagePath: z.string().min(1),
  keepImportOpen: z.boolean().catch(false),
  speciesHint: z.enum(["auto", "human", "quadruped", "rabbit"]).catch("auto"),
});

/** The character creator's word that the companion has a new picture. */
export type PetImageReadyNotice = z.infer<typeof noticeSchema>;
export type SpeciesHint = PetImageReadyNotice["speciesHint"];

/** A bare text counts as the picture's path. */
export function parsePetImageReadyNotice(value: unknown): PetImageReadyNotice | null {
  return noticeSchema.safeParse(typeof value === "string" ? { imagePath: value } : value).data ?? null;
}
