/*
 * Checks the joined phrase tables of the games: a few sample translations, the form of each row,
 * and that texts already translated pass through untouched.
 */
import { describe, expect, it } from "vitest";
import { PLACEHOLDER } from "../shell/texts";
import { RUNTIME_PHRASE_ROWS, translateRuntimeText } from "./runtime-phrases";

describe("the phrase tables", () => {
  it.each([
    ["你赢了！", "en", "You win!"],
    ["等待第一声汪 / 喵", "en", "Waiting for the first bark / meow"],
    ["本局时间 12", "fr", "Temps 12"],
  ])("put %s into %s", (text, locale, expected) => expect(translateRuntimeText(text, locale)).toBe(expected));

  it("have no forgotten cell, no lost placeholder and no Chinese in a Latin column", () => {
    // Sorted, because languages may put their placeholders in a different order.
    const placeholders = (text: string) => (text.match(PLACEHOLDER) ?? []).sort().join();
    // A row is at fault if zhTW or ja is empty, or if en, es and fr are filled only in part. All
    // three may be empty together.
    const faulty = RUNTIME_PHRASE_ROWS.filter(
      ([source, zhTW, en, es, fr, ja]) =>
        /\p{Script=Han}/u.test(en + es + fr) ||
        !(zhTW && ja) ||
        new Set([en, es, fr].map(Boolean)).size > 1 ||
        new Set([source, zhTW, en, es, fr, ja].map(placeholders)).size > 1,
    );
    expect(faulty).toEqual([]);
  });

  it("change nothing that a game says in the reader's own language", () => {
    const tables = import.meta.glob(
      // The guides lie on the host's own board, where nothing is translated.
      ["./**/*-texts.ts", "!./**/*-guide-texts.ts", "../rig/equipment/*-texts.ts"],
      { eager: true },
    );
    const changed: string[] = [];
    // Serves only to walk the tables: the replacer sees each key with its value, and the key
    // beside a text is its locale. The resulting string is dropped.
    JSON.stringify(tables, (locale, text) => {
      if (typeof text === "string" && translateRuntimeText(text, locale) !== text) changed.push(`${locale}: ${text}`);
      return text;
    });
    expect(changed).toEqual([]);
  });
});
