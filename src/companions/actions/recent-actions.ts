const RECENT_ENTRIES_KEPT = 5;

/** The last few actions that were played, newest first, with `entry` at the front. */
export function pushRecentEntry<Entry extends string>(list: readonly Entry[], entry: Entry): Entry[] {
  return [entry, ...list.filter((other) => other !== entry)].slice(0, RECENT_ENTRIES_KEPT);
}
