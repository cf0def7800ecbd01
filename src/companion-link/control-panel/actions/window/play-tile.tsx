/*
 * Ties one panel action to the library: the tile reads from the store whether its action is the
 * one pending or last played, and a click asks the library to play it. It keeps no state of its
 * own.
 */
import type { ActionPicture } from "../../../../character/actions/action-pictures";
import { ActionTile } from "../../../../character/actions/window/action-tile";
import { useStore } from "../../../../shell/window/use-store";
import type { Cloth } from "../../../../ui/card";
import type { PanelAction } from "../panel-menu";
import type { ActionLibrary } from "./action-library";

interface PlayTileProps {
  library: ActionLibrary;
  action: PanelAction;
  picture: ActionPicture | undefined;
  cloth: Cloth;
  /** The description is only a tooltip. */
  isBrief?: boolean;
}

export function PlayTile({ library, action, picture, cloth, isBrief }: PlayTileProps) {
  const { state, icon, label, description } = action;
  // Compared by state, so two tiles for the same action light up together. The last played tile
  // stays active while another one is pending or has failed.
  const { playedState, pendingState } = useStore(library);
  // The description goes either into the title or into the visible text, not both. The promise of
  // play() is dropped on purpose, as the outcome comes back through the store.
  return (
    <ActionTile
      {...{ picture, icon, label, cloth }}
      {...(isBrief ? { title: description } : { description })}
      data-state={state}
      isActive={state === playedState}
      isBusy={state === pendingState}
      onClick={() => void library.play(state)}
    />
  );
}
