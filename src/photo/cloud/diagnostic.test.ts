/*
 * Checks by examples that a logged detail loses keys, pictures and addresses, stays on one line of
 * at most 240 characters, and becomes undefined when only blanks are left.
 */
import { expect, it } from "vitest";
import { redactDiagnosticDetail } from "./diagnostic";

it.each([
  ["Authorization: Bearer sk-1; next", "Authorization=[redacted]; next"],
  ["authorization=Basic a2V5", "authorization=[redacted]"],
  ["API key: sk-1 and token=abc;", "API key=[redacted] and token=[redacted];"],
  ["sent data:image/png;base64,AAAA\r\n\tto https://host/x?signature=1", "sent [data-url] to [url]"],
  ["x".repeat(300), "x".repeat(240)],
  ["  ", undefined],
])("redacts a detail (%#)", (detail, logged) => {
  expect(redactDiagnosticDetail(detail)).toBe(logged);
});
