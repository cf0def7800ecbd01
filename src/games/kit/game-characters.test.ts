import { expect, it } from "vitest";
import { createSessionParticipants } from "../host/session/game-session";
import { resolveGameCharacters } from "./game-characters";

it("names each picture after its game, player, character and revision", () => {
  const participants = createSessionParticipants(
    "solo",
    { characterId: "Cat 01!", revision: 2, imageSrc: "cat.png" },
    { characterId: "小猫" },
  );
  // "Cat 01!" becomes "cat-01". No character of the second id survives, so "character" takes its
  // place, and the hash still tells such ids apart.
  expect(resolveGameCharacters(participants, "fishing")).toMatchObject({
    p1: { assetKey: "fishing-character-p1-cat-01-1fk4bjd", hasCustomImage: true },
    p2: { assetKey: "fishing-character-p2-character-rfkedp", hasCustomImage: false, fallback: "cool-mascot" },
  });
});
