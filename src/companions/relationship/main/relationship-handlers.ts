/*
 * Answers requests for the active companion's trophies and for the conversation shortcut, both out
 * of the relationship store.
 */
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import type { relationshipChannels } from "../../channels";
import type { Losses } from "../../files/main/losses";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import type { RelationshipStore } from "./relationship-store";

interface Parts {
  relationships: RelationshipStore;
  profiles: PetProfileStore;
  losses: Losses;
}

export function relationshipHandlers({
  relationships,
  profiles,
  losses,
}: Parts): ChannelHandlers<typeof relationshipChannels> {
  return {
    async getGameTrophies() {
      const trophies = await relationships.getTrophiesForPet(profiles.activePetId);
      // Follows the read, since reading is when a corrupt progress file is found and moved aside.
      // If the read fails, this step is skipped.
      await losses.tellIfLost("trophies", relationships.path);
      return trophies;
    },
    getRelationshipShortcut: async () => (await relationships.getState()).shortcut,
  };
}
