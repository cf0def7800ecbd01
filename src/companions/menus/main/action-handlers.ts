/*
 * Connects the action channels to the companions: both menu requests open the same context menu,
 * and both play requests pass their argument to the action player, which checks it and answers
 * whether something played.
 */
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import type { actionChannels } from "../../channels";
import type { Companions } from "../../main/companions";
import { showContextMenu } from "./context-menu";

export function actionHandlers(companions: Companions): ChannelHandlers<typeof actionChannels> {
  return {
    showContextMenu: () => showContextMenu(companions),
    showSpaceMenu: () => showContextMenu(companions),
    triggerControlPanelAnimation: (state) => companions.actions.playCatalogAction(state),
    triggerUltraVideoAction: (actionId) => companions.actions.playVideoAction(actionId),
  };
}
