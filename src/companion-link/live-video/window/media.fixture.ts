/** Lets every promise that can settle do so. */
export const settled = () => new Promise((resolve) => setTimeout(resolve));

/**
 * Event listeners work as on a real track because EventTarget supplies them.
 */
export class FakeTrack extends EventTarget {
  readyState = "live";

  constructor(
    readonly kind = "video",
    readonly displaySurface = "monitor",
  ) {
    super();
  }

  getSettings = () => ({ displaySurface: this.displaySurface });

  /**
   * Changes only readyState and dispatches no "ended" event, as a real track does when its own
   * stop is called.
   */
  stop(): void {
    this.readyState = "ended";
  }
}

export function streamOf(...tracks: FakeTrack[]): MediaStream {
  const stream = { getTracks: () => tracks, getVideoTracks: () => tracks.filter(({ kind }) => kind === "video") };
  return stream as unknown as MediaStream;
}
