/*
 * Shows a short row of actions to play, the outcome of the last one, and a button that opens the
 * full browser. The library supplies the source, the recent states and the outcome, while the menu
 * turns states into actions and labels. Tiles play through the library, whose new state then
 * renders this section again. Whether the browser is open is the only state kept here.
 */
import { useState } from "react";
import { actionPictures } from "../../../../character/actions/action-pictures";
import { ActionTiles } from "../../../../character/actions/window/action-tile";
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import { CONTROL_PANEL_MESSAGES } from "../../panel-texts";
import { LineIcon } from "../../window/line-icon";
import { PanelSection, StatusLine } from "../../window/panel-section";
import { ACTION_BROWSER_MESSAGES } from "../browser-texts";
import type { PanelMenu } from "../panel-menu";
import { ActionBrowser } from "./action-browser";
import styles from "./action-browser.module.css";
import type { ActionLibrary } from "./action-library";
import { PlayTile } from "./play-tile";

interface QuickActionsProps {
  library: ActionLibrary;
  menu: PanelMenu;
  /** Something else needs to be seen: the browser closes. */
  mustGiveWay: boolean;
}

export function QuickActions({ library, menu, mustGiveWay }: QuickActionsProps) {
  const words = useLocalizedMessages(CONTROL_PANEL_MESSAGES);
  const { failed } = useLocalizedMessages(ACTION_BROWSER_MESSAGES);
  const { source, recentStates, playedState, failedState } = useStore(library);
  const [isBrowsing, setBrowsing] = useState(false);
  // Set during the render, so React renders again at once and the browser is not shown for a
  // frame. The check of isBrowsing is needed: without it, each render would ask for another one.
  if (isBrowsing && mustGiveWay) setBrowsing(false);

  // A failure goes before the last success, as playedState survives it. Once a new play starts,
  // failedState is cleared and the line goes back to the last action that played, or stays empty
  // if there is none.
  const action = menu.labelOf(failedState ?? playedState);
  const outcome = (
    <div className={styles.outcome}>
      <StatusLine mood={failedState ? "bad" : "good"}>
        {action && formatMessage(failedState ? failed : words.triggered, { action })}
      </StatusLine>
    </div>
  );
  // Recent states go in first-hand from the store, so a successful play can change this row at
  // once.
  const actions = menu.quickActions(recentStates);
  const pictureOf = actionPictures(
    menu.actor,
    actions.map(({ state }) => state),
  );
  // Serves as the browser's key, so a change of mode or species mounts it afresh and nothing
  // chosen for the former character remains. During a reload the source stays, so the key does too
  // and an open browser is left alone.
  const character = source && "species" in source ? `${source.mode} ${source.species}` : source?.mode;
  // Without a source, before the first load or after a failed one, the tiles are disabled. The
  // browse button is also disabled while something else needs the room, since the browser would be
  // closed again in the same render.
  return (
    <PanelSection
      cloth="scarf"
      kicker={recentStates.length > 0 ? words.recentUsed : words.common}
      title={words.quickTitle}
      aside={outcome}
    >
      <ActionTiles disabled={!source} className={styles.quick}>
        {actions.map((quick) => (
          <PlayTile
            key={quick.state}
            library={library}
            action={quick}
            picture={pictureOf(quick.state)}
            cloth="scarf"
            isBrief
          />
        ))}
        <Button className={styles.browse} disabled={mustGiveWay} onClick={() => setBrowsing(true)}>
          <LineIcon name="search" />
          {words.browse}
        </Button>
      </ActionTiles>
      {isBrowsing && <ActionBrowser key={character} library={library} menu={menu} onClose={() => setBrowsing(false)} />}
    </PanelSection>
  );
}
