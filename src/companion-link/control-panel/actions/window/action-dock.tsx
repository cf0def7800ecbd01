/*
 * Draws the dock as a fixed tab for the recent actions, the current page of groups and two arrows.
 * It holds no state: the page follows from the view it is given, and each click hands a whole new
 * view to the parent. Those views have an empty search, so choosing a tab or turning the page also
 * ends a search.
 */
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { LineIcon } from "../../window/line-icon";
import { ACTION_BROWSER_MESSAGES } from "../browser-texts";
import { type BrowserView, dockPage, groupView, RECENT_VIEW } from "../browser-view";
import type { PanelActionGroup } from "../panel-menu";
import styles from "./action-dock.module.css";

interface ActionDockProps {
  groups: readonly PanelActionGroup[];
  view: BrowserView;
  onChange(view: BrowserView): void;
}

/** The groups of the menu, five at a time. */
export function ActionDock({ groups, view, onChange }: ActionDockProps) {
  const words = useLocalizedMessages(ACTION_BROWSER_MESSAGES);
  const page = dockPage(view, groups.length);
  // Targets are set before the slice so that they keep the index in the whole menu: on the second
  // page the first group leads to 5, not 0.
  const tabs = [
    { id: "recent", title: words.recentCommon, shortLabel: words.recent, target: RECENT_VIEW },
    ...groups.map((group, index) => ({ ...group, target: groupView(index) })).slice(page.start, page.end),
  ];
  const arrow = (name: "previous" | "next") => {
    // Null at either end, where the arrow stays focusable but its click does nothing.
    const target = page[name];
    // Not `disabled`: an arrow that has just reached the end would drop the focus.
    return (
      <button
        type="button"
        className={styles.arrow}
        aria-label={words[`${name}Group`]}
        aria-disabled={!target}
        onClick={() => target && onChange(target)}
      >
        <LineIcon name={name} />
      </button>
    );
  };
  return (
    <nav aria-label={words.actionGroups} className={styles.dock}>
      {tabs.map(({ id, title, shortLabel, target }) => (
        <button
          key={id}
          type="button"
          aria-label={title}
          aria-pressed={!view.search.trim() && view.groupIndex === target.groupIndex}
          onClick={() => onChange(target)}
        >
          {shortLabel}
        </button>
      ))}
      {arrow("previous")}
      {arrow("next")}
    </nav>
  );
}
