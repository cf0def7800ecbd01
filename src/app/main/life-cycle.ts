/*
 * Brings the features up in order when the platform is ready, and down again when the application
 * quits. Starting first readies the features, then connects the channels and permissions, and only
 * after that lets the sign-in flow show a window, so that a page finds its calls answered. Both
 * functions work on the one object from createFeatures.
 */
import { session } from "electron";
import { chatChannels } from "../../chat/channels";
import { chatHandlers } from "../../chat/main/chat-windows";
import { menuChannels } from "../../companions/channels";
import { guideChannels } from "../../first-steps/channels";
import { photoCommitChannels } from "../../photo/commit/channels";
import { photoCommitHandlers } from "../../photo/commit/main/commit-handlers";
import { installPermissions } from "../../shell/main/permissions";
import { ALL_CHANNELS } from "../channel-tables";
import { CompanionTray } from "../menus/main/companion-tray";
import { menuHandlers } from "../menus/main/menu-handlers";
import type { Features } from "./features";
import { performOnboardingAction } from "./guide-actions";

/** Call once, when the platform is ready. It completes when the pet or the welcome window, and the tray, are there. */
export async function startFeatures(features: Features): Promise<void> {
  const { shell, companions, cloud, photoJobs, videos, hub, games, link } = features;
  shell.start();
  // The only start that is awaited; those below begin once the companions are ready.
  await companions.start();
  cloud.start();
  photoJobs.start();
  hub.start();
  games.start();
  link.start();
  videos.start();
  videos.mode.on("entering", () => games.exitDesktopGameWindow());
  shell.channels.answer(photoCommitChannels, photoCommitHandlers(companions, cloud));
  shell.channels.answer(
    chatChannels,
    chatHandlers(companions, (...game) => games.launchDesktopGame(...game)),
  );
  shell.channels.answer(menuChannels, menuHandlers(features));
  shell.channels.answer(guideChannels, {
    performOnboardingAction: (action) => performOnboardingAction(features, action),
  });
  // Has to follow the last answer above, or channels still to be answered would count as missing.
  shell.channels.assertComplete(ALL_CHANNELS);
  installPermissions(session.defaultSession, shell.page, {
    mayListen: (asker) => games.mayListen(asker),
    mayCapture: (asker) => link.capture.mayCapture(asker),
    mayKnowAddresses: (asker) => link.needsLocalAddresses(asker),
  });

  await companions.signIn.startLoginFlow();
  new CompanionTray(features).createTrayMenu();
  hub.deskVisits.startDeskVisitPolling();
  // Not awaited, so that resuming old tasks does not hold up the start.
  void videos.resumeVideoTasks();
}

/** Call when the application quits. */
export function stopFeatures({ shell, hub, companions, cloud, photoJobs, videos, link }: Features): void {
  // The shell goes first: once it has stopped, a closing window no longer asks about unsaved work.
  shell.stop();
  link.stop();
  videos.stop();
  photoJobs.stop();
  cloud.stop();
  hub.stop();
  companions.stop();
}
