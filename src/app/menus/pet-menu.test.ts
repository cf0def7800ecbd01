/*
 * Builds the pet and video menus from ready-made characters and compares their text with what the
 * user should read. The helpers turn a template, costume or species into a described character and
 * lay changes over one shared context, and linesOf flattens a menu level into strings so that
 * ticks and disabled entries show. The parametrised suite goes further: it clicks through the
 * whole action submenu of each character, collects the states that reach the play mock, and holds
 * them against the action catalog.
 */
import { describe, expect, it, vi } from "vitest";
import { actionCatalogFor } from "../../character/actions/action-catalog";
import { createTemplateFaceCharacterProject } from "../../character/project/project-creators";
import { DEFAULT_TEMPLATE, TEMPLATE_CATALOG } from "../../character/templates/template-catalog";
import { canPlay, describeCharacter, type RigCharacter } from "../../companions/actions/menu-character";
import { DESKTOP_GAME_IDS } from "../../companions/games/desktop-games";
import { NOW, rigNamed } from "../../companions/main/stores.fixture";
import { createPetEntry } from "../../companions/profiles/pet-profile";
import type { AnimationState } from "../../rig/clips/clip";
import { RIG_SPECIES, type RigSpecies } from "../../rig/species";
import { videoAction } from "../../video-actions/records/video.fixture";
import type { MenuContext } from "./companion-menu";
import { allEntries, entryAt, IDLE_OPENERS, linesOf, nothing } from "./menu-entry.fixture";
import { menuTexts } from "./menu-texts";
import { buildPetMenu } from "./pet-menu";
import { buildVideoMenu } from "./video-menu";

/**
 * The overrides are spread last, so a test can mark an entry as archived or as an Echomate; the
 * name goes into the id, as in "pet-Tofu-0000".
 */
const pet = (name: string, more = {}) => ({ ...createPetEntry(`pet-${name}-0000`, name, NOW.toISOString()), ...more });

/**
 * The archived pet stands between the two others and the active one comes last, so a menu that
 * kept the archived pet or ticked the first row would fail. The scale of 1.3 is what appears as
 * "130%" among the chosen entries.
 */
const CONTEXT: MenuContext = {
  locale: "en",
  profiles: {
    schemaVersion: 1,
    activePetId: pet("Tofu").id,
    pets: [pet("Mochi", { isEchomate: true }), pet("Shelved", { archivedAt: NOW.toISOString() }), pet("Tofu")],
  },
  isHubAuthenticated: false,
  behaviorMode: "quiet",
  petScale: 1.3,
  open: IDLE_OPENERS,
  choosePet: nothing,
  launchGame: nothing,
  setBehaviorMode: nothing,
  applyPetScale: nothing,
};

/**
 * A rig is passed together with the project, so these tests also cover a template character that
 * still has a rig beside it.
 */
function template(templateId: string, costumeId?: string) {
  const project = createTemplateFaceCharacterProject({ now: NOW, templateId, costumeId });
  return describeCharacter({ project, rig: rigNamed("of an earlier photo"), hasPicture: true }) as RigCharacter;
}

/**
 * Without a project, only the rig can tell the species.
 */
const photo = (species: RigSpecies) =>
  describeCharacter({ project: null, rig: rigNamed("photo", species), hasPicture: true }) as RigCharacter;

/**
 * This is a local helper, not the menuOf that drops separators. Each call makes its own play mock,
 * so the recorded clicks belong to one menu only. Without recent states the "Recently used" entry
 * is still there, but disabled.
 */
function menuOf(character: RigCharacter, context: Partial<MenuContext> = {}, recentStates: AnimationState[] = []) {
  const play = vi.fn();
  return { play, menu: buildPetMenu({ ...CONTEXT, ...context }, { character, recentStates, play, close: nothing }) };
}

describe("the pet menu", () => {
  it("leads to every window and game there is", () => {
    const { menu } = menuOf(photo("rabbit"));
    expect(linesOf(menu)).toEqual([
      "(Current: Photo character · Rabbit)",
      "Settings",
      "Chat",
      "Choose companion",
      "(Invite a friend)",
      "Games",
      "Companion activity",
      "-",
      "(Recently used)",
      "All animal actions and effects",
      "-",
      "Character and display",
      "-",
      "Close companion",
    ]);
    // Only the count is compared, so a game id without an entry fails here whatever its title.
    expect(linesOf(entryAt(menu, "Games").submenu)).toHaveLength(DESKTOP_GAME_IDS.length);
    expect(linesOf(entryAt(menu, "Character and").submenu)).toEqual([
      "Change photo",
      "Adjust photo rig",
      "Companion size",
    ]);
  });

  it("leaves out shelved companions, and marks what is chosen", () => {
    const { menu } = menuOf(photo("fish"));
    expect(linesOf(entryAt(menu, "Choose companion").submenu).slice(0, 3)).toEqual(["Mochi · Echomate", "• Tofu", "-"]);
    // These labels come from the entries themselves and not from linesOf, so they carry no dot.
    // One entry is chosen in each of three places: companion, behavior and size.
    const chosen = allEntries(menu).filter(({ checked }) => checked);
    expect(chosen.map(({ label }) => label)).toEqual(["Tofu", "Quiet · stays put", "Large · 130%"]);
  });

  it("offers the default template's actions to a companion without a character", () => {
    expect(describeCharacter({ project: null, rig: null, hasPicture: false })).toMatchObject({
      mode: "template-face",
      species: "human",
      directionalLocomotion: true,
    });
  });

  it("shows of the recent actions those that the character has, in its own words", () => {
    // A rabbit photo has no "dance", so three recent states give two lines, in the order in which
    // they were passed.
    const { menu } = menuOf(photo("rabbit"), {}, ["dance", "animalQuadHop", "exprWink"]);
    expect(linesOf(entryAt(menu, "Recently used").submenu)).toEqual([
      "Rigged bunny hop",
      expect.stringContaining("Wink"),
    ]);
  });

  it("disables the directional walks for a costume that has no pictures of them", () => {
    // If no costume had an assetPath, the id below would be undefined, the plain template would be
    // built, and the expectation of a disabled line would fail instead of passing unnoticed.
    const costume = DEFAULT_TEMPLATE.colorization?.costumes?.find(({ assetPath }) => assetPath);
    const directionsOf = (character: RigCharacter) =>
      linesOf(entryAt(menuOf(character).menu, "All actions").submenu).filter((line) => line.includes("🧭"));
    expect(directionsOf(template(DEFAULT_TEMPLATE.id))).toEqual(["🧭 Directional walk and run (includes 45°)"]);
    expect(directionsOf(template(DEFAULT_TEMPLATE.id, costume?.id))).toEqual([
      "(🧭 Directional walk and run (unavailable for this outfit))",
    ]);
    // For a photo of a person the entry is absent altogether, not merely disabled.
    expect(directionsOf(photo("human"))).toEqual([]);
  });
});

// The characters are built while the tests are being collected, and both tests of a row share the
// same one.
describe.each([
  ...TEMPLATE_CATALOG.map(({ id }) => [id, template(id)] as const),
  ...RIG_SPECIES.map((species) => [`a ${species} photo`, photo(species)] as const),
])("the actions of %s", (_name, character) => {
  const actionsIn = (locale: MenuContext["locale"]) => {
    const { menu, play } = menuOf(character, { locale });
    // The submenu is found by position because its label changes with locale and species: after
    // the first separator come the recent actions and then all actions, hence the index plus 2.
    const entries = allEntries(menu[menu.findIndex(({ type }) => type === "separator") + 2]?.submenu);
    // Headings and submenus have no click and are passed over; every other entry reports its state
    // to the mock.
    for (const { click } of entries) click?.();
    // The equipment's names are Chinese in every locale.
    const equipment = allEntries(entries.find(({ label }) => label === menuTexts.equipment[locale])?.submenu);
    // The comparison is by object identity, which works because allEntries returns the entries
    // themselves and not copies.
    const labels = entries.filter((entry) => !equipment.includes(entry)).map(({ label = "" }) => label);
    return { labels, states: play.mock.calls.map(([state]) => state) };
  };

  it("are all that the catalog has for it; an animal's are no more, and none is refused when clicked", () => {
    const { states } = actionsIn("en");
    const catalog = actionCatalogFor(character).flatMap(({ actions }) => actions.map(({ state }) => state));
    // The menu may offer a human more than the catalog lists. For the other species the check also
    // runs the other way, so both must hold the same states, duplicates aside.
    expect(states).toEqual(expect.arrayContaining(catalog));
    if (character.species !== "human") expect(catalog).toEqual(expect.arrayContaining(states));
    expect(states.filter((state) => !canPlay(character, state))).toEqual([]);
  });

  it("have translated names", () => {
    // French is written without Han characters, so one in a label betrays a missing translation.
    const { labels, states } = actionsIn("fr");
    const clipNames = character.customClips.map(({ name }) => name);
    // Without a row, an action falls back to its state or to the catalog's Chinese label.
    const unnamed = labels.filter((label) => states.includes(label) || /\p{Script=Han}/u.test(label));
    // Custom clips keep the names they were given, in whatever script, and are therefore exempt.
    expect(unnamed.filter((label) => !clipNames.includes(label))).toEqual([]);
  });
});

it("lists a video character's actions with their lengths, the default one ticked", () => {
  const action = (actionId: string, durationSeconds: number) => videoAction(actionId, { durationSeconds });
  const menuWith = (...actions: ReturnType<typeof action>[]) =>
    buildVideoMenu(CONTEXT, {
      character: { mode: "ultra-video", defaultActionId: "Wave" },
      actions,
      recentIds: ["Gone", "Spin"],
      play: nothing,
      returnToDefault: nothing,
      close: nothing,
    });

  // The length of 2.26 seconds is shown as 2.3, and the recent id "Gone" matches no action and
  // leaves no line.
  const menu = menuWith(action("Wave", 4), action("Spin", 2.26));
  expect(linesOf(entryAt(menu, "All video actions").submenu)).toEqual(["✓ Wave · 4.0s", "Spin · 2.3s"]);
  expect(linesOf(entryAt(menu, "Recently used").submenu)).toEqual(["Spin"]);
  expect(linesOf(menu)).toContain("Return to default video");
  // With no actions the submenu holds a note instead of vanishing, and there is no default to
  // return to, so that command is disabled.
  expect(linesOf(entryAt(menuWith(), "All video actions").submenu)).toEqual(["(No video actions yet)"]);
  expect(linesOf(menuWith())).toContain("(Return to default video)");
});
