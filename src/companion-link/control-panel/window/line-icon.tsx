const PATHS = {
  search: "M8.5 14a5.5 5.5 0 1 0 0-11 5.5 5.5 0 0 0 0 11Zm4.2-1.3L17 17",
  close: "m5 5 10 10M15 5 5 15",
  previous: "m12.5 4-6 6 6 6",
  next: "m7.5 4 6 6-6 6",
};

/** A small sign drawn with one thick thread, in the color of the text. */
export function LineIcon({ name }: { name: keyof typeof PATHS }) {
  return (
    <svg aria-hidden="true" viewBox="0 0 20 20" width={16} height={16} style={{ flex: "none" }}>
      <path
        d={PATHS[name]}
        fill="none"
        stroke="currentColor"
        strokeWidth={2.6}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </svg>
  );
}
