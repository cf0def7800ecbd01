import { Network } from "./network";

type PermissionRequestHandler = (
  asker: unknown,
  permission: string,
  answer: (granted: boolean) => void,
  details: { isMainFrame: boolean; requestingUrl: string; mediaTypes: string[] },
) => void;

export interface DisplayMediaRequest {
  frame: { url: string };
  securityOrigin: string;
  videoRequested: boolean;
  audioRequested: boolean;
  userGesture: boolean;
}

type Streams = { video?: { id: string } } | null;
type DisplayMediaRequestHandler = (request: DisplayMediaRequest, answer: (streams: Streams) => void) => void;

/** Permissions and requests: cookies and storage are the browser's, kept apart by origin. */
export class Session extends Network {
  #requestHandler: PermissionRequestHandler | null = null;
  #displayMediaHandler: DisplayMediaRequestHandler | null = null;

  setDisplayMediaRequestHandler(handler: DisplayMediaRequestHandler | null): void {
    this.#displayMediaHandler = handler;
  }

  setPermissionRequestHandler(handler: PermissionRequestHandler | null): void {
    this.#requestHandler = handler;
  }

  /** Mere checks are answered by the browser itself; every request for a device goes to the request handler. */
  setPermissionCheckHandler(): void {}

  /** The browser has a spell checker of its own, which the desk leaves alone. */
  setSpellCheckerEnabled(): void {}
  setSpellCheckerLanguages(): void {}

  askFor(
    permission: "media" | "display-capture",
    asker: unknown,
    details: Parameters<PermissionRequestHandler>[3],
  ): Promise<boolean> {
    const handler = this.#requestHandler;
    return new Promise((answer) => (handler ? handler(asker, permission, answer, details) : answer(true)));
  }

  /** Returns the id of the source that the main process grants, or null. */
  chooseDisplayMedia(request: DisplayMediaRequest): Promise<string | null> {
    return new Promise((resolve) => {
      if (!this.#displayMediaHandler) return resolve(null);
      this.#displayMediaHandler(request, (streams) => {
        resolve(streams?.video?.id ?? null);
        if (streams && !streams.video) throw new TypeError("Video was requested, but no video stream was provided");
      });
    });
  }
}

const partitions = new Map<string, Session>();

export const session = {
  defaultSession: new Session(),
  fromPartition(name: string): Session {
    const found = partitions.get(name) ?? new Session();
    partitions.set(name, found);
    return found;
  },
};
