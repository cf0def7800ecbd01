import type { ChromaKeyScreen } from "./chroma-key-screen";

export interface VideoClip {
  src: string;
  /** Seconds. */
  trimStart: number;
  trimEnd: number;
  loop: boolean;
  autoPlay: boolean;
  /** In a canvas that is narrower than the video, the figure is shown as large as its movements allow. */
  closeUp?: boolean;
}

export interface PlaybackListener {
  onPlayingChange(isPlaying: boolean): void;
  onFrame(seconds: number): void;
  onEnded(): void;
  /** At most once; nothing plays after it. */
  onFailure(error: Error): void;
}

/** The last frame before the trim's end starts a little earlier than that. */
const END_MARGIN_SECONDS = 0.025;

/** Plays one clip between its trim points from a hidden video element onto a screen. */
export class ChromaKeyPlayer {
  readonly #stopped = new AbortController();
  readonly #resizes = new ResizeObserver(() => this.video.paused && this.#isLoaded && void this.#draw());
  #lastDraw = Promise.resolve();
  /** How often it has begun anew. */
  #rounds = 0;
  #pendingStep: number | null = null;
  #isLoaded = false;
  #isSuspended = false;
  /** It would be playing, were it not suspended. */
  #isHeldBack = false;

  constructor(
    private readonly video: HTMLVideoElement,
    private readonly screen: ChromaKeyScreen,
    private readonly clip: VideoClip,
    private readonly listener: PlaybackListener,
  ) {
    const on = (event: keyof HTMLMediaElementEventMap, handle: () => void) =>
      video.addEventListener(event, handle, { signal: this.#stopped.signal });
    on("loadeddata", () => this.#begin());
    on("play", () => {
      listener.onPlayingChange(true);
      this.#scheduleStep();
    });
    on("pause", () => listener.onPlayingChange(false));
    on("seeked", () => this.#showSought());
    on("ended", () => this.#reachEnd());
    on("error", () => this.#fail(new Error("The video can't be decoded")));
    this.#resizes.observe(screen.canvas);
    Object.assign(video, { muted: true, playsInline: true, preload: "auto", crossOrigin: "anonymous", src: clip.src });
  }

  togglePlayback(): void {
    if (this.#stopped.signal.aborted) return;
    if (!this.video.paused) {
      this.video.pause();
      return;
    }
    if (this.video.currentTime < this.clip.trimStart || this.#isAtEnd) this.#rewind();
    this.#play();
  }

  /** Nothing is decoded while it is suspended. Afterwards it goes on from where it was. */
  setSuspended(isSuspended: boolean): void {
    this.#isSuspended = isSuspended;
    if (this.#stopped.signal.aborted) return;
    if (isSuspended) {
      this.#isHeldBack ||= !this.video.paused;
      this.video.pause();
    } else if (this.#isHeldBack) {
      this.#play();
    }
  }

  /** Releases the media. */
  dispose(): void {
    this.#stop();
    this.video.removeAttribute("src");
    this.video.load();
  }

  get #isAtEnd(): boolean {
    return this.video.currentTime >= this.clip.trimEnd - END_MARGIN_SECONDS;
  }

  #begin(): void {
    this.#isLoaded = true;
    this.#rewind();
    if (this.clip.autoPlay) this.#play();
  }

  #rewind(): void {
    this.#rounds++;
    this.video.currentTime = Math.max(0, this.clip.trimStart);
  }

  #play(): void {
    this.#isHeldBack = this.#isSuspended;
    if (this.#isHeldBack) return;
    this.video.play().catch((error: unknown) => {
      // A pause that comes before the first frame is no refusal.
      if (!(error instanceof DOMException && error.name === "AbortError")) this.#fail(error);
    });
  }

  /**
   * The event may come before the frame does, while the old one is still current. A video that plays shows the new one
   * with its next step.
   */
  #showSought(): void {
    if (!this.video.paused) return;
    void this.#draw();
    this.video.requestVideoFrameCallback(() => void this.#draw());
  }

  #scheduleStep(): void {
    this.#pendingStep ??= this.video.requestVideoFrameCallback(() => {
      this.#pendingStep = null;
      if (this.#isAtEnd) this.#reachEnd();
      else void this.#draw().then(() => this.#stopped.signal.aborted || this.video.paused || this.#scheduleStep());
    });
  }

  #reachEnd(): void {
    if (this.clip.loop) {
      this.#rewind();
      this.#play();
      this.#scheduleStep();
    } else {
      this.#cancelStep();
      this.#isHeldBack = false;
      this.video.pause();
      this.listener.onEnded();
    }
  }

  /** Never fails. During a seek the last frame stays up, or every loop would blink. */
  #draw(): Promise<void> {
    const { signal } = this.#stopped;
    const draw = async () => {
      if (this.video.seeking || signal.aborted) return;
      const { closeUp } = this.clip;
      const wasDrawn = await this.screen.draw(this.video, { closeUp, shot: [this, this.#rounds], signal });
      if (signal.aborted) return;
      if (wasDrawn) this.listener.onFrame(this.video.currentTime);
      // Whoever waits for the picture of a paused video gets it once it is there.
      else if (this.video.paused) this.video.requestVideoFrameCallback(() => void this.#draw());
    };
    this.#lastDraw = this.#lastDraw.then(draw).catch((error) => this.#fail(error));
    return this.#lastDraw;
  }

  #fail(error: unknown): void {
    if (this.#stopped.signal.aborted) return;
    this.#stop();
    this.screen.clear();
    this.listener.onPlayingChange(false);
    this.listener.onFailure(error instanceof Error ? error : new Error("The video could not be keyed"));
  }

  #cancelStep(): void {
    if (this.#pendingStep !== null) this.video.cancelVideoFrameCallback(this.#pendingStep);
    this.#pendingStep = null;
  }

  #stop(): void {
    this.#stopped.abort();
    this.#resizes.disconnect();
    this.#cancelStep();
    this.video.pause();
  }
}
