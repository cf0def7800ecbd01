/*
 * Bundles the stores, the client and the desktop services, so that the request handlers can pass
 * one object to the functions that do the work, and each takes from it what it needs.
 */
import type { Companions } from "../../companions/main/companions";
import type { CharacterMotherStore } from "./character-mother-store";
import type { FullBodyOrders } from "./full-body-orders";
import type { VideoClient } from "./video-client";
import type { VideoMode } from "./video-mode";
import type { VideoNotifications } from "./video-notifications";
import type { VideoPackStore } from "./video-pack-store";
import type { VideoTaskRunners } from "./video-task-runners";
import type { VideoTaskStore } from "./video-task-store";

/** What the requests of the video character screen work with. */
export interface VideoParts {
  companions: Companions;
  pack: VideoPackStore;
  tasks: VideoTaskStore;
  mothers: CharacterMotherStore;
  drawings: FullBodyOrders;
  /**
   * Its `region` is null as long as generation isn't configured.
   */
  client: VideoClient;
  runners: VideoTaskRunners;
  mode: VideoMode;
  notifications: VideoNotifications;
}
