import type { Session, WebContents } from "electron";
import type { AppPage } from "./app-page";

export interface PermissionRequest {
  permission: string;
  /** The devices that a "media" request asks for. */
  mediaTypes: readonly string[];
  isAppMainFrame: boolean;
  /** The request comes from the pet window while the bark duel runs in it. */
  mayListen: boolean;
}

export function isPermitted({ permission, mediaTypes, isAppMainFrame, mayListen }: PermissionRequest): boolean {
  if (!isAppMainFrame) return false;
  if (permission === "media") return mayListen && mediaTypes.length > 0 && mediaTypes.every((type) => type === "audio");
  return permission === "clipboard-sanitized-write";
}

/** The application's pages may write to the clipboard, and the one that `mayListen` names may use the microphone. */
export function installPermissions(session: Session, page: AppPage, mayListen: (asker: WebContents) => boolean): void {
  const decide = (
    asker: WebContents | null,
    permission: string,
    mediaTypes: readonly string[],
    frame: { isMainFrame: boolean; requestingUrl?: string },
  ) =>
    isPermitted({
      permission,
      mediaTypes,
      isAppMainFrame: frame.isMainFrame && page.isAppPageUrl(frame.requestingUrl ?? ""),
      mayListen: asker !== null && mayListen(asker),
    });

  session.setPermissionCheckHandler((asker, permission, _origin, details) =>
    decide(asker, permission, details.mediaType ? [details.mediaType] : [], details),
  );
  session.setPermissionRequestHandler((asker, permission, answer, details) =>
    answer(decide(asker, permission, ("mediaTypes" in details && details.mediaTypes) || [], details)),
  );
}
