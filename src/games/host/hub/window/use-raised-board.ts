import { useEffect } from "react";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { gameChannels } from "../../channels";

/** Brings the board to the front once the friend has accepted: whoever has invited waits in the chat, which lies over it. */
export function useRaisedBoard(isActive: boolean): void {
  useEffect(() => {
    if (isActive) bridgeFor(gameChannels).raiseGameBoard();
  }, [isActive]);
}
