/*
 * Checks the panel's menu through its public results: wording, quick actions, search, suggestions,
 * dock pages and size presets. Characters come from a small factory that varies only the species,
 * and lists of actions are compared as one string of states.
 */
import { expect, it } from "vitest";
import type { RigCharacter } from "../../../companions/actions/menu-character";
import type { RigSpecies } from "../../../rig/species";
import { DESKTOP_LOCALES } from "../../../shell/locale";
import { videoAction } from "../../../video-actions/records/video.fixture";
import { isPresetSelected } from "../size-presets";
import { dockPage, groupView, RECENT_VIEW } from "./browser-view";
import { type PanelAction, PanelMenu } from "./panel-menu";

/**
 * The custom clip gives every menu one action outside the built-in states; the Spanish search
 * below finds it as "rig:c1".
 */
const photo = (species: RigSpecies): RigCharacter => ({
  mode: "photo-rig",
  species,
  customClips: [{ id: "c1", name: "Spin" }],
  weaponId: null,
  shieldId: null,
  directionalLocomotion: null,
});
const statesOf = (actions: PanelAction[]) => actions.map(({ state }) => state).join(" ");

it.each(["human", "quadruped", "rabbit", "bird", "fish", "snake"] as const)(
  "words the whole menu of a %s, with no id and no Chinese left over",
  (species) => {
    for (const { title, shortLabel, actions } of new PanelMenu(photo(species), "fr").groups) {
      const words = [title, shortLabel, ...actions.flatMap(({ label, description }) => [label, description])];
      // Han characters would be untranslated catalog text; a lowercase letter before a capital, as
      // in "blowKiss", would be a raw state id.
      expect(words.join(" ")).not.toMatch(/\p{Script=Han}|[a-z][A-Z]|animal-|bird-/u);
      expect(shortLabel.length).toBeLessThan(9);
    }
  },
);

it("has room in the dock for a group's title only in short", () => {
  const headings = new PanelMenu(photo("rabbit"), "zh-CN").groups.map(({ title, shortLabel, icon }) =>
    [icon, title, shortLabel].join(" "),
  );
  // A title of four characters stays whole, but the five of "跳跃与休息" are cut to the first two.
  expect(headings.slice(0, 3)).toEqual(["👋 兔兔互动 兔兔互动", "🏃 跳跃与休息 跳跃", "🎉 日常习性 日常习性"]);
});

// For the human, "bow" and "smile" lead, "animalQuadDig" is dropped as not in the menu, and the
// defaults fill up to five, so "talk" falls off. The fish has one default, so the rest comes from
// its menu's start.
it.each([
  ["human", [], "greet cheer smile exprHeartEyes talk"],
  ["human", ["bow", "animalQuadDig", "smile"], "bow smile greet cheer exprHeartEyes"],
  ["fish", ["bow"], "exprHeartEyes idle exprBlush exprStarEyes exprSparkle"],
] as const)("picks the quick actions of a %s after %j", (species, recent, quick) => {
  expect(statesOf(new PanelMenu(photo(species), "en").quickActions(recent))).toBe(quick);
});

// Covers case, word order and extra spaces, Chinese keywords in another locale, apostrophes,
// accents and custom clips.
it.each([
  ["en", " EYES  heart ", "exprHeartEyes"],
  ["en", "你好", "greet"],
  ["en", "i'm here", "greet"],
  ["fr", "etirer", "stretch"],
  ["ja", "ダンス", "dance"],
  ["es", "spin", "rig:c1"],
  ["en", "zzz", ""],
] as const)("searches in %s for %j", (locale, text, found) => {
  expect(statesOf(new PanelMenu(photo("human"), locale).search(text))).toBe(found);
});

it("suggests only searches that find something", () => {
  for (const locale of DESKTOP_LOCALES) expect(new PanelMenu(photo("human"), locale).suggestions).toHaveLength(6);
  expect(new PanelMenu(photo("fish"), "en").suggestions).toEqual(["heart", "great"]);
});

it("describes videos by their length", () => {
  const video = videoAction("hop", { displayName: "桌面常驻动作", durationSeconds: 4.25, loop: true });
  expect(new PanelMenu({ mode: "ultra-video", videos: [video] }, "en").quickActions([])).toMatchObject([
    { state: "ultra:hop", label: "Desktop idle action", description: "4.3 sec · Loop" },
  ]);
});

// With ten groups, the second page ends at 10, which is no group's index, so its next arrow leads
// nowhere.
it.each([
  [RECENT_VIEW, { start: 0, previous: null, next: groupView(0) }],
  [groupView(4), { start: 0, previous: null, next: groupView(5) }],
  [groupView(7), { start: 5, previous: groupView(0), next: null }],
])("pages a dock of ten groups from %j", (view, page) => {
  expect(dockPage(view, 10)).toMatchObject(page);
});

it("marks a size preset within two hundredths", () => {
  expect([0.77, 0.78, 0.82, 0.83].map((scale) => isPresetSelected(0.8, scale))).toEqual([false, true, true, false]);
});
