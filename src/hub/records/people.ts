// The user's own companion on the hub, and the user's friends.

import { z } from "zod";
import { parserOf } from "../../shell/value-schemas";
import {
  count,
  filledString,
  hubId,
  optionalBoundedString,
  orNull,
  presentBoundedString,
  publishedJson,
  timestamp,
} from "../values";

export const hubVisibility = z.enum(["private", "friends", "custom"]);

export const displayName = filledString(160);

export const hubAvatar = z.object({
  color: presentBoundedString(80),
  appearance: publishedJson,
  assetVersion: orNull(count),
});
const hubPresence = z.object({ online: z.boolean(), available: z.boolean(), lastSeenAt: orNull(timestamp) });
export type HubPresence = z.infer<typeof hubPresence>;

/** The companion as its owner shows it to friends. */
const hubPublishedProfile = z.object({
  id: hubId,
  displayName,
  appearance: publishedJson,
  behavior: publishedJson,
  visibility: hubVisibility,
  assetVersion: count,
  enabled: z.boolean(),
  updatedAt: timestamp,
});
/** An id that the holder makes up for when it is null. An empty one is an error all the same. */
const impliedId = optionalBoundedString(128).refine((id) => id !== "");

const hubDesk = z.object({
  id: hubId,
  ownerMembershipId: impliedId,
  scene: publishedJson,
  visibility: filledString(80),
  available: z.boolean(),
  publishedAt: orNull(timestamp),
  updatedAt: orNull(timestamp),
});

const person = {
  userId: presentBoundedString(128),
  displayName,
  avatar: hubAvatar,
  profile: hubPublishedProfile.nullable(),
  presence: hubPresence,
};

const hubCompanionProfile = z
  .object({ id: hubId, membershipId: hubId, ...person, desk: hubDesk, updatedAt: orNull(timestamp) })
  .transform((own) => ({
    ...own,
    desk: { ...own.desk, ownerMembershipId: own.desk.ownerMembershipId ?? own.membershipId },
  }));
export type HubCompanionProfile = z.infer<typeof hubCompanionProfile>;
export const parseHubCompanionProfile = parserOf(hubCompanionProfile);

const hubContact = z
  .object({
    id: hubId,
    membershipId: impliedId,
    ...person,
    /** `chatEchomate`: the user may talk to this friend's Echomate. */
    capabilities: z.object({ chatEchomate: z.boolean() }).default(() => ({ chatEchomate: false })),
    relationship: optionalBoundedString(80),
    status: optionalBoundedString(80),
  })
  .transform((contact) => ({ ...contact, membershipId: contact.membershipId ?? contact.id }));
export type HubContact = z.infer<typeof hubContact>;
export const parseHubContact = parserOf(hubContact);
