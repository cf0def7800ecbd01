import type { CharacterProjectMode } from "./character-project";

export interface CharacterModeCapabilities {
  desktopGames: boolean;
  rigActions: boolean;
  videoActions: boolean;
}

/** What a character of this mode can do. Without a mode there is no character yet. */
export function characterModeCapabilities(mode: CharacterProjectMode | undefined): CharacterModeCapabilities {
  const isVideo = mode === "ultra-video";
  return { desktopGames: mode !== undefined, rigActions: mode !== undefined && !isVideo, videoActions: isVideo };
}
