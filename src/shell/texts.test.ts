/*
 * Tests the text tables and the functions that fill, bind and choose texts. The table test loads
 * modules by glob, walks their exports down to the rows and compares each locale with English; the
 * other tests pin exact results.
 */
import { describe, expect, it } from "vitest";
import { DESKTOP_LOCALES, normalizeDesktopLocale, normalizeLocale } from "./locale";
import { bindMarks, formatMessage, type LocaleRow, PLACEHOLDER } from "./texts";

/** Every row of texts anywhere inside a value, by its path. */
function* rowsIn(value: unknown, path: string): Generator<[string, LocaleRow]> {
  if (typeof value !== "object" || value === null) return;
  // A string under `en` marks a row, so the walk goes no deeper there.
  if ("en" in value && typeof value.en === "string") yield [path, value as LocaleRow];
  else for (const [key, member] of Object.entries(value)) yield* rowsIn(member, `${path} ${key}`);
}

describe("the texts of the whole application", () => {
  const modules = import.meta.glob(
    ["../**/*-texts.ts", "../actions/actions.ts", "../../browser-desktop/**/*-texts.ts"],
    { eager: true },
  );

  it.each(Object.entries(modules))("%s has every text in six locales with the same placeholders", (file, tables) => {
    // Sorted and without duplicates: a translation may reorder or repeat placeholders, but not
    // drop or add one.
    const placeholders = (text: string) => [...new Set(text.match(PLACEHOLDER))].sort().join();
    const rows = [...rowsIn(tables, file)];
    const faulty = rows.flatMap(([path, row]) =>
      DESKTOP_LOCALES.filter(
        (locale) => !row[locale]?.trim() || placeholders(row[locale]) !== placeholders(row.en),
      ).map((locale) => `${path} ${locale}`),
    );
    // Without this, a matched module in which no row is found would pass unchecked.
    expect(rows).not.toEqual([]);
    expect(faulty).toEqual([]);
  });
});

it("fills only the placeholders that it is given values for", () => {
  // `$&` must stay literal, 0 counts as a value, `1st` is no placeholder because it starts with a
  // digit, and `toString` is only inherited.
  expect(formatMessage("{name} ×{count} {left} {1st} {toString}", { name: "$&", count: 0, "1st": "x" })).toBe(
    "$& ×0 {left} {1st} {toString}",
  );
});

it("binds the blanks beside French marks, and no others", () => {
  expect(bindMarks("Prêt ? « {name} » : {percent} % · à 9:30 !")).toBe(
    "Prêt\u202f? «\u00a0{name}\u00a0»\u00a0: {percent}\u202f% · à 9:30\u202f!",
  );
});

it.each([
  [" EN_us ", "en", "en"],
  ["zh_CN", "zh-CN", "zh-CN"],
  ["ZH-HK", "zh-TW", "zh-TW"],
  ["zh-Hant-TW", "zh-TW", null],
  ["zh-Hans-CN", "zh-CN", null],
  ["es-419", "es", "es"],
  ["fry", "en", null],
  ["pt-BR", "en", null],
  [undefined, "en", null],
])("reads the tag %s as %s in the main process and as %s in a page", (tag, inMain, inPage) => {
  expect([normalizeLocale(tag), normalizeDesktopLocale(tag)]).toEqual([inMain, inPage]);
});
