/*
 * Two screens share the same options and so the same kept texts. After `startFor` closes the first
 * one's chat, what the second writes must no longer reach it.
 */
import { expect, it } from "vitest";
import { chatAtHub } from "./chat.fixture";
import { OpenedChats } from "./opened-chats";

it("lets go of one account's chats when another signs in", async () => {
  const { options, noor } = await chatAtHub();
  const [here, elsewhere] = [new OpenedChats(options), new OpenedChats(options)];
  const partner = { targetMembershipId: noor.membershipId, mode: "dm" } as const;
  const chat = here.with(partner);
  elsewhere.with(partner).write("Hello");
  here.startFor("member:another");
  elsewhere.with(partner).write("Hello again");
  expect(chat.state.draft).toBe("Hello");
});
