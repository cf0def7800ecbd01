/*
 * Flattens the sprite jobs of both wardrobe packs into one list.
 */
import { spritePackJobs } from "./exports/sprite-jobs";
import { PURPLE_PACK, RED_PACK } from "./packs/wardrobe-packs";

export const jobs = [RED_PACK, PURPLE_PACK].flatMap(spritePackJobs);
