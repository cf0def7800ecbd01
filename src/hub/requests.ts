// What a page may ask of the hub. Unlike the hub's answers, a request may hold no member beyond those named.

import { z } from "zod";
import { parserOf } from "../shell/value-schemas";
import { conversationMode, HUB_MESSAGE_MAX_LENGTH } from "./records/conversations";
import { boardCell } from "./records/gomoku";
import { hubVisibility } from "./records/people";
import {
  boundedJson,
  count,
  dateText,
  desktopGameId,
  isJsonWithinBytes,
  safeIdentifier,
  trimmedString,
} from "./values";

/**
 * `boundedJson` limits depth and members but not the length of texts, so the bytes are limited
 * here. They are UTF-8 with the quotes: "é" alone takes 4.
 */
const jsonWithin = (maxBytes: number) => boundedJson.refine((json) => isJsonWithinBytes(json, maxBytes));

/** Any of the members, but at least one. */
const someOf = <Shape extends z.ZodRawShape>(shape: Shape) =>
  z
    .strictObject(shape)
    .partial()
    .refine((given) => Object.values(given).some((value) => value !== undefined));

/**
 * An empty update is refused, and so is an empty `desk` within a full one. Null counts as given,
 * so a `displayName` of null is enough, while one of spaces trims to nothing and fails.
 */
const profileUpdate = someOf({
  displayName: trimmedString(80).nullable(),
  appearance: jsonWithin(8192),
  behavior: jsonWithin(4096),
  visibility: hubVisibility,
  enabled: z.boolean(),
  desk: someOf({ scene: jsonWithin(8192), visibility: hubVisibility, available: z.boolean(), published: z.boolean() }),
});
export type HubProfileUpdate = z.input<typeof profileUpdate>;
export const parseHubProfileUpdate = parserOf(profileUpdate);

const friend = { targetMembershipId: safeIdentifier };
const inConversation = { conversationId: safeIdentifier };
const inSession = { sessionId: safeIdentifier };

/**
 * `z.input` below leaves `mode` optional for callers; after parsing it is always set.
 */
const conversationRequest = z.strictObject({ ...friend, mode: conversationMode.default("dm") });
export type HubConversationRequest = z.input<typeof conversationRequest>;
export const parseHubConversationRequest = parserOf(conversationRequest);

/**
 * `before` may be absent but not null, so a thread's null `nextBefore` can't be handed back as it
 * is.
 */
const threadRequest = z.strictObject({ ...inConversation, before: dateText.optional() });
export type HubThreadRequest = z.input<typeof threadRequest>;
export const parseHubThreadRequest = parserOf(threadRequest);

/**
 * Trimming comes before measuring: outer spaces don't count towards the 4000, and a body of
 * nothing else is refused.
 */
const messageDraft = z.strictObject({ ...inConversation, body: trimmedString(HUB_MESSAGE_MAX_LENGTH) });
export type HubMessageDraft = z.input<typeof messageDraft>;
export const parseHubMessageDraft = parserOf(messageDraft);

/**
 * Null and undefined both become a null `conversationId`, but an empty object is refused.
 */
const anyConversation = z
  .strictObject({ conversationId: safeIdentifier.nullable() })
  .nullish()
  .transform((given) => given ?? { conversationId: null });

/** Without a conversation it asks for all sessions. */
export const parseHubSessionsQuery = parserOf(anyConversation);

/**
 * Strict members keep the two forms apart: a target with both a conversation and a friend fits
 * neither. `mode` gets no default here, so its absence stays visible.
 */
const chatTarget = z.union([anyConversation, z.strictObject({ ...friend, mode: conversationMode.optional() })]);
export type HubChatTarget = z.infer<typeof chatTarget>;
export const parseHubChatTarget = parserOf(chatTarget);

/**
 * A desk visit that names a `gameId` is refused, as is a game without one.
 */
const sessionRequest = z.discriminatedUnion("kind", [
  z.strictObject({ ...friend, kind: z.literal("desk_visit") }),
  z.strictObject({ ...friend, kind: z.literal("game"), gameId: desktopGameId }),
]);
export type HubSessionRequest = z.input<typeof sessionRequest>;
export const parseHubSessionRequest = parserOf(sessionRequest);

export const parseHubSessionResponse = parserOf(z.strictObject({ ...inSession, action: z.literal("accept") }));

/**
 * `after` may be null, so an event page's null `nextCursor` fits here.
 */
const sessionEventsQuery = z.strictObject({ ...inSession, after: dateText.nullish() });
export type HubSessionEventsQuery = z.input<typeof sessionEventsQuery>;
export const parseHubSessionEventsQuery = parserOf(sessionEventsQuery);

/** The command itself is the adapter's to judge. */
export const parseHubCommandRequest = parserOf(
  z.strictObject({ ...inSession, command: z.custom((command) => command !== undefined) }),
);

/**
 * `expectedRevision` starts at 0, the revision of a match before its first action.
 */
const gomokuAction = <Kind extends string>(kind: Kind) =>
  z.strictObject({ actionId: safeIdentifier, kind: z.literal(kind), expectedRevision: count });

/**
 * `extend` keeps the object strict, so a resignation with a row or column is refused.
 */
const gomokuInput = z.discriminatedUnion("kind", [
  gomokuAction("resign"),
  gomokuAction("place-stone").extend(boardCell.shape),
]);
export type HubGomokuInput = z.input<typeof gomokuInput>;
export const parseGomokuInput = parserOf(gomokuInput);

/**
 * Yields the bare id, not the object around it.
 */
export const parseGomokuSessionId = parserOf(z.strictObject(inSession).transform(({ sessionId }) => sessionId));

export const parseGomokuSubmit = parserOf(z.strictObject({ ...inSession, input: gomokuInput }));
