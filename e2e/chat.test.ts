import { expect, it } from "vitest";
import { answering } from "../services/hub/faults";
import { openHub } from "../services/hub/stand-in.fixture";
import { createPetEntry } from "../src/companions/profiles/pet-profile";
import { previewCanvas } from "./creator-probes";
import { type Desktop, RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";

/**
 * Asking for an enabled button makes the press wait until the button can act, since Enter on a
 * disabled one would be lost.
 */
const press = (desktop: Desktop, role: string, name: string) =>
  desktop.window(role).getByRole("button", { name, disabled: false }).press("Enter");

async function say(desktop: Desktop, role: string, text: string): Promise<void> {
  const field = desktop.window(role).locator("textarea");
  await field.fill(text);
  await field.press("Enter");
}

it("opens on the key chord, signs the Echomate in, and talks with it and with a friend", async () => {
  const hub = await openHub();
  const { mika, noor } = hub.accounts;
  const conversation = hub.conversations.open(mika, noor);
  for (let number = 1; number <= 70; number++) conversation.send(noor, `Line ${number}.`);
  const visit = hub.sessions.invite(noor, mika).accept(mika);
  const desktop = await openDesktop({ env: hub.env, files: RETURNING_USER, random: 0.5 });
  const [pet, bubble, page] = [desktop.window("pet"), desktop.window("conversation"), desktop.window("friends")];

  await pet.locator("canvas").first().waitFor();
  // Key presses go to the focused frame, so the pet's has to take the focus before the chord.
  await (await desktop.frame("pet")).evaluate(() => focus());
  // Neither press waits for the other, so that the two keys can count as one chord.
  await Promise.all([desktop.page.keyboard.press("m"), desktop.page.keyboard.press("y")]);
  await press(desktop, "conversation", "Register / sign in");
  await press(desktop, "hub", "Continue as Mika");
  await press(desktop, "hub", "Approve");
  await say(desktop, "conversation", "Good morning");
  await pet.getByText(/Good morning.*remember/).waitFor();

  await bubble.getByRole("radio", { name: "Friend chat" }).check();
  await bubble.getByRole("combobox").selectOption({ label: "Noor · Online" });
  await bubble.getByText("Line 70.").waitFor();
  // Kept for the end of the test, when the pet has to be back at this place.
  const petPlace = await desktop.windowElement("pet").boundingBox();
  await press(desktop, "conversation", "Open the friends window");
  await desktop.windowElement("conversation").waitFor({ state: "detached" });
  const [petBox, pageBox] = await Promise.all(
    ["pet", "friends"].map(async (role) => (await desktop.windowElement(role).boundingBox())!),
  );
  // The pet has to stand clear of the friends window, to the right of its edge.
  expect(petBox!.x).toBeGreaterThanOrEqual(pageBox!.x + pageBox!.width);

  // Paging back leaves the lines in sight where they are, and so does a new message.
  const [thread, oldestShown] = [page.getByRole("log"), page.getByText("Line 21.")];
  await oldestShown.waitFor();
  // The thread has to be settled before a line is measured, or a late change in the layout would
  // look like a jump.
  await page.getByText("Desktop interaction in progress").waitFor();
  await page.getByRole("button", { name: "Refresh chat", disabled: false }).waitFor();
  // The frame after scrolling gives the page time to take note of the new position.
  await thread.evaluate((list) => {
    list.scrollTo(0, 0);
    return new Promise(requestAnimationFrame);
  });
  const place = (await oldestShown.boundingBox())!.y;
  await press(desktop, "friends", "Load earlier messages");
  await page.getByText("Line 1.").waitFor();
  conversation.send(noor, "<b>Tea?</b>");
  visit.post(noor, "bubble.show", { text: "Knock knock", ttlMs: 15_000 });
  await pet.getByText("Knock knock").waitFor();
  const latest = page.getByRole("button", { name: "1 new message · View latest" });
  await latest.waitFor();
  // Less than two pixels are allowed, as scroll positions may be rounded.
  expect(Math.abs((await oldestShown.boundingBox())!.y - place)).toBeLessThan(2);
  await latest.press("Enter");
  await latest.waitFor({ state: "detached" });
  // The tags have to be readable as text. Taken as markup, they would leave just the word in bold,
  // and this would find nothing.
  await page.getByText("<b>Tea?</b>").waitFor();

  // Enter belongs to the input method while it composes, and a message that the hub refuses stays in the field.
  const field = page.locator("textarea");
  await field.fill("Gladly");
  await field.dispatchEvent("keydown", { key: "Enter", isComposing: true });
  // Twenty refusals are queued, so that repeated requests are refused too. Those left over have to
  // be cleared before the next step.
  hub.faults.next("/messages", ...Array(20).fill(answering(503, {})));
  await field.press("Enter");
  await page.getByRole("alert").waitFor();
  expect(await field.inputValue()).toBe("Gladly");
  hub.faults.clear();
  /** Sends what is in the field to a hub that answers only after `write`. */
  async function sendAnd(write: () => Promise<unknown>, status?: number): Promise<void> {
    let answer = () => {};
    // The promise runs its function at once, so `answer` is already the real one when it is called
    // below.
    const until = new Promise<void>((resolve) => (answer = resolve));
    hub.faults.next("/messages", ...Array(20).fill({ until, status }));
    await field.press("Enter");
    // Writing starts after the button says that a message is under way, so the text is sure to
    // fall between sending and answer.
    await page.getByRole("button", { name: "Sending…" }).waitFor();
    await write();
    answer();
    await page.getByRole("button", { name: "Send", exact: true }).waitFor();
    hub.faults.clear();
  }
  // Playwright types the line break as Enter. While a message is under way, that has to add a line
  // and not send a second one.
  await sendAnd(() => field.pressSequentially("Are you in?\nNow?"));
  expect(await field.inputValue()).toBe("Are you in?\nNow?");

  // What comes back unsent leaves a composition alone.
  const inputMethod = await desktop.page.context().newCDPSession(desktop.page);
  const compose = (text: string) =>
    inputMethod.send("Input.imeSetComposition", { text, selectionStart: text.length, selectionEnd: text.length });
  // The message fails while "ni" is still being composed. Put into the field at once, it would
  // break up the composition, so it has to wait until the text is committed.
  await sendAnd(() => compose("ni"), 503);
  await compose("nihao");
  await inputMethod.send("Input.insertText", { text: "你好" });
  // The returned message stands before what was typed since, with a line break between them.
  expect(await field.inputValue()).toBe("Are you in?\nNow?\n你好");

  // With what has been typed since, a message that comes back may be too long to be sent again.
  await sendAnd(() => field.fill("x".repeat(4000)), 503);
  expect(await page.getByRole("button", { name: "Send", exact: true }).isDisabled()).toBe(true);
  // One copy shows that neither the Enter during composition nor the refused tries left another in
  // the thread.
  expect(conversation.threadFor(noor).messages.filter(({ body }) => body === "Gladly")).toHaveLength(1);

  await desktop.closeWindow("friends");
  await expect.poll(() => desktop.windowElement("pet").boundingBox()).toEqual(petPlace);
});

it("gives a second companion a notebook that answers in the chosen language and remembers", async () => {
  const [echomate, biscuit] = ["Pip", "Biscuit"].map((name) =>
    createPetEntry(`pet-named-${name}`, name, new Date(0).toISOString()),
  );
  // Biscuit is second in the list but active, so the notebook opens for it. Its project lies in a
  // folder of its own, while the Echomate uses the one at the top.
  const files = {
    ...RETURNING_USER,
    "pet-profiles.json": { schemaVersion: 1, activePetId: biscuit!.id, pets: [echomate, biscuit] },
    [`pets/${biscuit!.id}/pet-project.json`]: RETURNING_USER["pet-project.json"],
  };
  const desktop = await openDesktop({ files, random: 0.5 });
  const notebook = desktop.window("conversation");
  await desktop.windowElement("pet").waitFor();
  await desktop.chooseFromTray("Open friends and chat");
  await notebook.getByText("A blank page.").waitFor();
  await notebook.getByRole("combobox").selectOption("fr");
  await say(desktop, "conversation", "Bonjour");
  await notebook.getByText("moi c’est Biscuit").waitFor();

  const card = desktop.windowElement("conversation");
  const from = (await card.boundingBox())!;
  // The pointer goes from 110, 50 to 80, 30 within the card, so the card has to move by 30 to the
  // left and 20 up.
  await desktop.page.mouse.move(from.x + 110, from.y + 50);
  await desktop.page.mouse.down();
  await desktop.page.mouse.move(from.x + 80, from.y + 30);
  await desktop.page.mouse.up();
  await expect.poll(() => card.boundingBox()).toEqual({ ...from, x: from.x - 30, y: from.y - 20 });
  await notebook.getByRole("button", { name: "Fermer la discussion" }).click();
  await card.waitFor({ state: "detached" });

  await desktop.restart();
  await desktop.windowElement("pet").waitFor();
  await desktop.callBridge("pet", "openConversationWindow");
  // The exact match keeps a longer reply that contains the greeting from being taken for the
  // user's own line.
  await notebook.getByText("Bonjour", { exact: true }).waitFor();
  await notebook.getByRole("textbox").fill("À demain, et");
  // The text is left unsent, to show that closing with Escape keeps the draft.
  await notebook.getByRole("textbox").press("Escape");
  await card.waitFor({ state: "detached" });
  await desktop.callBridge("pet", "openConversationWindow");
  await expect.poll(() => notebook.getByRole("textbox").inputValue()).toBe("À demain, et");
  // These keys go to whatever has the focus, so the result also proves that the reopened field has
  // it, with the cursor after the draft.
  await desktop.page.keyboard.type(" bonne nuit");
  expect(await notebook.getByRole("textbox").inputValue()).toBe("À demain, et bonne nuit");
});

it("offers whoever has only an Echomate and no account a second companion, with its notebook", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER, random: 0.5 });
  await desktop.windowElement("pet").waitFor();
  await desktop.chooseFromTray("Open friends and chat");
  const bubble = desktop.window("conversation");
  await bubble.getByText("chatting with it takes an account").waitFor();
  await bubble.getByRole("radio", { name: "Friend chat" }).check();
  await bubble.getByText("Sign in to talk with your Echomate and your friends").waitFor();
  await bubble.getByRole("radio", { name: "AI chat" }).check();
  await press(desktop, "conversation", "Make a second companion");
  // Until the preview is assembled, the button may be disabled again at any moment.
  await previewCanvas(desktop.window("import"), { "assets-ready": "true" }).waitFor();
  await press(desktop, "import", "Apply standard-face companion");
  await desktop.window("conversation").getByText("A blank page.").waitFor();
  await say(desktop, "conversation", "¡Hola!");
  // No language was chosen here, so the reply is in English although the greeting is Spanish.
  await desktop.window("conversation").getByText("I’m Companion 2").waitFor();
});
