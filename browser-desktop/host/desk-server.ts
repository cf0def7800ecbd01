import type { IncomingMessage } from "node:http";
import { join } from "node:path";
import { WebSocketServer } from "ws";
import { type DesktopLocale, normalizeLocale } from "../../src/shell/locale";
import { fileResponse } from "../../src/shell/main/file-response";
import { WINDOW_TITLES } from "../../src/shell/window-texts";
import { deskTexts } from "../desk/desk-texts";
import { app } from "../electron/app";
import { nativeImage } from "../electron/tray";
import { cookieOf, isOwnRequest, isSecret, newSecret } from "./access";
import { desk } from "./desk-link";
import { listen, notFound, refusal } from "./http-adapter";
import { pageAddresses } from "./page-addresses";
import { appPageResponse, preloadResponse } from "./page-responses";

const DESK = `<link rel="stylesheet" href="/.desktop/desk.css">
<div id="desk"></div>
<script src="/.desktop/desk.js"></script>`;

const NOTE_STYLE = "max-width: 36em; margin: 35vh auto 0; padding: 0 24px; font: 17px/1.5 system-ui, sans-serif";

/** The picture lies in the page, because a tab that may ask for nothing else shows it, too. */
const ICON = nativeImage.createFromPath(join(app.getAppPath(), "public", "companion-tray-icon.ico")).toPNG();

function tabPage(locale: DesktopLocale, content: string, init: ResponseInit): Response {
  const page = `<!doctype html>
<html lang="${locale}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${WINDOW_TITLES.app[locale]}</title>
<link rel="icon" href="data:image/x-icon;base64,${ICON.toString("base64")}">
${content}`;
  return new Response(page, { ...init, headers: { "Content-Type": "text/html", ...init.headers } });
}

/**
 * Serves the desk and the windows' pages, and resolves to the desk's address.
 *
 * The secret in that address opens the line to the main process. The pages' files are asked for by addresses that
 * can't carry it, so the desk page sets a cookie for them: with a second secret, because a browser shows its cookies
 * to every port of 127.0.0.1.
 */
export async function startDeskServer(port: number, scriptsFolder: string): Promise<string> {
  const [secret, pass] = [newSecret(), newSecret()];
  const isDeskAddress = ({ url }: IncomingMessage) => isSecret(url?.split("?")[0], `/desktop/${secret}/`);

  const { server, origin } = await listen(port, async (request) => {
    if (!isOwnRequest(request, pageAddresses.deskOrigin)) return refusal();
    const locale = normalizeLocale(request.headers["accept-language"]?.split(/[,;]/)[0]);
    const cookieName = `desktop-${request.socket.localPort}`;
    if (isDeskAddress(request)) {
      const cookie = `${cookieName}=${pass}; Path=/; HttpOnly; SameSite=Strict`;
      return tabPage(locale, DESK, { headers: { "Set-Cookie": cookie, "X-Frame-Options": "DENY" } });
    }
    if (request.url?.startsWith("/desktop/")) {
      return tabPage(locale, `<p style="${NOTE_STYLE}">${deskTexts.oldAddress[locale]}</p>`, { status: 403 });
    }
    if (!isSecret(cookieOf(request, cookieName), pass)) return refusal();

    const url = new URL(request.url ?? "/", pageAddresses.deskOrigin);
    const [, script] = /^\/\.desktop\/(\w+\.(?:js|css))$/.exec(url.pathname) ?? [];
    if (script === "preload.js") return preloadResponse(Number(url.searchParams.get("window")));
    if (script) return (await fileResponse(join(scriptsFolder, script), new Request(url))) ?? notFound();
    return appPageResponse(url, request);
  });
  pageAddresses.deskOrigin = origin;

  // No limit of its own: a channel carries whole videos.
  const sockets = new WebSocketServer({ noServer: true, maxPayload: 0 });
  server.on("upgrade", (request, socket, head) => {
    if (request.headers.origin && isOwnRequest(request, origin) && isDeskAddress(request)) {
      sockets.handleUpgrade(request, socket, head, (line) => desk.attach(line));
    } else {
      // Whoever is refused may well reset the connection.
      socket.on("error", () => {});
      socket.end("HTTP/1.1 403 Forbidden\r\n\r\n");
    }
  });
  return `${origin}/desktop/${secret}/`;
}
