import { EventEmitter } from "node:events";
import { createUltraVideoCharacterProject } from "../../character/project/project-creators";
import type { Companions } from "../../companions/main/companions";
import { videoPackChannels, videoPlaybackChannels } from "../channels";
import type { UltraVideoAction } from "../records/video-action";

/** Time for the answer to reach the import window before it closes. */
const CLOSE_DELAY_MS = 250;

/** Puts video actions on the desktop. It tells of "entering" first, for whatever must end with the old character. */
export class VideoMode extends EventEmitter<{ entering: [] }> {
  readonly #companions: Companions;

  constructor(companions: Companions) {
    super();
    this.#companions = companions;
  }

  /** The action becomes the default one when it is the first, or the companion is no video character yet. */
  async switchToVideoMode(actionId: string, isFirst: boolean): Promise<void> {
    const { files, shell } = this.#companions;
    const previous = await files.readCharacterProject();
    const defaultActionId = (!isFirst && previous?.ultraVideo?.defaultActionId) || actionId;
    this.emit("entering");
    shell.windows.get("controlPanel")?.close();
    await files.writeCharacterProject(createUltraVideoCharacterProject({ now: new Date(), previous, defaultActionId }));
  }

  /** After a character's first action the import window has done its work, and closes. */
  playVideoActionOnPet(action: UltraVideoAction, isFirst: boolean): void {
    const { shell, signIn } = this.#companions;
    shell.windows.push(videoPackChannels.onUltraVideoActionPackUpdated);
    // Where it is in sight already, showing it again would put it over the screen on which actions are made.
    if (!shell.petWindow.isInSight) signIn.showPetWindow();
    shell.windows.push(videoPlaybackChannels.onPlayUltraVideoAction, action);
    const screen = shell.windows.get("import");
    if (!isFirst) return;
    setTimeout(() => shell.windows.get("import") === screen && shell.unsavedWork.closeAnyway("import"), CLOSE_DELAY_MS);
  }
}
