/** Drawn, not set in type: the fonts of some systems lack these signs, and others show them as emoji. */
const PATHS = {
  send: "M3 8h10M9 4l4 4-4 4",
  close: "m4 4 8 8M12 4l-8 8",
  refresh: "M13 8a5 5 0 1 1-1.6-3.7M12.3 1.8v3.3H9",
  sparkle: "M8 1.5Q8.8 7.2 14.5 8 8.8 8.8 8 14.5 7.2 8.8 1.5 8 7.2 7.2 8 1.5Z",
  heart: "M8 13.5C1 9 1.5 3.5 5 3.5c1.5 0 2.5 1 3 2 .5-1 1.5-2 3-2 3.5 0 4 5.5-3 10Z",
  pencil: "m2.5 13.5.8-3.4 7.6-7.6 2.6 2.6-7.6 7.6ZM9.3 4.2l2.5 2.5",
  friends:
    "M6 7.5a2.3 2.3 0 1 0 0-4.6 2.3 2.3 0 0 0 0 4.6ZM1.7 13.3c.6-4.3 8-4.3 8.6 0M11 3.2a2.2 2.2 0 0 1 0 4M12.3 10c1.1.6 1.8 1.7 2 3.3",
};

/**
 * Scales with the text around it and takes its colour. It is hidden from screen readers, so a
 * button that shows nothing else needs a label of its own.
 */
export function Sign({ name }: { name: keyof typeof PATHS }) {
  // The other signs are outlines, and a fill would close their open strokes into solid shapes. A
  // sign added to `PATHS` is an outline too unless it is named here.
  const fill = name === "sparkle" || name === "heart" ? "currentColor" : "none";
  return (
    <svg viewBox="0 0 16 16" width="1.1em" height="1.1em" aria-hidden="true">
      <path
        d={PATHS[name]}
        fill={fill}
        stroke="currentColor"
        strokeWidth="1.8"
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </svg>
  );
}
