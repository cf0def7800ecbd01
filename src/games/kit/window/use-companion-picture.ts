import { useEffect, useState } from "react";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { gameImageChannels } from "../../host/channels";

/** The picture that the session brought, or else the companion's saved one; null while there is none. */
export function useCompanionPicture(characterImageSrc: string | null): string | null {
  const [saved, setSaved] = useState<string | null>(null);
  useEffect(() => {
    if (characterImageSrc) return;
    bridgeFor(gameImageChannels)
      .getGameImage()
      .then(setSaved, () => setSaved(null));
  }, [characterImageSrc]);
  return characterImageSrc ?? saved;
}
