import { openHub } from "../../services/hub/stand-in.fixture";
import { hubPageOf } from "../hub/main/hub-page.fixture";

/** A stand-in hub, and what a chat model needs to talk to it as Mika. */
export async function chatAtHub() {
  const hub = await openHub();
  const { bridge, openHubChat } = await hubPageOf("mika", hub);
  return { hub, ...hub.accounts, openHubChat, options: { hub: bridge, now: Date.now } };
}
