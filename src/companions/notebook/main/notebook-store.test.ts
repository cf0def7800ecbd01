/*
 * Checks the notebook against real stores in a folder: which reply a message gets, how many
 * messages are kept, and that refused messages leave the files untouched. Each test starts with a
 * newly created companion named Mochi.
 */
import { expect, it } from "vitest";
import { NOW, openStores, put, treeOf } from "../../main/stores.fixture";

async function notebookOfMochi() {
  const stores = await openStores();
  const { activePetId } = await stores.profiles.createPet("Mochi");
  return { ...stores, say: (body: unknown) => stores.notebook.sendMessage(activePetId, body, "en") };
}

// The fourth row fits both the name and the memory rule, and the name rule comes first. In the
// seventh, the owner's own "{name}" must come back as typed, not filled in. The 37 letters of the
// last are one too many to quote.
it.each([
  [["Hello!!"], "Hey, I’m Mochi."],
  [["¡Hola!"], "Hey, I’m Mochi."],
  [["hello there"], "Tell me a little more"],
  [["Do you remember your name?"], "I’m Mochi. This little notebook"],
  [["Comment\ntu t’appelles ?"], "I’m Mochi. This little notebook"],
  [["记住这个"], "Mochi’s own notebook"],
  [["tea or  {name}？!", "hm"], "you mentioned “tea or {name}”"],
  [["x".repeat(37), "hm"], "Tell me a little more"],
])("answers %j with %j", async (bodies, reply) => {
  const { say } = await notebookOfMochi();
  // Sent without waiting in between, so "hm" can recall the first message only if the writes to
  // one notebook run in order.
  const conversations = await Promise.all(bodies.map(say));
  expect(conversations.at(-1)?.messages.at(-1)).toMatchObject({ role: "pet", body: expect.stringContaining(reply) });
});

it("keeps the last 400 usable messages", async () => {
  const { say, pathOf } = await notebookOfMochi();
  const old = Array.from({ length: 400 }, (_, at) => ({ id: `${at}`, role: "pet", body: "hi", createdAt: NOW }));
  put(pathOf("memory.json"), [...old, null, { ...old[0], role: "stranger" }]);
  const { messages } = await say(` ${"x".repeat(4000)} `);
  // The two unusable entries drop out, 400 old messages and 2 new ones make 402, and the cut
  // removes the ids 0 and 1.
  expect([messages.length, messages[0]?.id, messages.at(-2)?.body.length]).toEqual([400, "2", 4000]);
});

it("writes nothing for an empty message, a stranger or the Echomate", async () => {
  const { say, notebook, profiles, root } = await notebookOfMochi();
  const before = treeOf(root);
  await expect(say(" \n")).rejects.toThrow("Invalid pet message");
  await expect(notebook.sendMessage("pet-00000000", "hi", "en")).rejects.toThrow("Unknown pet profile");
  await expect(notebook.sendMessage(profiles.snapshot().pets[0]?.id, "hi", "en")).rejects.toThrow(
    "Echomate conversations belong to Velmora memory",
  );
  expect(treeOf(root)).toEqual(before);
});
