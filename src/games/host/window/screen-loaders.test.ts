/*
 * Renders a lazily loaded screen once its promise has resolved; the await lets the `then` inside
 * `lazyGameScreen`, attached earlier, keep the screen first.
 */
import { createElement, Suspense } from "react";
import { renderToString } from "react-dom/server";
import { expect, it } from "vitest";
import { lazyGameScreen } from "./screen-loaders";

it("shows a screen that was loaded in the lobby without the fallback", async () => {
  const loading = Promise.resolve(() => "the game");
  const Game = lazyGameScreen(() => loading);
  await loading;
  expect(renderToString(createElement(Suspense, { fallback: "loading" }, createElement(Game)))).toContain("the game");
});
