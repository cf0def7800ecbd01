/*
 * Finds and changes peer profiles inside a relationship state. The functions check their input,
 * throw on a bad key or value, and copy what they change instead of altering it. The setters and
 * the upsert return the given state itself when nothing differs, which is how the store knows that
 * there is nothing to write.
 */
import { affinitySchema, entryOf, peerNameSchema, requireText, requireValid, timezoneSchema } from "./fields";
import type { RelationshipProfile, RelationshipState } from "./relationship-state";

export type RelationshipPeer = Pick<RelationshipProfile, "peerKey" | "peerName" | "timezoneOffsetMinutes">;

export function requireProfile(state: RelationshipState, peerKey: string, label = "peerKey"): RelationshipProfile {
  const profile = entryOf(state.profiles, requireText(peerKey, label));
  if (!profile) throw new RangeError("Unknown relationship profile");
  return profile;
}

/**
 * Files the profile under the key it carries, so key and `peerKey` can't drift apart; the state
 * schema refuses a map in which they do.
 */
export function withProfile(state: RelationshipState, profile: RelationshipProfile): RelationshipState {
  return { ...state, profiles: { ...state.profiles, [profile.peerKey]: profile } };
}

/** Adds a peer or renames it. A known peer keeps its time zone, because its days were counted in it. */
export function upsertRelationshipProfile(state: RelationshipState, peer: RelationshipPeer): RelationshipState {
  const peerKey = requireText(peer.peerKey, "peerKey");
  const peerName = requireText(peer.peerName, "peerName", peerNameSchema);
  const timezoneOffsetMinutes = requireValid(
    timezoneSchema,
    peer.timezoneOffsetMinutes,
    "timezoneOffsetMinutes must be an integer from -840 to 840",
  );
  const known = entryOf(state.profiles, peerKey);
  // The offset passed in is dropped for a known peer, though an invalid one has already thrown.
  if (known) return known.peerName === peerName ? state : withProfile(state, { ...known, peerName });

  // The first peer becomes the active one; later additions leave the choice alone.
  return withProfile(
    { ...state, activePeerKey: state.activePeerKey ?? peerKey },
    {
      peerKey,
      peerName,
      timezoneOffsetMinutes,
      affinityGiven: null,
      affinityReceived: null,
      experienceDays: 0,
      days: {},
      messages: [],
      processedReceiptIds: [],
      lastAcceptedMessage: null,
    },
  );
}

export function setActiveRelationshipPeer(state: RelationshipState, peerKey: string | null): RelationshipState {
  // Null clears the choice. Any other key must have a profile, or the state couldn't be parsed
  // again.
  const activePeerKey = peerKey === null ? null : requireProfile(state, peerKey, "activePeerKey").peerKey;
  return activePeerKey === state.activePeerKey ? state : { ...state, activePeerKey };
}

function affinitySetter(field: "affinityGiven" | "affinityReceived") {
  return (state: RelationshipState, peerKey: string, value: number | null): RelationshipState => {
    const profile = requireProfile(state, peerKey);
    // Null is a valid value and takes a given affinity back.
    const affinity = requireValid(affinitySchema, value, "affinity must be null or an integer from 0 to 100");
    return profile[field] === affinity ? state : withProfile(state, { ...profile, [field]: affinity });
  };
}

export const setAffinityGiven = affinitySetter("affinityGiven");
export const setAffinityReceived = affinitySetter("affinityReceived");
