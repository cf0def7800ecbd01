import { FASHION_GIRL, RED_DETECTIVE } from "./cast";
import { geometryJob } from "./exports/geometry";
import { ownOutfitJob } from "./exports/outfit-job";

export const jobs = [RED_DETECTIVE, FASHION_GIRL].flatMap((sitter) => [ownOutfitJob(sitter), geometryJob(sitter)]);
