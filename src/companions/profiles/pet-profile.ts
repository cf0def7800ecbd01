import { z } from "zod";
import { singleLine } from "../../shell/plain-text";
import { membersOf } from "../../shell/records";
import { dateTextSchema } from "../../shell/value-schemas";

export const PET_ID_PATTERN = /^pet-[A-Za-z0-9-]{8,80}$/;
export const PET_NAME_MAX_LENGTH = 24;
export const PET_INDEX_VERSION = 1;

export function isPetId(value: unknown): value is string {
  return typeof value === "string" && PET_ID_PATTERN.test(value);
}

/** A name on one line, or null when nothing is left of it or it is too long. */
export function normalizePetName(value: unknown): string | null {
  const name = typeof value === "string" ? singleLine(value) : "";
  return name.length > 0 && name.length <= PET_NAME_MAX_LENGTH ? name : null;
}

const LONG_AGO = new Date(0).toISOString();

/** An entry as it is stored. Whatever is damaged but the id can be done without, and the companion stays in the list. */
const petEntrySchema = z.object({
  id: z.string().regex(PET_ID_PATTERN),
  /** Empty when it is of no use. */
  name: z
    .string()
    .transform((name) => singleLine(name).slice(0, PET_NAME_MAX_LENGTH).trim())
    .catch(""),
  /** The one companion whose chat belongs to the hub account's memory. */
  isEchomate: z.boolean().catch(false),
  /** An archived companion stays in the list and keeps its folder, but is hidden from the desktop and the menus. */
  archivedAt: dateTextSchema.nullable().catch(null),
  createdAt: dateTextSchema.catch(LONG_AGO),
  updatedAt: dateTextSchema.catch(LONG_AGO),
});

export type PetProfileEntry = z.infer<typeof petEntrySchema>;

/** All companions. Exactly one is the Echomate; neither it nor the active one is archived. */
export interface PetProfileSnapshot {
  schemaVersion: typeof PET_INDEX_VERSION;
  activePetId: string;
  pets: PetProfileEntry[];
}

export const isArchived = (pet: PetProfileEntry) => pet.archivedAt !== null;

export function createPetEntry(id: string, name: string, time: string): PetProfileEntry {
  return { id, name, isEchomate: false, archivedAt: null, createdAt: time, updatedAt: time };
}

/**
 * Repairs a stored index so that a snapshot's invariants hold; null when it holds no companion. One that has lost its
 * name gets another by its number in the list.
 */
export function normalizePetIndex(value: unknown, nameOf: (number: number) => string): PetProfileSnapshot | null {
  const { pets: stored, activePetId } = membersOf(value);
  const pets = Array.isArray(stored) ? stored.flatMap((entry) => petEntrySchema.safeParse(entry).data ?? []) : [];
  for (const [place, pet] of pets.entries()) pet.name ||= nameOf(place + 1);
  const first = pets.find((pet) => !isArchived(pet)) ?? pets[0];
  if (!first) return null;
  first.archivedAt = null;

  const present = pets.filter((pet) => !isArchived(pet));
  const echomate = present.find((pet) => pet.isEchomate) ?? first;
  const active = present.find((pet) => pet.id === activePetId) ?? first;
  return {
    schemaVersion: PET_INDEX_VERSION,
    activePetId: active.id,
    pets: pets.map((pet) => ({ ...pet, isEchomate: pet === echomate })),
  };
}
