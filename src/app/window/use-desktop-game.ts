import { type RefObject, useCallback, useEffect, useState } from "react";
import type { CharacterProject } from "../../character/project/character-project";
import { characterModeCapabilities } from "../../character/project/mode-capabilities";
import { presenceChannels } from "../../companions/channels";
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
    return bridge.onStartDesktopGame(async (gameId, request, hubSessionId) => {
      const chance = { now: Date.now(), random: Math.random };
      const started = createGameSession(gameId, { ...chance, hubSessionId });
      /** Leaves a later game alone, and one that has ended. */
      const update = (next: (session: GameSession) => GameSession | null) =>
        setSession((current) => (current?.sessionId === started.sessionId ? next(current) : current));
      setSession(started);
      bridge
        .enterDesktopGame(gameId, started.sessionId, request)
        .catch((error) => log.error("The game could not be entered:", error))
        .then((isEntered) => isEntered || update(() => null));
      // A photo that is still being cut out would keep the user waiting.
      const primaryCharacter = { imageSrc: await canvas.current?.captureGameAvatar() };
      update((session) => createGameSession(gameId, { ...chance, ...session, primaryCharacter }));
    });
  }, [desktopGames, canvas]);

  useEffect(() => {
    const joinFriend = (hubSessionId: string) => setSession((lobby) => lobby && { ...lobby, hubSessionId });
    return bridgeFor(gameChannels).onJoinFriend(joinFriend);
  }, []);

  // However the game ends, by the user or with the companion that played it.
  useEffect(() => bridgeFor(presenceChannels).onBoardChanged((isBoard) => isBoard || setSession(null)), []);

  const exit = useCallback(() => {
    bridgeFor(gameChannels)
      .exitDesktopGame()
      .catch((error) => log.error("The companion's window could not be restored:", error));
  }, []);

  return { session, exit };
}
