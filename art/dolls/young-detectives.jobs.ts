/*
 * Gives each of the two young detectives an outfit job, a geometry job and a small sprite pack
 * that holds only crawling and kneeling.
 */
import type { ArtJob } from "../pipeline/job";
import { geometryJob } from "./exports/geometry";
import { ownOutfitJob } from "./exports/outfit-job";
import type { Sitter } from "./exports/sitter";
import { spritePackJobs } from "./exports/sprite-jobs";
import { CRAWL, KNEEL } from "./packs/actions";
import { BOY_DETECTIVE, GIRL_DETECTIVE } from "./young-detectives";

function jobsOf(sitter: Sitter, characterName: string): ArtJob[] {
  // Standing is the same as resting here, with a full stride, so the moves start from the plain
  // rest pose.
  const bearing = { rest: sitter.rest, standing: sitter.rest, stride: 1 };
  return [
    ownOutfitJob(sitter),
    geometryJob(sitter),
    ...spritePackJobs({ sitter, bearing, header: { characterName }, actions: [CRAWL, KNEEL] }),
  ];
}

export const jobs = [...jobsOf(BOY_DETECTIVE, "Q 版男探员"), ...jobsOf(GIRL_DETECTIVE, "Q 版女探员")];
