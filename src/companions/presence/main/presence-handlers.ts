import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import { normalizePetScale } from "../../../shell/window-geometry";
import type { presenceChannels } from "../../channels";
import type { Companions } from "../../main/companions";
import { PET_MESSAGE_MAX_LENGTH } from "../../notebook/notebook";
import { isRenderSurfaceReport } from "../render-surface";

const REPLY_BUBBLE_MS = 16_000;

export function presenceHandlers({ size, settings, speech }: Companions): ChannelHandlers<typeof presenceChannels> {
  return {
    getPetScale: () => size.petScale,
    setPetScale(value) {
      const scale = normalizePetScale(value);
      if (scale !== null) size.applyPetScale(scale);
    },
    petRenderSurfaceReady(report) {
      if (isRenderSurfaceReport(report)) size.onRenderSurfaceReady(report.scale);
    },
    getPetBehaviorMode: () => settings.behaviorMode,
    showCompanionReplyBubble(text) {
      if (typeof text === "string" && text.length <= PET_MESSAGE_MAX_LENGTH) {
        speech.showSpeechBubble(text, REPLY_BUBBLE_MS);
      }
    },
  };
}
