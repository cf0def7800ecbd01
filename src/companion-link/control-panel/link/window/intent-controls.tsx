/*
 * Lets the controller send intents, from a quick row or from a palette with two tabs. The link
 * session holds the recent ids and the ids being sent, and a click goes to its sendIntent. Here
 * lives just the open tab, which also says whether the palette is open. Closing after a send or on
 * Escape returns the focus to the button that opens the palette.
 */
import { useCallback, useEffect, useRef, useState } from "react";
import { actionPictures } from "../../../../character/actions/action-pictures";
import { ActionTile, ActionTiles } from "../../../../character/actions/window/action-tile";
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import { Tabs } from "../../../../ui/tabs";
import { FinePrint } from "../../window/panel-section";
import {
  COMPANION_ACTION_INTENTS,
  COMPANION_EXPRESSION_INTENTS,
  type CompanionIntentOption,
  pickQuickIntents,
} from "../intent-catalog";
import { COMPANION_LINK_MESSAGES } from "../link-texts";
import styles from "./link-section.module.css";
import type { LinkSession } from "./link-session";

/**
 * The keys double as tab values and as keys of the tab labels, so the three must match.
 */
const PALETTES = { actions: COMPANION_ACTION_INTENTS, expressions: COMPANION_EXPRESSION_INTENTS };
/** Nobody here knows what the friend's companion looks like, so the detective shows what it will do. */
const pictureOf = actionPictures(
  "detective",
  Object.values(PALETTES).flatMap((options) => options.map(({ state }) => state)),
);
const TABS = ["actions", "expressions"] as const;

/**
 * Defined outside the component so that the ref stays the same between renders. React then calls
 * it when the palette appears and, with null, when it goes; an inline function would run after
 * each render and pull the focus back to the first input.
 */
const focusFirstTab = (palette: HTMLElement | null) => palette?.querySelector("input")?.focus();

/** What the controller can have the other companion do: four at hand, and all in a palette. */
export function IntentControls({ link }: { link: LinkSession }) {
  const words = useLocalizedMessages(COMPANION_LINK_MESSAGES);
  const { locale } = useDesktopI18n();
  const { recentIntentIds, sending } = useStore(link);
  // Null means closed. The button opens the palette on the actions, whichever tab was open before.
  const [tab, setTab] = useState<keyof typeof PALETTES | null>(null);
  const browseButton = useRef<HTMLButtonElement>(null);
  const isOpen = tab !== null;
  // The focused tile or tab disappears with the palette, so the focus is handed to the button and
  // keyboard users keep their place. The callback is stable, which spares the effect below from
  // subscribing anew on each render.
  const closePalette = useCallback(() => {
    setTab(null);
    browseButton.current?.focus();
  }, []);
  useEffect(() => {
    // Escape is listened for only while the palette is open; the cleanup runs when it closes or
    // the component goes.
    if (!isOpen) return;
    const closeOnEscape = ({ key }: KeyboardEvent) => key === "Escape" && closePalette();
    addEventListener("keydown", closeOnEscape);
    return () => removeEventListener("keydown", closeOnEscape);
  }, [isOpen, closePalette]);

  // Used for the quick row and the palette. An intent shown in both turns busy in both, as the
  // sending ids are compared. The palette closes only if the send succeeded and it was open in the
  // render that was clicked, so a failed send leaves it open for another try.
  const tile = (option: CompanionIntentOption, spokenName?: string) => (
    <ActionTile
      key={option.id}
      picture={pictureOf(option.state)}
      icon={option.icon}
      label={sending.includes(option.id) ? words.sending : option.label[locale]}
      aria-label={spokenName}
      cloth={option.group === "interaction" ? "plum" : "honey"}
      isBusy={sending.includes(option.id)}
      onClick={async () => (await link.sendIntent(option)) && isOpen && closePalette()}
    />
  );
  // Quick tiles get a spoken name that says the intent will be sent, and it stays the same while
  // the visible label reads as sending. Palette tiles go by their visible label. The note on
  // interactions belongs to the actions tab alone.
  return (
    <div className={styles.part}>
      <h3>{words.actionsExpressions}</h3>
      <ActionTiles aria-label={words.quickActionsAria} className={styles.quick}>
        {pickQuickIntents(recentIntentIds).map((option) =>
          tile(option, formatMessage(words.sendIntentAria, { intent: option.label[locale] })),
        )}
      </ActionTiles>
      <Button ref={browseButton} size="small" aria-expanded={isOpen} onClick={() => setTab(isOpen ? null : "actions")}>
        {isOpen ? words.collapseOptions : words.moreOptions}
      </Button>
      {tab && (
        <div ref={focusFirstTab} className={styles.palette}>
          <Tabs
            label={words.categoryAria}
            options={TABS.map((value) => ({ value, label: words[value] }))}
            value={tab}
            onChange={setTab}
          />
          <FinePrint isCentered>
            {formatMessage(words.intentCounts, {
              actions: PALETTES.actions.length,
              expressions: PALETTES.expressions.length,
            })}
          </FinePrint>
          <ActionTiles aria-label={words[tab]} className={styles.options}>
            {PALETTES[tab].map((option) => tile(option))}
          </ActionTiles>
          {tab === "actions" && <FinePrint>{words.interactionSafety}</FinePrint>}
        </div>
      )}
    </div>
  );
}
