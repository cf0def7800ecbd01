// A stand-in for the hub on this machine, for tests and trials: its companion API and a few of its web pages.
import { once } from "node:events";
import type { IncomingMessage } from "node:http";
import { text } from "node:stream/consumers";
import { cookieOf } from "../../browser-desktop/host/access";
import { listen } from "../../browser-desktop/host/http-adapter";
import { API_ROOT, apiRoutes } from "./api";
import { Faults } from "./faults";
import { type Call, type Routes, route } from "./http";
import { friendPages } from "./web/friend-pages";
import { signInPages, WEB_SESSION_COOKIE, WebSessions } from "./web/sign-in-pages";
import { HubWorld } from "./world";

async function readCall(request: IncomingMessage): Promise<Call> {
  return {
    method: request.method ?? "GET",
    url: new URL(`http://127.0.0.1:${request.socket.localPort}${request.url}`),
    body: await text(request),
    bearerToken: request.headers.authorization?.match(/^Bearer (.+)$/)?.[1],
    webSession: cookieOf(request, WEB_SESSION_COOKIE),
  };
}

/** Port 0 asks for any free one. */
export async function startHubStandIn(port = 0) {
  const world = new HubWorld();
  const faults = new Faults();
  const web = new WebSessions();
  const routes: Routes = { ...apiRoutes(world), ...signInPages(world, web), ...friendPages(world, web) };
  const apiCalls: Call[] = [];

  const { server, origin } = await listen(port, async (request) => {
    const call = await readCall(request);
    if (!call.url.pathname.startsWith(API_ROOT)) return route(routes, call);
    apiCalls.push(call);
    const { until, status, body, headers = {} } = faults.take(call.url.pathname) ?? {};
    await until;
    const answer = status ? new Response(body, { status, headers }) : route(routes, call);
    // Node would send the system's time, which a test may have left behind.
    answer.headers.set("Date", headers.Date ?? new Date().toUTCString());
    return answer;
  });

  return Object.assign(world, {
    origin,
    faults,
    /** What points the application at this hub. */
    env: { VELMORA_HUB_API_URL: origin, VELMORA_HUB_WEB_URL: origin },
    /** The API requests so far whose path ends so. */
    callsTo: (pathEnd: string) => apiCalls.filter(({ url }) => url.pathname.endsWith(pathEnd)),
    async close(): Promise<void> {
      if (!server.listening) return;
      server.close();
      server.closeAllConnections();
      await once(server, "close");
    },
  });
}

export type HubStandIn = Awaited<ReturnType<typeof startHubStandIn>>;
