import { protocol } from "../electron/protocol";
import { isOwnRequest, isSecret, newSecret } from "./access";
import { asSchemeRequest, listen, refusal } from "./http-adapter";

/**
 * Serves the main process's custom schemes and resolves to the base of their addresses. They get a port of their own
 * because in Electron, too, they are another origin than the page: a forgotten `crossOrigin` shows here as it would there.
 */
export async function startSchemeServer(deskOrigin: string): Promise<string> {
  const secret = newSecret();
  const { origin } = await listen(0, async (request) => {
    const [, given, scheme, rest] = /^\/([^/]+)\/([^/]+)\/(.*)$/.exec(request.url ?? "") ?? [];
    if (!isOwnRequest(request, deskOrigin) || !isSecret(given, secret)) return refusal();
    return protocol.respond(asSchemeRequest(`${scheme}://${rest}`, request));
  });
  return `${origin}/${secret}/`;
}
