/** A deep copy with the values at the given dotted paths replaced; `undefined` takes the key away. */
export function changedCopy<Value>(original: Value, changes: Record<string, unknown>): Value {
  const copy = JSON.parse(JSON.stringify(original));
  for (const [path, value] of Object.entries(changes)) {
    const keys = path.split(".");
    const lastKey = keys.pop()!;
    const holder = keys.reduce((outer, key) => outer[key], copy);
    if (value === undefined) delete holder[lastKey];
    else holder[lastKey] = value;
  }
  return copy;
}
