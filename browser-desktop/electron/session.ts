type PermissionRequestHandler = (
  asker: unknown,
  permission: string,
  answer: (granted: boolean) => void,
  details: { isMainFrame: boolean; requestingUrl: string; mediaTypes: string[] },
) => void;

/** Only permissions: cookies and storage are the browser's, kept apart by origin. */
export class Session {
  #requestHandler: PermissionRequestHandler | null = null;

  setPermissionRequestHandler(handler: PermissionRequestHandler | null): void {
    this.#requestHandler = handler;
  }

  /** Mere checks are answered by the browser itself; every request for a device goes to the request handler. */
  setPermissionCheckHandler(): void {}

  /** The browser has a spell checker of its own, which the desk leaves alone. */
  setSpellCheckerEnabled(): void {}
  setSpellCheckerLanguages(): void {}

  askForMedia(asker: unknown, details: Parameters<PermissionRequestHandler>[3]): Promise<boolean> {
    const handler = this.#requestHandler;
    return new Promise((answer) => (handler ? handler(asker, "media", answer, details) : answer(true)));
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
