import { join, sep } from "node:path";
import type { CustomScheme } from "electron";
import { fileResponse } from "./file-response";

/** A scheme of our own, because root-relative pictures, `fetch`, workers and pixel reads fail on file addresses. */
export const APP_SCHEME = {
  scheme: "hobnest-app",
  privileges: { standard: true, secure: true, supportFetchAPI: true, stream: true, codeCache: true },
} satisfies CustomScheme;

const PACKAGED_PAGE = new URL(`${APP_SCHEME.scheme}://page/index.html`);

/** Pages run only the application's own code and talk to no server. */
const CONTENT_SECURITY_POLICY = [
  "default-src 'self' hobnest-asset: data: blob:",
  "script-src 'self' 'wasm-unsafe-eval'",
  "style-src 'self' 'unsafe-inline'",
  "object-src 'none'",
].join("; ");

/** The one page that every application window shows: where it is, and which addresses count as it. */
export class AppPage {
  readonly #folders: readonly string[];
  readonly #developmentServer: URL | null;

  /** `folders` hold the built page and the packaged pictures; they are served as one tree. */
  constructor(folders: readonly string[], developmentServerUrl?: string) {
    this.#folders = folders;
    this.#developmentServer = developmentServerUrl ? new URL(developmentServerUrl) : null;
  }

  /** The pet window has no route. */
  addressOf(route?: string): string {
    const page = (this.#developmentServer ?? PACKAGED_PAGE).href;
    return route ? `${page}#${route}` : page;
  }

  isAppPageUrl(address: string): boolean {
    if (!URL.canParse(address)) return false;
    const url = new URL(address);
    if (this.#developmentServer) return url.origin === this.#developmentServer.origin;
    // Node gives every address of a custom scheme the origin "null", so the parts are compared one by one.
    return (["protocol", "host", "pathname"] as const).every((part) => url[part] === PACKAGED_PAGE[part]);
  }

  /** The handler of `APP_SCHEME`. */
  async serve(request: Request): Promise<Response> {
    const url = new URL(request.url);
    for (const folder of url.host === PACKAGED_PAGE.host ? this.#folders : []) {
      const path = pathInside(folder, url.pathname);
      const response =
        path && (await fileResponse(path, request, { "Content-Security-Policy": CONTENT_SECURITY_POLICY }));
      if (response) return response;
    }
    return new Response("Not found", { status: 404 });
  }
}

function pathInside(folder: string, pathname: string): string | null {
  try {
    const path = join(folder, decodeURIComponent(pathname));
    return path.startsWith(folder + sep) ? path : null;
  } catch {
    return null;
  }
}
