import type { ComponentProps } from "react";
import { DesktopGameHost } from "../../games/host/window/desktop-game-host";
import { RuntimeTextLocalizer } from "../../games/localisation/window/runtime-text-localizer";
import { translateRuntimeText } from "../../games/runtime-phrases";
import { GAME_LISTINGS } from "./game-listings";

/** Gives the host the session's game, and shows what the game writes in the current locale. */
export function ListedGame(props: Omit<ComponentProps<typeof DesktopGameHost>, "listing">) {
  return (
    <RuntimeTextLocalizer translate={translateRuntimeText}>
      <DesktopGameHost {...props} listing={GAME_LISTINGS[props.session.type]} />
    </RuntimeTextLocalizer>
  );
}
