/** Options that are there but undefined don't hide the defaults. */
export function withDefaults<Defaults extends object, Given extends object>(defaults: Defaults, given: Given) {
  const defined = Object.entries(given).filter(([, value]) => value !== undefined);
  return { ...defaults, ...Object.fromEntries(defined) } as Defaults & Given;
}
