/*
 * Signs accounts in on the web pages and lets a signed-in account decide about a companion that
 * waits with a code. `WebSessions` maps the secret in a browser's cookie to an account, and its
 * `guard` wraps the handlers that need one. Whoever has no session goes to the login page with the
 * wanted address in `next`, picks an account, gets the cookie and is sent on to that address. The
 * decision itself is handed to the world's `devices`.
 */
import type { Account } from "../accounts";
import { newSecret } from "../devices";
import type { Call, Routes } from "../http";
import type { HubWorld } from "../world";
import { avatar, html, page, seeOther } from "./html";

export const WEB_SESSION_COOKIE = "hub-stand-in-session";

/**
 * `URLSearchParams` encodes the values, so an address with its own query fits into `next`:
 * `/chat?open=a` travels as `%2Fchat%3Fopen%3Da`.
 */
const loginAddress = (query: Record<string, string>) => `/companion/login?${new URLSearchParams(query)}`;

/** Who is signed in on the web pages. */
export class WebSessions {
  /**
   * From the cookie's secret to its account. It is held in memory, so a restart signs everybody
   * out even if their browser still has the cookie.
   */
  readonly #accounts = new Map<string, Account>();

  /** Answers the cookie to set. */
  signIn(account: Account): string {
    const secret = newSecret();
    this.#accounts.set(secret, account);
    return `${WEB_SESSION_COOKIE}=${secret}; Path=/; Max-Age=86400; HttpOnly; SameSite=Lax`;
  }

  accountOf({ webSession = "" }: Call): Account | undefined {
    return this.#accounts.get(webSession);
  }

  /** A page that sends whoever is not signed in to do that first. */
  guard(show: (me: Account, fields: URLSearchParams) => Response): Routes[string] {
    return (call) => {
      const me = this.accountOf(call);
      const { pathname, search, searchParams } = call.url;
      // The query goes along in `next`, so that a companion's code in the address survives the
      // detour over the login page.
      if (!me) return seeOther(loginAddress({ next: pathname + search }));
      return show(me, call.method === "GET" ? searchParams : new URLSearchParams(call.body));
    };
  }
}

/** Never another site. */
function nextPage({ url }: Call): string {
  // A path is resolved against the hub's own address and keeps its origin. A value that names
  // another host gets another origin, and `/chat` is taken instead.
  const next = new URL(url.searchParams.get("next") ?? "/chat", url);
  return next.origin === url.origin ? next.href : "/chat";
}

function loginPage({ accounts }: HubWorld): Response {
  const choices = accounts.all.map(
    (account) => html`<li>
      ${avatar(account)} ${account.email}
      <form method="post"><button name="account" value="${account.name}">Continue as ${account.name}</button></form>
    </li>`,
  );
  return page("Sign in", undefined, html`<p>This hub is for trials, so nobody has a password.</p><ul>${choices}</ul>`);
}

function approvalPage({ devices }: HubWorld, me: Account, code: string | null): Response {
  const authorization = devices.waiting(code ?? "");
  // Without `switch`, the login page would send an account that is signed in straight back here.
  const asAnother = loginAddress({ next: `/companion/connect?code=${code}`, switch: "yes" });
  const content = authorization
    ? html`<p><strong>${authorization.deviceName}</strong> wants to see ${me.name}’s friends, chats and visits.</p>
        <div class="code">${authorization.userCode}</div>
        <form method="post">
          <input type="hidden" name="code" value="${authorization.userCode}" />
          <button name="verdict" value="approved" class="primary">Approve</button>
          <button name="verdict" value="denied">Deny</button>
          <button name="verdict" value="expired">Let expire</button>
        </form>
        <p><a href="${asAnother}">Sign in as somebody else</a></p>`
    : html`<p>${code ? "No companion is waiting with that code." : "Enter the code of your companion."}</p>
        <form><input name="code" aria-label="Code" /><button class="primary">Continue</button></form>`;
  return page("Connect your companion", me, content);
}

function decide(world: HubWorld, me: Account, fields: URLSearchParams): Response {
  const [code, verdict] = [fields.get("code") ?? "", fields.get("verdict")];
  // The code may have stopped waiting since the page was drawn; then the approval page says so and
  // nothing is decided.
  if (!world.devices.waiting(code)) return approvalPage(world, me, code);
  const isApproved = verdict === "approved";
  // Whatever is neither `approved` nor `expired`, a missing verdict included, counts as a denial.
  const refusal = verdict === "expired" ? verdict : "denied";
  world.devices.decide(code, isApproved ? me : refusal);
  return isApproved
    ? page("Connected", me, html`<p>Your companion is on its way.</p>`)
    : page("Not connected", me, html`<p>The companion was not let in. You can close this window.</p>`);
}

export function signInPages(world: HubWorld, web: WebSessions): Routes {
  return {
    "GET /companion/login": (call) =>
      web.accountOf(call) && !call.url.searchParams.has("switch") ? seeOther(nextPage(call)) : loginPage(world),
    "POST /companion/login"(call) {
      // The login form posts to its own address, so `next` is still in the query while the account
      // comes in the body.
      const account = world.accounts.named(new URLSearchParams(call.body).get("account"));
      return seeOther(nextPage(call), { "Set-Cookie": web.signIn(account) });
    },
    "GET /companion/connect": web.guard((me, query) => approvalPage(world, me, query.get("code"))),
    "POST /companion/connect": web.guard((me, fields) => decide(world, me, fields)),
  };
}
