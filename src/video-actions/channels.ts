import { invoke, type } from "../shell/channel-table";

export const videoPlaybackChannels = {
  /** Returns whether the action was played. */
  triggerUltraVideoAction: invoke("trigger-ultra-video-action", {
    from: ["controlPanel"],
    takes: type<[actionId: string]>(),
    answers: type<boolean>(),
  }),
};
