/*
 * Looks once, when the component mounts, for a photo production to take up again: a job known to
 * the bridge or, failing that, a stored session. Either counts only together with a cached
 * picture. The find stays in the hook's state until it is forgotten.
 */
import { useEffect, useState } from "react";
import { characterFileChannels } from "../../../companions/channels";
import { logFor } from "../../../shell/log";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { photoJobChannels } from "../channels";
import type { PhotoProductionJob } from "../photo-job";
import { loadPhotoProductionSession } from "./photo-session";

const log = logFor("photo");

export interface PendingProduction {
  previewSrc: string;
  initialJob: PhotoProductionJob | null;
}

async function findPendingProduction(): Promise<PendingProduction | null> {
  const initialJob = await bridgeFor(photoJobChannels).getPhotoProductionJob();
  // The session is read here only to learn that there is one; ProductionModel loads it again for
  // itself.
  if (!initialJob && !loadPhotoProductionSession()) return null;
  const previewSrc = await bridgeFor(characterFileChannels).getCachedImage();
  return previewSrc ? { previewSrc, initialJob } : null;
}

/** The production that the companion's picture was in when the page opened, and the way to forget it. */
export function usePendingProduction(): [production: PendingProduction | null, forget: () => void] {
  const [production, setProduction] = useState<PendingProduction | null>(null);
  useEffect(() => {
    findPendingProduction().then(setProduction, (error) =>
      log.warn("The photo production job could not be read:", error),
    );
  }, []);
  // Clears this state alone: job and stored session stay, so a later mount can find them again.
  return [production, () => setProduction(null)];
}
