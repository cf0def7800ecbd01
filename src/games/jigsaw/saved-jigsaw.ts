// An unfinished jigsaw as it is stored. Selections, cursors and a piece in the hand are not kept.
import { z } from "zod";
import { parseJson } from "../../shell/records";
import { PLAYER_IDS } from "../host/session/participants";
import { createJigsawState, JIGSAW_SIZES, type JigsawState, withPlacedPiece } from "./jigsaw-rules";
import { JIGSAW_PICTURES, type JigsawPicture } from "./pictures";

const progressSchema = z
  .object({
    version: z.literal(1),
    difficulty: z.literal(JIGSAW_SIZES),
    seed: z.int().min(0),
    elapsedMs: z.number().min(0),
    placed: z.array(z.object({ id: z.int().min(0), playerId: z.enum(PLAYER_IDS) })),
  })
  .refine(({ placed, difficulty }) => {
    // Repeated ids and ids beyond the picture drop out, so a set smaller than the list gives them
    // away. Of 12 pieces, [0, 0] leaves 1 for 2 entries and [12] leaves 0 for 1. A full set is
    // refused as a finished game.
    const ids = new Set(placed.map(({ id }) => id).filter((id) => id < difficulty));
    return ids.size === placed.length && ids.size < difficulty;
  });

const recordSchema = z.object({
  version: z.literal(1),
  savedAt: z.int(),
  imageId: z.string(),
  progress: progressSchema,
});

type JigsawProgress = z.infer<typeof progressSchema>;

export interface SavedJigsaw {
  picture: JigsawPicture;
  /** Paused. */
  state: JigsawState;
}

function serializeJigsawProgress({ difficulty, seed, elapsedMs, pieces }: JigsawState): JigsawProgress {
  // A held piece has no placedBy, so it is left out and is back in the tray when the game is
  // restored.
  const placed = pieces.flatMap(({ id, placedBy }) => (placedBy ? [{ id, playerId: placedBy }] : []));
  return { version: 1, difficulty, seed, elapsedMs, placed };
}

export function savedJigsawText({ picture, state }: SavedJigsaw, savedAt: number): string {
  return JSON.stringify({ version: 1, savedAt, imageId: picture.id, progress: serializeJigsawProgress(state) });
}

/** Null for anything but an unfinished game on a built-in picture. */
export function parseSavedJigsaw(text: string): SavedJigsaw | null {
  const record = recordSchema.safeParse(parseJson(text)).data;
  const picture = JIGSAW_PICTURES.find(({ id }) => id === record?.imageId);
  if (!record || !picture) return null;
  const { difficulty, seed, elapsedMs, placed } = record.progress;
  // The seed brings back the tray order, and replaying the placements restores statuses and
  // contributions together. The schema has ruled out repeats, which withPlacedPiece would count
  // twice.
  const state = placed.reduce(
    (sofar, { id, playerId }) => withPlacedPiece(sofar, id, playerId),
    createJigsawState(difficulty, seed),
  );
  // Selections are still null here; they are filled in once the game is resumed.
  return { picture, state: { ...state, elapsedMs, phase: "paused" } };
}
