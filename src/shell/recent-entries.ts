/**
 * Keeps a map in the order of use, which its order of insertion serves as: `key` becomes the latest, and the earliest
 * entries beyond `capacity` go. Returns the values that had to make room.
 */
export function setMostRecent<Key, Value>(entries: Map<Key, Value>, key: Key, value: Value, capacity: number): Value[] {
  entries.delete(key);
  entries.set(key, value);
  const evicted: Value[] = [];
  for (const [earliestKey, earliest] of entries) {
    if (entries.size <= capacity) break;
    entries.delete(earliestKey);
    evicted.push(earliest);
  }
  return evicted;
}
