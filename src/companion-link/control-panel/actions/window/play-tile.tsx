import { useStore } from "../../../../shell/window/use-store";
import type { Cloth } from "../../../../ui/card";
import { ActionTile } from "../../window/action-tile";
import type { PanelAction } from "../panel-menu";
import type { ActionLibrary } from "./action-library";

interface PlayTileProps {
  library: ActionLibrary;
  action: PanelAction;
  cloth: Cloth;
  /** The description is only a tooltip. */
  isBrief?: boolean;
}

export function PlayTile({ library, action: { state, icon, label, description }, cloth, isBrief }: PlayTileProps) {
  const { playedState, pendingState } = useStore(library);
  return (
    <ActionTile
      {...{ icon, label, cloth }}
      {...(isBrief ? { title: description } : { description })}
      data-state={state}
      isActive={state === playedState}
      isBusy={state === pendingState}
      onClick={() => void library.play(state)}
    />
  );
}
