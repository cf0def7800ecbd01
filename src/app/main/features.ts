/*
 * Wires the features of the main process together through their constructors, with one Shell and
 * one Companions shared among them. What comes back is a plain object that the start, the stop and
 * the menus take whole.
 */
import { CompanionLink } from "../../companion-link/main/companion-link";
import { Companions } from "../../companions/main/companions";
import { GameWindow } from "../../games/host/main/game-window";
import { Hub } from "../../hub/main/hub";
import { HubDevice } from "../../hub/main/hub-device";
import { CloudPictures } from "../../photo/cloud/main/cloud-pictures";
import { PhotoProduction } from "../../photo/job/main/photo-production";
import type { NetworkSettings } from "../../shell/main/network-config";
import { Shell } from "../../shell/main/shell";
import { VideoActions } from "../../video-actions/main/video-actions";

/** Builds every feature's side in the main process, each from those before it. It touches neither screen nor file. */
export function createFeatures(network: NetworkSettings) {
  // The order follows the dependencies: a line moved above one whose constant it uses would throw.
  // Companions needs the hub device, and most of the rest need companions.
  const shell = new Shell();
  const hubDevice = new HubDevice(shell, network);
  const companions = new Companions(shell, hubDevice);
  const cloud = new CloudPictures(companions);
  const photoJobs = new PhotoProduction(companions, cloud);
  const videos = new VideoActions(companions, cloud);
  const hub = new Hub(shell, companions, hubDevice);
  const games = new GameWindow(companions);
  const link = new CompanionLink(companions, games, network);
  return { shell, hubDevice, companions, cloud, photoJobs, videos, hub, games, link };
}

/**
 * Derived from the return value, so a feature added there is known wherever Features is taken.
 */
export type Features = ReturnType<typeof createFeatures>;
