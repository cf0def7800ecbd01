/*
 * Makes the costume jobs for what the dolls wear in their rooms. Each sitter is paired with a
 * wardrobe that has one costume for each kind of room clothes, and the pairs are flattened into
 * one list of jobs.
 */
import type { RoomClothes } from "../../src/character/templates/room-clothes";
import type { ArtJob } from "../pipeline/job";
import { FASHION_GIRL, LARGE_PICTURE, RED_DETECTIVE } from "./cast";
import {
  childPajamas,
  childSwimsuit,
  childTowel,
  ladyPajamas,
  ladySwimsuit,
  ladyTowel,
  tousled,
} from "./costumes/room-clothes";
import { costumeJob } from "./exports/outfit-job";
import type { Sitter } from "./exports/sitter";
import type { Costume } from "./figure/doll";
import { RED_CLOTH } from "./garments/neckwear";
import { LILAC_CLOTH, VIOLET_CLOTH } from "./garments/violet";
import { BOY_DETECTIVE, GIRL_DETECTIVE } from "./young-detectives";

/** A doll is small in her rooms. */
const SMALLER_PICTURE = { width: LARGE_PICTURE.width / 2, height: LARGE_PICTURE.height / 2 };

/**
 * Being a full record, it won't compile when a kind of room clothes has no costume.
 */
type Wardrobe = Record<RoomClothes, Costume>;

/**
 * The three colors go by position: towel, swimsuit, pajamas. All are plain strings, so the
 * compiler won't notice two that are swapped.
 */
const childWardrobe = (hair: string, ...[towel, swimsuit, pajamas]: readonly [string, string, string]): Wardrobe => ({
  "bath-towel": tousled(hair, childTowel({ color: towel })),
  swimsuit: tousled(hair, childSwimsuit({ color: swimsuit })),
  pajamas: tousled(hair, childPajamas({ color: pajamas })),
});

/**
 * The first sitter keeps the size he has in the cast; the other three are copies at half the large
 * picture's width and height, which leaves the shared sitters as they are.
 */
const WARDROBES: readonly (readonly [Sitter, Wardrobe])[] = [
  [RED_DETECTIVE, childWardrobe("#753f26", RED_CLOTH.color, RED_CLOTH.color, RED_CLOTH.color)],
  [{ ...BOY_DETECTIVE, size: SMALLER_PICTURE }, childWardrobe("#4d3a38", "#4f7fc0", "#4f7fc0", "#8fb4e0")],
  [{ ...GIRL_DETECTIVE, size: SMALLER_PICTURE }, childWardrobe("#c96834", "#e8b84a", "#2f9a8c", "#7cc8b8")],
  [
    { ...FASHION_GIRL, size: SMALLER_PICTURE },
    { "bath-towel": ladyTowel(LILAC_CLOTH), swimsuit: ladySwimsuit(VIOLET_CLOTH), pajamas: ladyPajamas(LILAC_CLOTH) },
  ],
];

export const jobs: ArtJob[] = WARDROBES.flatMap(([sitter, wardrobe]) =>
  Object.entries(wardrobe).map(([clothes, costume]) => costumeJob(sitter, clothes, costume)),
);
