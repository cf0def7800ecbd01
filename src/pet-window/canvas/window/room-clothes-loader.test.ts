/*
 * Runs `RoomClothesLoader` against a fake wardrobe that hands out bodies asynchronously and a list
 * that records what comes back. The tests call `dress` the way a frame loop does: one call starts
 * the loading, and a later call, after `delivery`, sees the result. The `returned` list shows when
 * the loader lets go of a body.
 */
import { expect, it } from "vitest";
import type { BodyArt } from "../../figure/window/body-art";
import type { CharacterLook } from "./character-look";
import { RoomClothesLoader } from "./room-clothes-loader";

const bodyNamed = (name: string) => ({ name }) as unknown as BodyArt;
const lookNamed = (imageSrc: string): CharacterLook => ({ imageSrc });

/**
 * The pajamas lead to the image "missing", for which the fake wardrobe answers null.
 */
const DOLL = {
  body: bodyNamed("coat"),
  look: {
    ...lookNamed("coat"),
    inRooms: { "bath-towel": lookNamed("towel"), swimsuit: lookNamed("swimsuit"), pajamas: lookNamed("missing") },
  },
};

/** Hands out bodies named after their looks, each a moment later, and notes what it gets back. */
function createLoader() {
  const returned: BodyArt[] = [];
  const loader = new RoomClothesLoader(
    async ({ imageSrc }) => (imageSrc === "missing" ? null : bodyNamed(imageSrc)),
    (body) => returned.push(body),
  );
  return { loader, returned };
}

/**
 * A timer fires only after the pending promise callbacks have run, so the loader has received its
 * body by then.
 */
const delivery = () => new Promise((resolve) => setTimeout(resolve));

it("dresses a doll for the room, and gives the clothes back when she leaves", async () => {
  const { loader, returned } = createLoader();
  expect(loader.dress(DOLL, "bath-towel")).toBeNull();
  await delivery();
  expect(loader.dress(DOLL, "bath-towel")).toEqual({ look: lookNamed("towel"), body: bodyNamed("towel") });
  expect(loader.dress(DOLL, "swimsuit")).toBeNull();
  await delivery();
  expect(loader.dress(DOLL, "swimsuit")?.body).toEqual(bodyNamed("swimsuit"));
  expect(loader.dress(DOLL, undefined)).toBe(DOLL);
  // The towel went back when the dress code changed, the swimsuit when it became undefined.
  expect(returned).toEqual([bodyNamed("towel"), bodyNamed("swimsuit")]);
});

it("gives back what comes too late", async () => {
  const { loader, returned } = createLoader();
  loader.dress(DOLL, "bath-towel");
  expect(loader.dress(DOLL, undefined)).toBe(DOLL);
  await delivery();
  // The second `dress` had already dropped the request, so the towel goes straight back without
  // being worn.
  expect(returned).toEqual([bodyNamed("towel")]);
});

it("lets her go as she is when the clothes are missing or she has none", async () => {
  const { loader } = createLoader();
  loader.dress(DOLL, "pajamas");
  await delivery();
  // Equal but not identical: the loader spreads null over a copy of the doll.
  expect(loader.dress(DOLL, "pajamas")).toEqual(DOLL);
  const animal = { ...DOLL, look: lookNamed("fur") };
  expect(loader.dress(animal, "swimsuit")).toBe(animal);
});
