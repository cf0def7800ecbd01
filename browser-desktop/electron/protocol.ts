/*
 * Tells the desk the names of the custom schemes, and answers a request with the handler last
 * registered for its scheme.
 */
import { desk } from "../host/desk-link";
import { notFound } from "../host/http-adapter";

type SchemeHandler = (request: Request) => Response | Promise<Response>;

class Protocol implements Pick<Electron.Protocol, "registerSchemesAsPrivileged" | "handle"> {
  readonly #handlers = new Map<string, SchemeHandler>();

  registerSchemesAsPrivileged(schemes: Electron.CustomScheme[]): void {
    desk.update({ schemes: { ...desk.state.schemes, names: schemes.map(({ scheme }) => scheme) } });
  }

  handle(scheme: string, handler: SchemeHandler): void {
    this.#handlers.set(scheme, handler);
  }

  async respond(request: Request): Promise<Response> {
    // `protocol` ends in a colon, so "app:" is looked up as "app"; without a handler the answer is
    // `notFound()`.
    return this.#handlers.get(new URL(request.url).protocol.slice(0, -1))?.(request) ?? notFound();
  }
}

export const protocol = new Protocol();
