/*
 * Serves the chat and contacts pages as a table of routes keyed by method and path. Except on `/`,
 * which only redirects, `web.guard` hands each handler the signed-in account and its fields, taken
 * from the query on GET and from the form body on POST. The GET handlers draw a page from the
 * world's accounts and conversations. The POST handlers act on that world and then redirect to a
 * GET page, so reloading the result does not send the form again.
 */
import type { Account } from "../accounts";
import type { Conversation } from "../conversations";
import type { Routes } from "../http";
import type { HubWorld } from "../world";
import { avatar, html, page, seeOther } from "./html";
import type { WebSessions } from "./sign-in-pages";

const chatAddress = ({ id }: Conversation) => `/chat?open=${encodeURIComponent(id)}`;

function chatPage({ conversations }: HubWorld, me: Account, openId: string | null): Response {
  if (!openId) {
    // Each link needs a conversation's id, so merely drawing this list calls `open` for every
    // friend.
    const friends = [...me.friends].map(
      (friend) =>
        html`<li>${avatar(friend)} <a href="${chatAddress(conversations.open(me, friend))}">${friend.name}</a></li>`,
    );
    return page("Chat", me, html`<p>Choose a friend to write to.</p><ul>${friends}</ul>`);
  }
  const { title, messages } = conversations.get(me, openId).threadFor(me);
  const bubbles = messages.map(({ body, isMine }) => html`<li class="message ${isMine && "mine"}">${body}</li>`);
  // The form has no action and so posts to the page's own address. The hidden field is still
  // needed, because the POST handler reads `open` from the body and not from the address.
  const content = html`<ul>${bubbles}</ul>
    <form method="post">
      <input type="hidden" name="open" value="${openId}" />
      <input name="body" aria-label="Message" maxlength="4000" required autofocus />
      <button class="primary">Send</button>
    </form>`;
  return page(title, me, content);
}

function contactsPage({ accounts }: HubWorld, me: Account, query: string): Response {
  const row = (account: Account) => {
    const [action, label] = me.friends.has(account) ? ["visit", `Let ${account.name} visit`] : ["add", "Add friend"];
    return html`<li>
      ${avatar(account)} <span><strong>${account.name}</strong> <small>${account.email}</small></span>
      <form method="post" action="/contacts/${action}"><button name="account" value="${account.name}">${label}</button></form>
    </li>`;
  };
  // Without the filter, a search could offer an account to befriend itself. An empty query lists
  // the friends instead of searching.
  const listed = query ? accounts.search(query).filter((account) => account !== me) : [...me.friends];
  const content = html`<form><input name="q" aria-label="Search" value="${query}" /><button class="primary">Search</button></form>
    <h2>${query ? `Results for “${query}”` : "Your friends"}</h2>
    ${listed.length > 0 ? html`<ul>${listed.map(row)}</ul>` : html`<p>Nobody here.</p>`}`;
  return page("Contacts", me, content);
}

export function friendPages(world: HubWorld, web: WebSessions): Routes {
  const { accounts, conversations, sessions } = world;
  return {
    "GET /": () => seeOther("/chat"),
    "GET /chat": web.guard((me, query) => chatPage(world, me, query.get("open"))),
    "POST /chat": web.guard((me, fields) => {
      const conversation = conversations.get(me, fields.get("open"));
      // `maxlength` binds only the browser's form, so the limit is applied again here.
      conversation.send(me, (fields.get("body") ?? "").slice(0, 4000));
      return seeOther(chatAddress(conversation));
    }),
    "GET /contacts": web.guard((me, query) => contactsPage(world, me, query.get("q") ?? "")),
    "POST /contacts/add": web.guard((me, fields) => {
      me.befriend(accounts.named(fields.get("account")));
      return seeOther("/contacts");
    }),
    // So that one person can try a visit alone.
    "POST /contacts/visit": web.guard((me, fields) => {
      const friend = accounts.named(fields.get("account"));
      const text = `Hi ${me.name}! It’s ${friend.name}, just dropping by.`;
      // The chosen friend is the visitor and also the one who posts; `me` is the one visited.
      sessions.visit(friend, me).post(friend, "bubble.show", { text, ttlMs: 8000 });
      return seeOther("/contacts");
    }),
  };
}
