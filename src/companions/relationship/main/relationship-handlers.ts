import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import type { relationshipChannels } from "../../channels";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import type { RelationshipStore } from "./relationship-store";

interface Parts {
  relationships: RelationshipStore;
  profiles: PetProfileStore;
}

export function relationshipHandlers({ relationships, profiles }: Parts): ChannelHandlers<typeof relationshipChannels> {
  return {
    getGameTrophies: () => relationships.getTrophiesForPet(profiles.activePetId),
    getRelationshipShortcut: async () => (await relationships.getState()).shortcut,
  };
}
