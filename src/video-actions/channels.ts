import { invoke, type } from "../shell/channel-table";
import type { VideoAction } from "./video-action";

export const videoPlaybackChannels = {
  getPlayableVideoActions: invoke("get-playable-video-actions", {
    from: ["controlPanel"],
    answers: type<VideoAction[]>(),
  }),
  /** Returns whether the action was played. */
  triggerUltraVideoAction: invoke("trigger-ultra-video-action", {
    from: ["controlPanel"],
    takes: type<[actionId: string]>(),
    answers: type<boolean>(),
  }),
};
