/*
 * Connects the page's requests about size, behavior and speech with the objects that hold them.
 * Values from a page are checked first, and unusable ones are dropped silently, without an error
 * to the caller.
 */
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import { normalizePetScale } from "../../../shell/window-geometry";
import type { presenceChannels } from "../../channels";
import type { CompanionSettings } from "../../main/companion-settings";
import { PET_MESSAGE_MAX_LENGTH } from "../../notebook/notebook";
import { isRenderSurfaceReport } from "../render-surface";
import { SPEECH_MS } from "../speech-times";
import type { PetSize } from "./pet-size";
import type { SpeechBubble } from "./speech-bubble";

interface Parts {
  size: PetSize;
  settings: CompanionSettings;
  speech: SpeechBubble;
}

export function presenceHandlers({ size, settings, speech }: Parts): ChannelHandlers<typeof presenceChannels> {
  return {
    getPetScale: () => size.petScale,
    setPetScale(value) {
      const scale = normalizePetScale(value);
      // Null marks a value that is no usable scale; the present size then stays.
      if (scale !== null) size.applyPetScale(scale);
    },
    petRenderSurfaceReady(report) {
      // A malformed report must not bring the window back. Whether its scale is the latest one is
      // decided by the size object.
      if (isRenderSurfaceReport(report)) size.onRenderSurfaceReady(report.scale);
    },
    getPetBehaviorMode: () => settings.behaviorMode,
    getCompanionSpeech: () => speech.sayAgain(),
    showCompanionReplyBubble(text) {
      // A longer text is dropped whole, not shortened.
      if (typeof text === "string" && text.length <= PET_MESSAGE_MAX_LENGTH) {
        speech.showSpeechBubble(text, SPEECH_MS.reply);
      }
    },
  };
}
