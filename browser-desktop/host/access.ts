import { randomBytes, timingSafeEqual } from "node:crypto";
import type { IncomingMessage } from "node:http";

export const newSecret = () => randomBytes(24).toString("base64url");

export function isSecret(given: string | undefined, secret: string): boolean {
  const [a, b] = [Buffer.from(given ?? ""), Buffer.from(secret)];
  return a.length === b.length && timingSafeEqual(a, b);
}

/**
 * Whether a request is meant for this server and, if a page made it, comes from the desktop's own.
 * The Host check stops a foreign name that resolves to 127.0.0.1; the Origin check stops every other site.
 */
export function isOwnRequest({ headers, socket }: IncomingMessage, deskOrigin: string): boolean {
  return headers.host === `127.0.0.1:${socket.localPort}` && (headers.origin ?? deskOrigin) === deskOrigin;
}

export function cookieOf({ headers }: IncomingMessage, name: string): string | undefined {
  const pair = headers.cookie?.split("; ").find((cookie) => cookie.startsWith(`${name}=`));
  return pair?.slice(name.length + 1);
}
