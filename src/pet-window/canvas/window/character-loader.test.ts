/*
 * Drives a real `CharacterLoader` through four looks of one template and records a copy of each
 * character it shows. Comparing bodies and faces by identity tells what was reused from what was
 * loaded anew.
 */
import { expect, it, vi } from "vitest";
import type { TemplateFaceInput } from "../../../character/project/project-creators";
import { ManualFrameClock } from "../../../shell/frame-clock.fixture";
import { createPetEngine } from "../../pet-engine";
import { lookOfProject } from "../../project/window/project-look";
import { AssetLoads } from "../asset-loads";
import { CharacterLoader, type PetCharacter } from "./character-loader";
import { templateCharacter } from "./pet-stage.fixture";

const lookWith = (change: Partial<TemplateFaceInput> = {}) =>
  lookOfProject(
    templateCharacter({ templateId: "chibi-detective-red-scarf-v2", faceSource: "template-default", ...change }),
  )!;

it("keeps what two looks share, and shows a later one only when it is dressed", async () => {
  const shown: PetCharacter[] = [];
  // Copies, since a character gets its sprites when they come.
  const loader = new CharacterLoader(createPetEngine(new ManualFrameClock()), new AssetLoads(), (character) =>
    shown.push({ ...character }),
  );
  await loader.show(lookWith());

  // Set only after the first look has loaded, so the check below counts just the requests for the
  // glasses.
  const fetched = vi.spyOn(globalThis, "fetch");
  const inGlasses = lookWith({ eyewearId: "round-wire" });
  expect(loader.holdsPicturesOf(inGlasses)).toBe(true);
  await loader.show(inGlasses);
  const [plain, glasses] = shown;
  expect(fetched).not.toHaveBeenCalled();
  // After its first character the loader waits for the sprites before it shows another, so this
  // copy already holds its player.
  expect([glasses?.body === plain?.body, glasses?.face === plain?.face, glasses?.sprites !== null]).toEqual([
    true,
    true,
    true,
  ]);

  // A color that is taken back before it has loaded is never seen, and costs the shown body nothing.
  const inBlue = lookWith({ accentColor: "#367bd3" });
  expect(loader.holdsPicturesOf(inBlue)).toBe(false);
  // Blue is generation 3, and the plain look raises it to 4 before blue's loads settle, so blue
  // stops short of `onShown` and `shown` ends with three entries.
  await Promise.all([loader.show(inBlue), loader.show(lookWith())]);
  expect(shown.map(({ body }) => body === plain?.body)).toEqual([true, true, true]);
  expect(plain?.body.cutout).not.toBeNull();
});
