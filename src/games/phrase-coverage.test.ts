import { parseSync, Visitor } from "vite";
import { expect, it } from "vitest";
import { DESKTOP_LOCALES } from "../shell/locale";
import { createPhraseTranslator } from "./localisation/phrase-matcher";
import { RUNTIME_PHRASE_ROWS } from "./runtime-phrases";

// The notes in the listings are shown in simplified Chinese only.
const SOURCES = import.meta.glob<string>(
  [
    "./**/*.{ts,tsx}",
    "!./**/*.{test,fixture}.{ts,tsx}",
    "!./**/*-texts.ts",
    "!./**/*-phrases.ts",
    "!./localisation/**",
    "!./**/*-listing.ts",
  ],
  { eager: true, query: "?raw", import: "default" },
);

/** In the comment above a top-level declaration whose Chinese no other locale shows, such as words to listen for. */
const CHINESE_ONLY = "@chineseOnly";

/** The strings, template pieces and JSX texts of a file, except log lines and the cells of six-locale rows. */
function literalsOf(file: string, code: string): string[] {
  const { program, comments } = parseSync(file, code);
  const exempt: { start: number; end: number }[] = comments
    .filter(({ value }) => value.includes(CHINESE_ONLY))
    .flatMap((comment) => program.body.find(({ start }) => start >= comment.end) ?? []);
  const literals: string[] = [];
  const collect = (text: unknown, at: number) => {
    if (typeof text === "string" && !exempt.some(({ start, end }) => at >= start && at < end)) literals.push(text);
  };
  new Visitor({
    Property(node) {
      const key = code.slice(node.key.start, node.key.end).replaceAll('"', "");
      if (DESKTOP_LOCALES.some((locale) => locale === key)) exempt.push(node);
    },
    CallExpression(node) {
      if (code.startsWith("log.", node.start)) exempt.push(node);
    },
    Literal: ({ value, start }) => collect(value, start),
    TemplateElement: ({ value, start }) => collect(value.cooked, start),
    JSXText: ({ value, start }) => collect(value.trim().replace(/\s*\n\s*/g, " "), start),
  }).visit(program);
  return literals;
}

const inBracketedEnglish = createPhraseTranslator(
  RUNTIME_PHRASE_ROWS.map(([source, zhTW, en, ...others]) => [source, zhTW, `⟨${en}⟩`, ...others]),
);

/** Chinese characters or punctuation left over, or two rows that meet by chance and run together as in "YouStandby". */
const BADLY_COVERED = /[\p{Script=Han}，。！？：；、]|\p{L}⟩⟨\p{L}/u;

const uncoveredIn = (file: string, code: string) =>
  [...new Set(literalsOf(file, code))]
    .filter((text) => /\p{Script=Han}/u.test(text) && BADLY_COVERED.test(inBracketedEnglish(text, "en")))
    .map((text) => `${text} → ${inBracketedEnglish(text, "en")}`);

it("has rows for every Chinese text that a game writes", () => {
  const uncovered = Object.entries(SOURCES)
    .map(([file, code]) => [file, uncoveredIn(file, code)] as const)
    .filter(([, texts]) => texts.length > 0);
  expect(Object.fromEntries(uncovered)).toEqual({});
});

it("finds the texts that lack a row, wherever they are written", () => {
  const code = `
    /** ${CHINESE_ONLY} */
    const heard = ["甲"];
    const row = { "zh-CN": "乙", ja: "丙" };
    const label = <b title="丁">本局时间{\`戊 \${heard} 待机\`}你待机</b>;`;
  expect(uncoveredIn("sample.tsx", code)).toEqual(["丁 → 丁", "戊  → 戊 ", "你待机 → ⟨You⟩⟨Standby⟩"]);
});
