/*
 * Defines the messages that the two sides of a duel exchange on their channel, and turns whatever
 * fits none of them into undefined instead of throwing.
 */
import { z } from "zod";
import { PLAYER_IDS } from "../../host/session/participants";

const uuid = z.string().regex(/^[0-9a-f-]{36}$/);
const config = { configId: uuid, startingFishId: z.enum(PLAYER_IDS) };

/**
 * A frame's `packet` isn't checked here, because the lockstep session takes or refuses it by
 * itself.
 */
const channelMessage = z.discriminatedUnion("kind", [
  z.object({ kind: z.literal("config"), ...config }),
  z.object({ kind: z.literal("ready"), configId: uuid, ready: z.boolean() }),
  z.object({ kind: z.literal("begin"), matchId: uuid, ...config }),
  z.object({ kind: z.literal("stage-ready"), matchId: uuid }),
  z.object({ kind: z.literal("frame"), matchId: uuid, packet: z.unknown() }),
]);
export type FishingDuelChannelMessage = z.infer<typeof channelMessage>;
export const parseChannelMessage = (value: unknown) => channelMessage.safeParse(value).data;
