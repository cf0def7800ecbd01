/*
 * Plays two `LockstepSession`s against each other in simulated time, over a wire that each test
 * can make delay, repeat, change or drop packets. Every 20 ms step delivers what is due, sets both
 * inputs and then pumps both sides. Inputs are derived from time and seat, so a run can be
 * repeated exactly.
 */
import { expect, it } from "vitest";
import { type FishingInput, NEUTRAL_FISHING_INPUT } from "../../fishing/fishing-input";
import type { PlayerId } from "../../host/session/participants";
import { hashText } from "../../kit/text-hash";
import type { LockstepPacket } from "./lockstep-packet";
import { LockstepSession } from "./lockstep-session";

/** For each packet, what arrives in its place and after how many milliseconds. */
type Wire = (packet: LockstepPacket, from: PlayerId) => [delayMs: number, packet: unknown][];

function twoSides(wire: Wire = (packet) => [[0, packet]]) {
  let time = 0;
  let underWay: { due: number; to: LockstepSession; packet: unknown }[] = [];
  const side = (localPlayerId: PlayerId): LockstepSession =>
    new LockstepSession({
      localPlayerId,
      startingFishId: "p1",
      now: () => time,
      send(sent) {
        const to = localPlayerId === "p1" ? guest : host;
        for (const [delayMs, packet] of wire(sent, localPlayerId)) underWay.push({ due: time + delayMs, to, packet });
      },
    });
  const [host, guest] = [side("p1"), side("p2")];
  for (const session of [host, guest]) session.setConnected(true);
  // Time goes on from one call to the next, and a run ends early once both sides have verified the
  // match.
  const run = (ms: number, inputOf = (_seed: string): Partial<FishingInput> => ({})) => {
    for (const end = time + ms; time < end && !(host.verified && guest.verified); time += 20) {
      const arrived = underWay.filter(({ due }) => due <= time);
      // What is due leaves the list before it is delivered, so an answer sent meanwhile waits for
      // the next step, even with no delay.
      underWay = underWay.filter(({ due }) => due > time);
      for (const { to, packet } of arrived) to.receive(packet);
      for (const [seat, session] of [host, guest].entries()) {
        // The seed changes every 300 ms and differs by seat: at 640 ms the guest's is `2:1`.
        session.setInput({ ...NEUTRAL_FISHING_INPUT, ...inputOf(`${Math.floor(time / 300)}:${seat}`) });
        session.pump();
      }
    }
  };
  return { host, guest, run };
}

function mashing(seed: string): Partial<FishingInput> {
  // The shift leaves a number that isn't negative, so the remainders are valid indexes. With 10,
  // `moveX` is 0, `moveY` is 1, and nothing is held or pressed.
  const bits = hashText(seed) >>> 8;
  const directions = [-1, 0, 1] as const;
  return {
    moveX: directions[bits % 3],
    moveY: directions[(bits >> 2) % 3],
    primaryHeld: bits % 5 > 0,
    abilityPressed: bits % 7 === 0,
  };
}

it("ends a match alike and verified on both sides, although packets are late, overtaken and repeated", () => {
  let sent = 0;
  // The first copies take 0, 37, 74, 111, 148 and then 25 ms, so the sixth packet can overtake the
  // fifth. The second copy comes after 400 ms, when its block may be long past.
  const { host, guest, run } = twoSides((packet) => [
    [(sent++ * 37) % 160, packet],
    [400, packet],
  ]);
  run(5000, mashing);
  expect([host.verified, host.block > 20]).toEqual([false, true]);
  run(400_000, mashing);
  expect([host.verified, guest.verified, host.error, guest.error]).toEqual([true, true, null, null]);
  expect(host.state).toEqual(guest.state);
});

it.each([
  ["changed on its way", "diverged", false],
  ["sent twice with two meanings", "conflict", true],
] as const)("stops for good when an input is %s", (_, failure, alsoTheTrueOne) => {
  const { host, run } = twoSides((packet, from) => {
    // Only the guest's input 40 is touched. Changed, it lets the two games drift apart; sent in
    // both versions, it contradicts itself under one index.
    if (from === "p1" || packet.kind !== "input" || packet.index !== 40) return [[0, packet]];
    const forged = { ...packet, input: { ...packet.input, moveX: 1 } };
    return (alsoTheTrueOne ? [packet, forged] : [forged]).map((each) => [0, each]);
  });
  run(6000);
  expect(host).toMatchObject({ error: failure, paused: true, verified: false });
  // The host has to stop within a few blocks of the forged input.
  expect(host.block).toBeLessThan(44);
});

const input = NEUTRAL_FISHING_INPUT;
// Each row meets a fresh host at block 0, which takes an input for block 3 but not yet for block
// 4.
it.each([
  [{ kind: "input", index: 3, input }, true],
  [{ kind: "input", index: 4, input }, false],
  [{ kind: "input", index: 0.5, input }, false],
  [{ kind: "input", index: 0, input: { ...input, moveX: 2 } }, false],
  [{ kind: "hash", index: 4, hash: "0123abcd" }, true],
  [{ kind: "hash", index: 5, hash: "0123abcd" }, false],
  [{ kind: "hash", index: 0, hash: "0123ABCD" }, false],
  [{ kind: "ping", more: 1 }, false],
])("takes or refuses packet %#", (packet, isTaken) => {
  expect(twoSides().host.receive(packet)).toBe(isTaken);
});

it("gives a short press to one block only", () => {
  const presses: number[] = [];
  const { host, run } = twoSides((packet) => {
    if (packet.kind === "input" && packet.input.abilityPressed) presses.push(packet.index);
    return [[0, packet]];
  });
  run(200);
  // `run` sets a neutral input before it pumps, so the session has to remember the press until a
  // block has used it.
  host.setInput({ ...input, abilityPressed: true });
  run(500);
  expect(presses).toHaveLength(1);
});

it("stands still for the friend's pause, silence or missing inputs, and goes on after a reconnection", () => {
  let passes = (_: LockstepPacket) => true;
  const { host, guest, run } = twoSides((packet) => (passes(packet) ? [[0, packet]] : []));
  guest.setPaused(true);
  // The host itself doesn't pause, so its standing still comes from the guest.
  host.setPaused(false);
  run(500);
  expect(host).toMatchObject({ paused: true, block: 0 });
  guest.setPaused(false);
  // Pings still arrive, so the friend isn't silent, but without inputs no block can be played.
  passes = ({ kind }) => kind === "ping";
  run(2500);
  expect(host).toMatchObject({ stale: false, starved: true });
  passes = () => false;
  run(2500);
  expect(host).toMatchObject({ stale: true, paused: true, block: 0 });
  passes = () => true;
  // The packets dropped above are gone, so passing block 15 shows that the missing inputs are sent
  // again.
  for (const session of [host, guest]) session.setConnected(true);
  run(1000);
  expect([host.block > 15, host.starved, host.error]).toEqual([true, false, null]);
});
