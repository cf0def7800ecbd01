import { z } from "zod";
import { membersOf } from "../../shell/records";
import { parserOf } from "../../shell/value-schemas";
import { boundedString, filledString, hubId, isSafeIdentifier, listOf, orNull, timestamp } from "../values";

export const HUB_MESSAGE_MAX_LENGTH = 4000;
const HUB_THREAD_MAX_MESSAGES = 200;

/** With the friend in person, or with the friend's Echomate. */
export const conversationMode = z.enum(["dm", "echomate"]);
export type HubConversationMode = z.infer<typeof conversationMode>;

export interface HubConversation {
  id: string;
  mode: HubConversationMode;
}

/** The answer to opening a conversation. One of another mode than was asked for is none. */
export function parseHubConversation(body: unknown, mode: HubConversationMode): HubConversation | null {
  const answer = membersOf(body);
  const id = answer.id ?? membersOf(answer.conversation).id;
  const answeredMode = conversationMode.catch(mode).parse(answer.mode);
  return isSafeIdentifier(id) && answeredMode === mode ? { id, mode } : null;
}

const hubMessage = z.object({
  id: hubId,
  role: z.enum(["user", "ai", "system"]),
  body: boundedString(HUB_MESSAGE_MAX_LENGTH),
  senderName: boundedString(160),
  senderColor: boundedString(80),
  createdAt: timestamp,
  isMine: z.boolean(),
  recalledAt: orNull(timestamp),
});
export type HubMessage = z.infer<typeof hubMessage>;

/** One page of a conversation. */
const hubThread = z.object({
  id: hubId,
  kind: z.enum(["dm", "ai"]),
  title: filledString(160),
  messages: listOf(hubMessage, { max: HUB_THREAD_MAX_MESSAGES }),
  /** Asks for the page before this one. */
  nextBefore: orNull(timestamp),
});
export type HubConversationThread = z.infer<typeof hubThread>;
export const parseHubThread = parserOf(hubThread);
