import { Notification } from "electron";
import type { Companions } from "../../companions/main/companions";
import type { LateKind } from "../../photo/cloud/main/cloud-pictures";
import { toFailure } from "../../shell/failure";
import { logFor } from "../../shell/log";
import type { LocaleRow } from "../../shell/texts";
import { videoNotificationTexts as words } from "../notification-texts";
import { actionNameIn } from "../records/action-name";
import type { UltraVideoAction } from "../records/video-action";
import { isUnsent, QUALITY_FAILED, type UltraVideoTask } from "../records/video-task";
import { characterTexts } from "../studio/character-texts";
import { videoEntryTexts } from "../video-entry-texts";

const log = logFor("video");

/** Tells the user how a video is getting on, unless they are looking at the screen that shows it. */
export class VideoNotifications {
  readonly #companions: Companions;
  /** Held on to, since one that has been collected no longer reports its click. */
  readonly #shown = new Set<Notification>();

  constructor(companions: Companions) {
    this.#companions = companions;
  }

  generated(task: UltraVideoTask): void {
    const title = task.firstCreation ? words.desktopActionGenerated : words.namedActionGenerated;
    this.#notifyUnlessImportFocused(title, words.videoGeneratedBody, task);
  }

  awaitsReview(task: UltraVideoTask): void {
    const title = task.firstCreation ? words.desktopActionAwaiting : words.namedActionAwaiting;
    this.#notifyUnlessImportFocused(title, words.videoAwaitingBody, task);
  }

  didNotFinish(task: UltraVideoTask): void {
    const hasVideo = task.issueCode === QUALITY_FAILED;
    const failed = hasVideo ? words.videoFailedQualityBody : words.videoFailedBody;
    const paused = isUnsent(task) ? words.videoNotSentBody : words.videoPausedBody;
    this.#notifyUnlessImportFocused(words.videoFailedTitle, task.status === "paused" ? paused : failed, task);
  }

  /** For a picture whose screen has been left meanwhile. */
  drawn(kind: LateKind): void {
    if (this.#companions.shell.windows.get("import")) return;
    const route = kind === "standard-pose" ? "/import?with=photo" : undefined;
    this.#notifyUnlessImportFocused(characterTexts.characterGeneratedTitle, words.pictureKeptBody, undefined, route);
  }

  ready(action: UltraVideoAction, isFirst: boolean): void {
    const title = isFirst ? words.videoCharacterReady : words.namedActionSaved;
    this.#notifyUnlessImportFocused(title, words.actionReadyBody, action);
  }

  /** Without a `route`, its click leads to the video studio. */
  #notifyUnlessImportFocused(
    title: LocaleRow,
    body: LocaleRow,
    subject?: { displayName: string },
    route?: string,
  ): void {
    const { files, speech, shell, profiles } = this.#companions;
    const { locale, windows } = shell;
    const petId = profiles.activePetId;
    if (windows.get("import")?.isFocused()) return;
    const name = subject ? actionNameIn(locale.currentLocale, subject) : "";
    const entry = files.currentCharacterMode === "ultra-video" && !route ? "manageUltraActions" : "changeCharacter";
    const news = {
      title: locale.localize(title, { name }),
      body: locale.localize(body, { entry: locale.localize(videoEntryTexts[entry]) }),
    };
    const letCompanionTell = () => speech.showSpeechBubble(`${news.title} · ${news.body}`);
    if (!Notification.isSupported()) {
      letCompanionTell();
      return;
    }

    const notification = new Notification({ ...news, silent: false });
    this.#shown.add(notification);
    // All that macOS does with those of an unsigned build.
    notification.on("failed", () => {
      this.#shown.delete(notification);
      letCompanionTell();
    });
    notification.on("close", () => this.#shown.delete(notification));
    notification.on("click", () => (route ? windows.show("import", route) : void this.#openStudioOf(petId)));
    notification.show();
  }

  /**
   * A video is only reviewed on that screen, and a companion that is no video character yet has no menu item for it. Should
   * another companion be on the desktop by now, its studio knows nothing of the video.
   */
  async #openStudioOf(petId: string): Promise<void> {
    const { petSwitch, shell, speech } = this.#companions;
    try {
      if (await petSwitch.activatePetAndReload(petId)) shell.windows.show("import", "/ultra-video");
    } catch (error) {
      log.warn("The companion of a video can't come to the desktop:", error);
      const { fault, message } = toFailure(error);
      if (fault === "user") speech.showSpeechBubble(message);
    }
  }
}
