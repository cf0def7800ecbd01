import { EventEmitter } from "node:events";
import { connect } from "node:net";
import { desk } from "../host/desk-link";
import { pageAddresses } from "../host/page-addresses";
import type { DeskMessages, DeskWindow, FrameIdentity } from "../messages";
import { emitCancellable } from "./platform-event";
import type { Session } from "./session";

const withoutFragment = (address: string) => address.split("#")[0];

/** A foreign frame tells the desk nothing of a failed load, so the host looks whether anybody is listening there. */
function isReachable({ hostname, port, protocol }: URL): Promise<boolean> {
  return new Promise((resolve) => {
    const socket = connect({
      host: hostname,
      port: Number(port) || (protocol === "https:" ? 443 : 80),
      timeout: 10_000,
    });
    const settle = (reachable: boolean) => () => {
      socket.destroy();
      resolve(reachable);
    };
    socket.on("connect", settle(true)).on("error", settle(false)).on("timeout", settle(false));
  });
}

type Members = "id" | "loadURL" | "getURL" | "reload" | "reloadIgnoringCache" | "send" | "isDestroyed" | "isCrashed";
type WindowOpenHandler = (details: { url: string }) => unknown;

/** The page of one window. */
export class WebContents extends EventEmitter implements Pick<Electron.WebContents, Members> {
  readonly mainFrame = { url: "", processId: desk.nextId(), routingId: 1 };
  readonly #change: (change: Partial<DeskWindow>) => void;
  #windowOpenHandler: WindowOpenHandler | null = null;
  #loading: { resolve(): void; reject(error: Error): void } | null = null;
  #destroyed = false;
  #crashed = false;
  #holdsUnload = false;

  constructor(
    readonly id: number,
    readonly session: Session,
    change: (change: Partial<DeskWindow>) => void,
  ) {
    super();
    this.#change = change;
  }

  isCrashed = () => this.#crashed;
  isDestroyed = () => this.#destroyed;
  reload = () => this.#loadAnew();
  reloadIgnoringCache = this.reload;
  forcefullyCrashRenderer = () => this.onPageEvent("crashed");

  getURL(): string {
    this.assertAlive();
    return this.mainFrame.url;
  }

  assertAlive(): void {
    if (this.#destroyed) throw new TypeError("Object has been destroyed");
  }

  /** A page with a `beforeunload` handler stays, without a word to the user, unless the main process overrules it. */
  mayUnload(): boolean {
    return !this.#holdsUnload || !emitCancellable(this, "will-prevent-unload");
  }

  async loadURL(address: string): Promise<void> {
    const staysInPage =
      !this.#crashed && address.includes("#") && withoutFragment(address) === withoutFragment(this.getURL());
    this.mainFrame.url = address;
    if (staysInPage) return this.#change({ address: pageAddresses.forDesk(address) });

    this.#loading?.reject(Object.assign(new Error(`ERR_ABORTED (-3) loading '${address}'`), { errno: -3 }));
    return new Promise((resolve, reject) => {
      this.#loading = { resolve, reject };
      this.#loadAnew();
    });
  }

  send(channel: string, ...values: unknown[]): void {
    this.assertAlive();
    desk.send({ type: "push", windowId: this.id, channel, values });
  }

  /** The handler is asked, but the answer is always no: the desk opens no window that the main process didn't. */
  setWindowOpenHandler(handler: WindowOpenHandler): void {
    this.#windowOpenHandler = handler;
  }

  /** The frame that a message came from, as the sender check sees it. */
  frameOf({ isMainFrame, address }: FrameIdentity): { url: string } {
    return Object.assign(isMainFrame ? this.mainFrame : {}, { url: pageAddresses.forApp(address) });
  }

  onPageEvent(event: DeskMessages["page"]["event"]): void {
    if (event === "holds-unload") this.#holdsUnload = true;
    else if (event === "committed") this.#commit();
    else if (!this.#destroyed) this.#endLoad(event);
  }

  #endLoad(event: "loaded" | "failed" | "crashed"): void {
    const loading = this.#loading;
    this.#loading = null;
    if (event === "loaded") {
      this.emit("did-finish-load");
      loading?.resolve();
      return;
    }
    this.#change({ address: null });
    this.#crashed = event === "crashed";
    if (event === "crashed") this.emit("render-process-gone", {}, { reason: "crashed", exitCode: 1 });
    else this.emit("did-fail-load", {}, -2, "ERR_FAILED", this.getURL(), true);
    loading?.reject(new Error(`ERR_FAILED (-2) loading '${this.getURL()}'`));
  }

  onNavigation({ kind, address }: DeskMessages["navigation"]): void {
    // What a page has sent before its crash must not bring it back.
    if (this.#crashed) return;
    const url = pageAddresses.forApp(address);
    if (kind === "new-window") this.#windowOpenHandler?.({ url });
    else if (kind === "in-page" || emitCancellable(this, "will-navigate", { url, isMainFrame: true })) {
      // A failure is told by "did-fail-load".
      this.loadURL(url).catch(() => {});
    }
  }

  destroy(): void {
    this.#loading?.reject(new Error(`ERR_FAILED (-2) loading '${this.getURL()}'`));
    this.#destroyed = true;
    this.emit("destroyed");
  }

  /** The old page is gone, and whatever it has sent has arrived. */
  #commit(): void {
    this.#holdsUnload = false;
    this.emit("did-navigate", {}, this.getURL());
  }

  #loadAnew(): void {
    this.#crashed = false;
    const address = pageAddresses.forDesk(this.getURL());
    const isForeign = new URL(address).origin !== pageAddresses.deskOrigin;
    const load = () => {
      if (this.#destroyed) return;
      this.#change({ address, isForeign, load: desk.nextId() });
      // A page of our own tells so itself.
      if (isForeign) this.#commit();
    };
    if (isForeign) void isReachable(new URL(address)).then((yes) => (yes ? load() : this.onPageEvent("failed")));
    else load();
  }
}
