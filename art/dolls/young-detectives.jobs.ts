import type { ArtJob } from "../pipeline/job";
import { geometryJob } from "./exports/geometry";
import { takePortrait } from "./exports/portrait";
import { type Sitter, templateFolder } from "./exports/sitter";
import { spritePackJobs } from "./exports/sprite-jobs";
import { CRAWL, KNEEL } from "./packs/actions";
import { BOY_DETECTIVE, GIRL_DETECTIVE } from "./young-detectives";

function jobsOf(sitter: Sitter, characterName: string): ArtJob[] {
  const body = `${templateFolder(sitter)}/body.png`;
  const bearing = { rest: sitter.rest, standing: sitter.rest, stride: 1 };
  return [
    {
      name: `dolls/${sitter.name}/body`,
      outputs: [body],
      draw: (write) => write.png(body, takePortrait(sitter).picture),
    },
    geometryJob(sitter),
    ...spritePackJobs({ sitter, bearing, header: { characterName }, actions: [CRAWL, KNEEL] }),
  ];
}

export const jobs = [...jobsOf(BOY_DETECTIVE, "Q 版男探员"), ...jobsOf(GIRL_DETECTIVE, "Q 版女探员")];
