import { type RefObject, useCallback, useEffect, useState } from "react";
import type { CharacterProject } from "../../character/project/character-project";
import { characterModeCapabilities } from "../../character/project/mode-capabilities";
import { gameChannels } from "../../games/host/channels";
import { createGameSession, type GameSession } from "../../games/host/session/game-session";
import type { PetCanvasHandle } from "../../pet-window/canvas/window/pet-canvas";
import { logFor } from "../../shell/log";
import { bridgeFor } from "../../shell/window/bridge-access";

const log = logFor("games");

/** The game for which the pet window is a board; its session is null while the window shows the companion. */
export function useDesktopGame(mode: CharacterProject["mode"] | undefined, canvas: RefObject<PetCanvasHandle | null>) {
  const [session, setSession] = useState<GameSession | null>(null);
  const { desktopGames } = characterModeCapabilities(mode);

  useEffect(() => {
    if (!desktopGames) return;
    const bridge = bridgeFor(gameChannels);
    return bridge.onStartDesktopGame(async (gameId, hubSessionId) => {
      const primaryCharacter = { imageSrc: await canvas.current?.captureGameAvatar() };
      const chance = { now: Date.now(), random: Math.random };
      const started = createGameSession(gameId, { ...chance, primaryCharacter, hubSessionId });
      setSession(started);
      const entered = await bridge
        .enterDesktopGame(gameId, started.sessionId)
        .catch((error) => log.error("The game could not be entered:", error));
      if (!entered) setSession((current) => (current === started ? null : current));
    });
  }, [desktopGames, canvas]);

  const exit = useCallback(() => {
    bridgeFor(gameChannels)
      .exitDesktopGame()
      .catch((error) => log.error("The companion's window could not be restored:", error))
      .then(() => setSession(null));
  }, []);

  // A character that turns into a video character ends the game of the one before.
  useEffect(() => {
    if (mode === "ultra-video") exit();
  }, [mode, exit]);

  return { session, exit };
}
