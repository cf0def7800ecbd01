/*
 * Checks that both formatters keep to the 24-hour clock in six locales.
 */
import { expect, it } from "vitest";
import { dayAndTime, timeOfDay } from "./times";

it.each(["zh-CN", "zh-TW", "en", "es", "fr", "ja"])(
  "writes the hour of the evening as 20, and midnight as 00, in %s",
  (locale) => {
    // Texts without an offset count as local time, so the expected hours hold in whatever time
    // zone the test runs.
    const [evening, midnight] = ["2026-12-27T20:31", "2026-12-27T00:05"];
    expect([timeOfDay(evening, locale), timeOfDay(midnight, locale)]).toEqual(["20:31", "00:05"]);
    expect(dayAndTime(evening, locale)).toMatch(/\b20:31$/);
  },
);
