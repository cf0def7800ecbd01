/*
 * Makes one costume job for each entry of a table of costumes, all worn by the same unchanged
 * sitter, who keeps his hair throughout.
 */
import { RED_DETECTIVE } from "./cast";
import { ACADEMY_ROBES } from "./costumes/red/academy-robes";
import { AVIATOR_BOMBER } from "./costumes/red/aviator-bomber";
import { DENIM_WORKWEAR } from "./costumes/red/denim-workwear";
import { EXECUTIVE_SUIT } from "./costumes/red/executive-suit";
import { GRAPHITE_HOODIE } from "./costumes/red/graphite-hoodie";
import { HAWAIIAN_SHIRT } from "./costumes/red/hawaiian-shirt";
import { MUSCLE_TRAINING } from "./costumes/red/muscle-training";
import { TACTICAL_AGENT } from "./costumes/red/tactical-agent";
import { VARSITY_JERSEY } from "./costumes/red/varsity-jersey";
import { WHITE_TSHIRT } from "./costumes/red/white-tshirt";
import { costumeJob } from "./exports/outfit-job";

/**
 * Each key is handed to `costumeJob` as the outfit's id, so renaming a key renames the outfit and
 * not just an entry in this table. The jobs come out in the order written here.
 */
const COSTUMES = {
  "tactical-agent": TACTICAL_AGENT,
  "executive-suit": EXECUTIVE_SUIT,
  "muscle-training": MUSCLE_TRAINING,
  "white-tshirt": WHITE_TSHIRT,
  "aviator-bomber": AVIATOR_BOMBER,
  "graphite-hoodie": GRAPHITE_HOODIE,
  "denim-workwear": DENIM_WORKWEAR,
  "varsity-jersey": VARSITY_JERSEY,
  "academy-robes": ACADEMY_ROBES,
  "hawaiian-shirt": HAWAIIAN_SHIRT,
};

export const jobs = Object.entries(COSTUMES).map(([id, costume]) => costumeJob(RED_DETECTIVE, id, costume));
