/*
 * Checks what `ChangingRoom` answers while clothes are on their way and after they have come, with
 * a stub in place of the loader. Bodies are plain objects that carry only a name, so content alone
 * tells which clothes are worn and which went back. A test asks again after waiting, since the
 * first call for a room's clothes gives null.
 */
import { expect, it } from "vitest";
import type { BodyArt } from "../../figure/window/body-art";
import { ChangingRoom } from "./changing-room";
import type { CharacterLook } from "./character-look";

const bodyNamed = (name: string) => ({ name }) as unknown as BodyArt;
const lookNamed = (imageSrc: string): CharacterLook => ({ imageSrc });

const DOLL = {
  body: bodyNamed("coat"),
  look: {
    ...lookNamed("coat"),
    inRooms: { "bath-towel": lookNamed("towel"), swimsuit: lookNamed("swimsuit"), pajamas: lookNamed("missing") },
  },
};

/** Hands out bodies named after their looks, each a moment later, and notes what it gets back. */
function openChangingRoom() {
  const returned: BodyArt[] = [];
  const room = new ChangingRoom(
    async ({ imageSrc }) => (imageSrc === "missing" ? null : bodyNamed(imageSrc)),
    (body) => returned.push(body),
  );
  return { room, returned };
}

/**
 * Timers run after pending promise callbacks, so the stub's answer has reached the room once this
 * settles.
 */
const delivery = () => new Promise((resolve) => setTimeout(resolve));

it("dresses a doll for the room, and gives the clothes back when she leaves", async () => {
  const { room, returned } = openChangingRoom();
  expect(room.dress(DOLL, "bath-towel")).toBeNull();
  await delivery();
  expect(room.dress(DOLL, "bath-towel")).toEqual({ look: lookNamed("towel"), body: bodyNamed("towel") });
  expect(room.dress(DOLL, "swimsuit")).toBeNull();
  await delivery();
  expect(room.dress(DOLL, "swimsuit")?.body).toEqual(bodyNamed("swimsuit"));
  expect(room.dress(DOLL, undefined)).toBe(DOLL);
  // The coat is absent, since it is the doll's own and did not come from the stub.
  expect(returned).toEqual([bodyNamed("towel"), bodyNamed("swimsuit")]);
});

it("gives back what comes too late", async () => {
  const { room, returned } = openChangingRoom();
  room.dress(DOLL, "bath-towel");
  expect(room.dress(DOLL, undefined)).toBe(DOLL);
  await delivery();
  expect(returned).toEqual([bodyNamed("towel")]);
});

it("lets her go as she is when the clothes are missing or she has none", async () => {
  const { room } = openChangingRoom();
  room.dress(DOLL, "pajamas");
  await delivery();
  expect(room.dress(DOLL, "pajamas")).toEqual(DOLL);
  // Without `inRooms` there is nothing to wait for, so the first call already returns the same
  // object.
  const animal = { ...DOLL, look: lookNamed("fur") };
  expect(room.dress(animal, "swimsuit")).toBe(animal);
});
