import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import type { relationshipChannels } from "../../channels";
import type { Companions } from "../../main/companions";

export function relationshipHandlers({
  relationships,
  profiles,
}: Companions): ChannelHandlers<typeof relationshipChannels> {
  return {
    getGameTrophies: () => relationships.getTrophiesForPet(profiles.activePetId),
    getRelationshipShortcut: async () => (await relationships.getState()).shortcut,
  };
}
