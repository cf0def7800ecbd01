import type { ComponentType } from "react";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { DesktopGameProps } from "../../kit/game-props";

/** For each game, what loads its screen. */
export type GameScreens = Partial<Record<DesktopGameId, () => Promise<ComponentType<DesktopGameProps>>>>;
