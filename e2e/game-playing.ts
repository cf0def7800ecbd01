import type { DesktopGameId } from "../src/companions/games/desktop-games";
import type { Desktop } from "./desktop";
import { GAME_PLAYS, type GamePlay, Player } from "./game-plays";
import { openGame } from "./game-probes";

export const SCRIPTED_GAMES = Object.entries(GAME_PLAYS) as [DesktopGameId, GamePlay][];

/** Opens a game from the pet's menu and gets it going. */
export async function beginGame(desktop: Desktop, gameId: DesktopGameId, play: GamePlay): Promise<Player> {
  const player = new Player(desktop.page, await openGame(desktop, gameId));
  await player.board.locator("[data-game-frame]").waitFor();
  await player.board.locator("[data-scene-loading]").waitFor({ state: "detached" });
  await play.begin?.(player);
  return player;
}

export async function playToTheMiddle(player: Player, { move, movesToMidPlay = 6 }: GamePlay): Promise<void> {
  for (let turn = 0; turn < movesToMidPlay; turn++) await move(player, turn);
}
