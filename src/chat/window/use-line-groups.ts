import { useMemo, useState } from "react";

/**
 * Splits a thread into the pages in which it came. A new group begins at each line that was once the first: what is
 * added above it leaves its group as it was.
 */
export function useLineGroups<Line extends { id: string }>(lines: readonly Line[]): Line[][] {
  const [firstIds] = useState(() => new Set<string>());
  return useMemo(() => {
    if (lines[0]) firstIds.add(lines[0].id);
    const groups: Line[][] = [];
    for (const line of lines) {
      if (firstIds.has(line.id)) groups.push([]);
      groups.at(-1)!.push(line);
    }
    return groups;
  }, [lines, firstIds]);
}
