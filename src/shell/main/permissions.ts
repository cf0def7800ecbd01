import type { Session, WebContents } from "electron";
import type { AppPage } from "./app-page";

/** What the page that asks is entitled to at this moment. */
interface Entitlements {
  /** It is the pet window, and the bark duel runs in it. */
  mayListen: boolean;
  /** It is the control panel, and its user has just chosen a display to share. */
  mayCapture: boolean;
  /** It connects to a peer on this computer. */
  mayKnowAddresses: boolean;
}

export interface PermissionRequest extends Entitlements {
  permission: string;
  /** The devices that a "media" request asks for. */
  mediaTypes: readonly string[];
  isAppMainFrame: boolean;
  /** A check opens no device, whatever its answer. */
  isMereCheck: boolean;
}

export function isPermitted(request: PermissionRequest): boolean {
  const { permission, mediaTypes } = request;
  if (!request.isAppMainFrame) return false;
  if (permission === "display-capture") return request.mayCapture;
  if (permission !== "media") return permission === "clipboard-sanitized-write";
  // Older versions of Electron ask for the screen as media without a device.
  if (mediaTypes.length === 0) return request.mayCapture;
  if (mediaTypes.every((type) => type === "audio")) return request.mayListen;
  // Chromium hides the computer's addresses, 127.0.0.1 included, from a page that fails its check for a camera.
  return request.isMereCheck && request.mayKnowAddresses;
}

/** The application's pages may write to the clipboard. For anything more, a page must be entitled. */
export function installPermissions(
  session: Session,
  page: AppPage,
  entitled: Record<keyof Entitlements, (asker: WebContents) => boolean>,
): void {
  const decide = (
    asker: WebContents | null,
    asked: Pick<PermissionRequest, "permission" | "mediaTypes" | "isMereCheck">,
    frame: { isMainFrame: boolean; requestingUrl?: string },
  ) =>
    isPermitted({
      ...asked,
      isAppMainFrame: frame.isMainFrame && page.isAppPageUrl(frame.requestingUrl ?? ""),
      mayListen: asker !== null && entitled.mayListen(asker),
      mayCapture: asker !== null && entitled.mayCapture(asker),
      mayKnowAddresses: asker !== null && entitled.mayKnowAddresses(asker),
    });

  session.setPermissionCheckHandler((asker, permission, _origin, details) => {
    const mediaTypes = details.mediaType ? [details.mediaType] : [];
    return decide(asker, { permission, mediaTypes, isMereCheck: true }, details);
  });
  session.setPermissionRequestHandler((asker, permission, answer, details) => {
    const mediaTypes = ("mediaTypes" in details && details.mediaTypes) || [];
    answer(decide(asker, { permission, mediaTypes, isMereCheck: false }, details));
  });
}
