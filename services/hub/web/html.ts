/*
 * Builds HTML in which plain strings are escaped on the way in, while `Markup` passes through as
 * it is. `html` joins a template and its contents into new `Markup`, so fragments can be nested
 * without being escaped twice, and `page` wraps the finished content in a response.
 */
import { readFileSync } from "node:fs";
import type { Account } from "../accounts";

/**
 * Read once, when the module loads, so a change of the styles needs a restart.
 */
const STYLES = readFileSync(new URL("./pages.css", import.meta.url), "utf8");

export class Markup {
  constructor(readonly text: string) {}
}

type Content = Markup | Markup[] | string | false | undefined;

function textOf(content: Content): string {
  if (Array.isArray(content)) return content.map(textOf).join("");
  if (content instanceof Markup) return content.text;
  // False, undefined and the absent content after the last template part all become nothing. The
  // text `a<b` becomes `a&#60;b`.
  return (content || "").replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

/** Escapes every text that is put in. */
export const html = (parts: TemplateStringsArray, ...contents: Content[]) =>
  new Markup(parts.map((part, index) => part + textOf(contents[index])).join(""));

export const avatar = ({ name, color }: Account) =>
  html`<span class="avatar" style="background: ${color}" aria-hidden="true">${name.charAt(0)}</span>`;

export function page(title: string, me: Account | undefined, content: Markup): Response {
  // Without an account this is undefined, which leaves the navigation empty.
  const links = me && html`<a href="/chat">Chat</a> <a href="/contacts">Contacts</a> ${avatar(me)} ${me.name}`;
  const { text } = html`<!doctype html>
    <html lang="en">
      <meta charset="utf-8" />
      <title>${title} · Velmora Hub</title>
      <style>${new Markup(STYLES)}</style>
      <header><strong>Velmora Hub</strong> <small>stand-in</small> <nav>${links}</nav></header>
      <main><h1>${title}</h1>${content}</main>
    </html>`;
  return new Response(text, { headers: { "Content-Type": "text/html; charset=utf-8", "Cache-Control": "no-store" } });
}

export const seeOther = (path: string, headers: Record<string, string> = {}) =>
  new Response(null, { status: 303, headers: { Location: path, ...headers } });
