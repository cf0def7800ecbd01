import type { LocaleRow } from "../../shell/texts";
import type { LocalDevCompanionStatus } from "../link-status";
import { isLiveShareSettled, type LocalLiveShareStatus } from "../live/live-share-status";
import { linkedRole } from "./link/link-view";
import { linkFailureTexts } from "./link-failure-texts";
import { LOCAL_DISPLAY_CAPTURE_MESSAGES } from "./share/share-texts";

const FRAMES = {
  viewer: { title: "liveTitle", hint: "viewerHint", footer: "viewerFooter" },
  controller: { title: "connectedTitle", hint: "controllerHint", footer: "controllerFooter" },
  receiver: { title: "connectedTitle", hint: "receiverHint", footer: "receiverFooter" },
  video: { title: "panelTitle", hint: "videoHint", footer: "defaultFooter" },
  alone: { title: "panelTitle", hint: "defaultHint", footer: "defaultFooter" },
} as const;

/** Told to the one who was asked. */
const LAPSES: Readonly<Record<string, LocaleRow>> = {
  "request-expired": LOCAL_DISPLAY_CAPTURE_MESSAGES.requestExpired,
  "request-withdrawn": linkFailureTexts["request-withdrawn"],
};

/** Which sections the panel has, and the keys of the texts around them. */
export function panelSituation(link: LocalDevCompanionStatus, share: LocalLiveShareStatus, isVideoCharacter: boolean) {
  const role = linkedRole(link);
  const shareRole = isLiveShareSettled(share.phase) ? null : share.role;
  const isViewing = shareRole === "viewer";
  const unlinked = isVideoCharacter ? "video" : "alone";
  return {
    ...FRAMES[isViewing ? "viewer" : (role ?? unlinked)],
    isViewing,
    /** The buttons then act on the other companion. This one's are put away, so that the two are not mixed up. */
    isVisitor: isViewing || role === "controller",
    sharePhase: role === "receiver" && shareRole === "sharer" ? share.phase : null,
    /** What became of a request that its owner was still looking at. */
    lapsedRequest: role === "receiver" && share.role === "sharer" ? LAPSES[share.errorCode ?? ""] : undefined,
  };
}
