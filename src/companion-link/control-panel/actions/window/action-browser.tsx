/*
 * Shows the menu in a modal dialog with a search field, suggested searches, a list of tiles and a
 * dock of groups. One view state decides what is listed: search results first, then the chosen
 * group, then the quick actions. The field, the suggestions and the dock all change that state,
 * and the heading and tiles are worked out from it on each render. Play results come from the
 * library's store instead, which the status line follows on its own.
 */
import { useEffect, useId, useRef, useState } from "react";
import { actionPictures } from "../../../../character/actions/action-pictures";
import { ActionTiles } from "../../../../character/actions/window/action-tile";
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import type { Cloth } from "../../../../ui/card";
import { showModal } from "../../../../ui/show-modal";
import { TextField } from "../../../../ui/text-field";
import { LineIcon } from "../../window/line-icon";
import { PanelSection, StatusLine } from "../../window/panel-section";
import { ACTION_BROWSER_MESSAGES } from "../browser-texts";
import { RECENT_VIEW } from "../browser-view";
import type { PanelMenu } from "../panel-menu";
import styles from "./action-browser.module.css";
import { ActionDock } from "./action-dock";
import type { ActionLibrary } from "./action-library";
import { PlayTile } from "./play-tile";

/**
 * Given out by the group's index and repeated after four, so the group at index 5 gets "scarf".
 */
const GROUP_CLOTHS: readonly Cloth[] = ["honey", "scarf", "teal", "plum"];

interface MenuProps {
  library: ActionLibrary;
  menu: PanelMenu;
}

function PlayStatus({ library, menu }: MenuProps) {
  const words = useLocalizedMessages(ACTION_BROWSER_MESSAGES);
  const { failedState, pendingState, playedState } = useStore(library);
  // The order is the priority: a failure hides a pending action, and that hides a played one. A
  // state that is null or not in this menu has no label, so its line is skipped.
  const lines = [
    { action: menu.labelOf(failedState), mood: "bad", text: words.failed },
    { action: menu.labelOf(pendingState), mood: "waiting", text: words.playing },
    { action: menu.labelOf(playedState), mood: "good", text: words.played },
  ] as const;
  // When no line applies, the defaults give the calm hint to click.
  const { action = "", mood = "calm", text = words.clickToPlay } = lines.find((line) => line.action) ?? {};
  return <StatusLine mood={mood}>{formatMessage(text, { action })}</StatusLine>;
}

/** Every action of the character, to search or to leaf through. It is open for as long as it is rendered. */
export function ActionBrowser({ library, menu, onClose }: MenuProps & { onClose(): void }) {
  const words = useLocalizedMessages(ACTION_BROWSER_MESSAGES);
  const { recentStates } = useStore(library);
  // Kept in the component, so each new mount starts from the recent actions with an empty search.
  const [view, setView] = useState(RECENT_VIEW);
  const dialog = useRef<HTMLDialogElement>(null);
  const field = useRef<HTMLInputElement>(null);
  const headingId = useId();
  useEffect(() => {
    // The dialog has to open before the field is focused, because nothing inside a closed dialog
    // can take the focus.
    showModal(dialog.current);
    field.current?.focus();
  }, []);

  // Only the text changes and the group stays, so clearing the search brings back the group that
  // was open before.
  const search = (text: string) => setView({ ...view, search: text });
  // Spaces alone don't count as a search; passed on to the menu, they would match every action.
  const isSearching = view.search.trim() !== "";
  // Undefined for the recent view, and also when the menu has no group at that index. The list and
  // the heading then both fall back to the quick actions.
  const group = view.groupIndex === null ? undefined : menu.groups[view.groupIndex];
  const listed = isSearching ? menu.search(view.search) : (group?.actions ?? menu.quickActions(recentStates));
  const pictureOf = actionPictures(
    menu.actor,
    listed.map(({ state }) => state),
  );
  // This text is also the key of the results' container, so a changed heading mounts the tiles
  // afresh, while an unchanged one lets them update in place.
  const heading = isSearching
    ? formatMessage(words.results, { count: listed.length })
    : (group?.title ?? words.recentCommon);
  // The color follows the first group that has the action, not the current view, so a tile keeps
  // its cloth when it turns up in a search or among the recent ones.
  const clothOf = (state: string) =>
    GROUP_CLOTHS[
      menu.groups.findIndex(({ actions }) => actions.some((action) => action.state === state)) % GROUP_CLOTHS.length
    ]!;
  const title = menu.isVideo ? words.videoActions : words.actionsExpressions;
  const prompt = menu.isVideo ? words.searchVideo : words.searchAll;
  const close = (
    // Closing the element itself hands the focus back to the button that opened it.
    <Button
      size="small"
      className={styles.round}
      aria-label={words.closeActions}
      onClick={() => dialog.current?.close()}
    >
      <LineIcon name="close" />
    </Button>
  );

  return (
    <dialog ref={dialog} aria-label={title} closedby="any" className={styles.dialog} onClose={onClose}>
      <PanelSection cloth="cream" kicker={words.actionControl} title={title} aside={close} className={styles.sheet}>
        <TextField
          ref={field}
          label={prompt}
          hideLabel
          placeholder={prompt}
          className={styles.search}
          value={view.search}
          onChange={search}
        >
          <LineIcon name="search" />
          {view.search && (
            <Button
              tone="quiet"
              size="small"
              className={styles.round}
              aria-label={words.clearSearch}
              onClick={() => {
                // Emptying the search removes this very button, so the focus is moved to the field
                // rather than lost with it.
                search("");
                field.current?.focus();
              }}
            >
              <LineIcon name="close" />
            </Button>
          )}
        </TextField>
        <fieldset aria-label={words.quickSearch} className={styles.suggestions}>
          {menu.suggestions.map((text) => (
            <button key={text} type="button" onClick={() => search(text)}>
              {text}
            </button>
          ))}
        </fieldset>
        <div className={styles.heading}>
          <h3 id={headingId}>{heading}</h3>
          <PlayStatus library={library} menu={menu} />
        </div>
        <div key={heading} className={styles.results}>
          {listed.length > 0 ? (
            <ActionTiles aria-labelledby={headingId}>
              {listed.map((action) => (
                <PlayTile
                  key={action.state}
                  library={library}
                  action={action}
                  picture={pictureOf(action.state)}
                  cloth={clothOf(action.state)}
                />
              ))}
            </ActionTiles>
          ) : (
            <p className={styles.empty}>
              <LineIcon name="search" />
              <strong>{words.empty}</strong>
              {words.emptyCopy}
            </p>
          )}
        </div>
        <ActionDock groups={menu.groups} view={view} onChange={setView} />
      </PanelSection>
    </dialog>
  );
}
