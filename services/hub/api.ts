// The companion API. Its schemas are its own where they can be, so that they test the client rather than echo it.
import { z } from "zod";
import { DESKTOP_GAME_IDS } from "../../src/companions/games/desktop-games";
import { HUB_SESSION_EVENT_TYPES } from "../../src/hub/records/sessions";
import { parseJson } from "../../src/shell/records";
import type { Account } from "./accounts";
import { type Call, type Routes, valid } from "./http";
import type { HubWorld } from "./world";

/**
 * Also decides which requests the server records and lets faults befall: a path that does not
 * start with this goes straight to its route.
 */
export const API_ROOT = "/api/companion";

const id = z.string().min(1).max(128);
const gameId = z.enum(DESKTOP_GAME_IDS);
const capabilities = z.strictObject({ schemaVersion: z.literal(1), gameIds: z.array(gameId) });
/**
 * Required wherever it is spread in. Events store both values, while the gomoku route checks them
 * and passes on `input` alone.
 */
const stamped = { clientEventId: z.uuid(), sequence: z.int().min(0) };
const gomokuAction = { actionId: id, expectedRevision: z.int() };

/**
 * Unknown keys are refused at the top level, but `desk` is loose: its extra keys pass and are
 * merged into the account's desk.
 */
const profileChange = {
  displayName: z.string().min(1).max(80).nullish(),
  appearance: z.json().optional(),
  behavior: z.json().optional(),
  visibility: z.enum(["private", "friends", "custom"]).optional(),
  enabled: z.boolean().optional(),
  desk: z.looseObject({ published: z.boolean().optional() }).optional(),
};

/**
 * Both shapes are strict, so a resignation that carries a row or column is refused.
 */
const gomokuInput = z.union([
  z.strictObject({ ...gomokuAction, kind: z.literal("resign") }),
  z.strictObject({ ...gomokuAction, kind: z.literal("place-stone"), row: z.int(), column: z.int() }),
]);

/**
 * Types that start with "session." are written by Session itself as its state changes, so a client
 * that posts "session.ended" gets a 400.
 */
const commandType = z.enum(HUB_SESSION_EVENT_TYPES).refine((type) => !type.startsWith("session."));

/**
 * The shape is made strict here, so one unknown key fails the whole body with a 400
 * "invalid_request".
 */
const bodyOf = <Shape extends z.ZodRawShape>(call: Call, shape: Shape) =>
  valid(z.strictObject(shape), parseJson(call.body));

function deviceRoutes({ devices }: HubWorld): Routes {
  return {
    "POST /auth/device/start"(call) {
      const { deviceName } = bodyOf(call, {
        protocolVersion: z.literal(1),
        deviceName: z.string().min(1).max(80),
        platform: z.string().min(1),
        publicKey: z.string().length(43),
        capabilities,
      });
      return Response.json(devices.start(deviceName));
    },
    "POST /auth/device/token": (call) => devices.poll(bodyOf(call, { deviceCode: id }).deviceCode),
    "POST /auth/device/refresh": (call) =>
      Response.json(devices.refresh(bodyOf(call, { refreshToken: id }).refreshToken)),
  };
}

type AccountRoutes = Record<string, (me: Account, call: Call, id: string) => object>;

function accountRoutes({ conversations, sessions }: HubWorld): AccountRoutes {
  return {
    "PATCH /devices/current": (_me, call) => bodyOf(call, { capabilities }),
    "GET /profile": (me) => ({ companion: me.asCompanion() }),
    "PATCH /profile"(me, call) {
      me.changeProfile(bodyOf(call, profileChange));
      return { companion: me.asCompanion() };
    },
    "GET /contacts": (me) => ({ contacts: [...me.friends].map((friend) => friend.asContact()) }),

    "POST /conversations"(me, call) {
      const { targetMembershipId, mode } = bodyOf(call, { targetMembershipId: id, mode: z.enum(["dm", "echomate"]) });
      // An account is not among its own friends, so `me.friend` would answer 403 for its own id.
      // This lets the "echomate" mode through; a "dm" to oneself is still refused.
      const isOwnEchomate = mode === "echomate" && targetMembershipId === me.membershipId;
      return { id: conversations.open(me, isOwnEchomate ? me : me.friend(targetMembershipId), mode).id, mode };
    },
    "GET /conversations/:id/messages": (me, { url }, conversationId) => ({
      thread: conversations.get(me, conversationId).threadFor(me, url.searchParams.get("before")),
    }),
    "POST /conversations/:id/messages"(me, call, conversationId) {
      const message = bodyOf(call, { body: z.string().min(1).max(4000), clientMessageId: z.uuid() });
      // The lookup comes before the send, so a conversation that is not open to this account gives
      // a 404 and stores nothing.
      const conversation = conversations.get(me, conversationId);
      conversation.send(me, message.body, message.clientMessageId);
      return { thread: conversation.threadFor(me) };
    },

    "GET /sessions"(me, { url }) {
      const wanted = url.searchParams.get("conversationId");
      const listed = sessions.of(me).filter(({ conversationId }) => !wanted || conversationId === wanted);
      return { sessions: listed.map((session) => session.seenBy(me)) };
    },
    "POST /sessions"(me, call) {
      const kind = z.enum(["desk_visit", "game"]);
      const request = bodyOf(call, { targetMembershipId: id, kind, gameId: gameId.optional() });
      // A second check, because the right `gameId` depends on `kind`: a "game" without one is a
      // 400, and so is a "desk_visit" with one.
      const game = valid(request.kind === "game" ? gameId : z.undefined(), request.gameId);
      return { session: sessions.invite(me, me.friend(request.targetMembershipId), game).seenBy(me) };
    },
    "POST /sessions/:id/respond"(me, call, sessionId) {
      // Called for its check alone: an action other than "accept" throws before the session is
      // looked up.
      bodyOf(call, { action: z.literal("accept") });
      // An account outside the session gets a 404 from `get`; the guest, who is inside it, gets a
      // 403 from `accept`.
      return { session: sessions.get(me, sessionId).accept(me).seenBy(me) };
    },
    "GET /sessions/:id/events": (me, { url }, sessionId) =>
      sessions.get(me, sessionId).eventsAfter(url.searchParams.get("after")),
    "POST /sessions/:id/events"(me, call, sessionId) {
      // `details` can hold just `clientEventId` and `sequence`. The strict body keeps out
      // `createdAt` and `expiresAt`, which `post` would otherwise let override the event's own
      // values.
      const { type, payload, ...details } = bodyOf(call, { type: commandType, payload: z.looseObject({}), ...stamped });
      return { event: sessions.get(me, sessionId).post(me, type, payload, details) };
    },

    "GET /sessions/:id/game/gomoku": (me, _call, sessionId) => ({
      game: sessions.get(me, sessionId).gomoku.snapshot(),
    }),
    "POST /sessions/:id/game/gomoku"(me, call, sessionId) {
      const { input } = bodyOf(call, { input: gomokuInput, ...stamped });
      const session = sessions.get(me, sessionId);
      // A move that breaks the rules is no Refusal: it comes back with status 200 and a result of
      // type "action.rejected".
      return { result: session.gomoku.submit(session.seatOf(me), input) };
    },
  };
}

/**
 * Device routes go in as they are, since a device has no access token yet when it calls them.
 * Account routes are wrapped so that the token is resolved to an account first: a bad token gives
 * a 401 even when the body is wrong too.
 */
export function apiRoutes(world: HubWorld): Routes {
  const routes = deviceRoutes(world);
  for (const [pattern, answer] of Object.entries(accountRoutes(world))) {
    routes[pattern] = (call, id) => Response.json(answer(world.devices.accountOf(call.bearerToken), call, id));
  }
  // `replace` with a string changes the first space alone, so "GET /profile" becomes "GET
  // /api/companion/profile".
  return Object.fromEntries(
    Object.entries(routes).map(([pattern, handler]) => [pattern.replace(" ", ` ${API_ROOT}`), handler]),
  );
}
