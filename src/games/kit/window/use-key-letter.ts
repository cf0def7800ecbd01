import { useEffect, useState } from "react";

interface NavigatorWithLayout {
  keyboard?: { getLayoutMap(): Promise<ReadonlyMap<string, string>> };
}

/**
 * The games read a key by its place, and name it as on an American keyboard. Returns the letter that the user's own
 * keyboard has in that place: "Z" for "W" on a French one. Any other name is returned as it is.
 */
export function useKeyLetter(name: string): string {
  const [layout, setLayout] = useState<ReadonlyMap<string, string> | null>(null);
  useEffect(() => {
    // A page inside a frame is refused the layout.
    (navigator as NavigatorWithLayout).keyboard?.getLayoutMap().then(setLayout, () => setLayout(null));
  }, []);
  const letter = layout?.get(`Key${name}`);
  return letter && /^[a-z]$/.test(letter) ? letter.toUpperCase() : name;
}
