export const DOCK_PAGE_SIZE = 5;

/** What the action browser lists: the search's results while there is one, else a group. */
export interface BrowserView {
  search: string;
  /** Null shows the recent and favorite actions. */
  groupIndex: number | null;
}

export const RECENT_VIEW: BrowserView = { search: "", groupIndex: null };

export const groupView = (groupIndex: number): BrowserView => ({ search: "", groupIndex });

/** The groups that the dock has room for, and where its arrows lead; null where they lead nowhere. */
export function dockPage({ groupIndex }: BrowserView, groupCount: number) {
  const start = Math.floor((groupIndex ?? 0) / DOCK_PAGE_SIZE) * DOCK_PAGE_SIZE;
  const end = start + DOCK_PAGE_SIZE;
  const nextIndex = groupIndex === null ? 0 : end;
  return {
    start,
    end,
    previous: start > 0 ? groupView(start - DOCK_PAGE_SIZE) : null,
    next: nextIndex < groupCount ? groupView(nextIndex) : null,
  };
}
