import { toFailure } from "../../../shell/failure";
import { PACK_DAMAGES } from "../../records/video-pack";
import { isCutoutAcceptable } from "../../review/cutout-review";
import { actionTexts } from "../action-texts";
import { characterTexts } from "../character-texts";
import { problemTexts } from "../problem-texts";
import { studioTexts } from "../studio-texts";
import { describeUltraVideoError } from "../wording";
import { ActionMaker } from "./action-maker";
import { CharacterMaker } from "./character-maker";
import { reopenCharacter } from "./saved-character";
import { StoredVideos } from "./stored-videos";
import {
  activeTaskOf,
  canReturn,
  type StudioCharacter,
  type StudioForm,
  type StudioPage,
  UNLOADED,
} from "./studio-state";
import { log, type StudioServices, StudioStore } from "./studio-store";
import { TaskList } from "./task-list";

/** A wrong setting leaves no cloud. */
function withoutCloud(error: unknown) {
  log.warn("The cloud's settings can't be used", error);
  return { configured: false, region: null, fault: describeUltraVideoError(error, actionTexts.noKey) };
}

/** The model of the screen on which a video character and its actions are made. */
export class VideoStudio {
  readonly store = new StudioStore();
  readonly characters: CharacterMaker;
  readonly actions: ActionMaker;
  readonly tasks: TaskList;
  readonly stored: StoredVideos;
  #visit = AbortSignal.abort();

  constructor(private readonly services: StudioServices) {
    this.tasks = new TaskList(this.store, services);
    this.stored = new StoredVideos(this.store, services);
    this.characters = new CharacterMaker(this.store, services);
    this.actions = new ActionMaker(this.store, services, this.tasks);
  }

  /** Loads a page, or leads to the one that must come first. All its work ends with `visit`; the cloud's tasks go on. */
  async open(page: StudioPage, visit: AbortSignal): Promise<void> {
    this.#visit = visit;
    this.store.set(UNLOADED);
    visit.addEventListener("abort", () => this.store.stop());
    try {
      const mother = await this.services.main.getUltraVideoCharacterMother();
      visit.throwIfAborted();
      if (page === "auto")
        return this.services.goTo(
          mother && (await this.characters.openOrders()).length === 0 ? "actions" : "character",
        );
      const character = mother && (await reopenCharacter(this.services, mother, visit));
      visit.throwIfAborted();
      const stopListening = this.services.main.onUltraVideoFullBodyArrived(
        (requestId) => void this.#showLatePicture(requestId, visit),
      );
      visit.addEventListener("abort", stopListening);
      await (page === "character"
        ? this.#openCharacterPage(character, visit)
        : this.#openActionsPage(character, visit));
    } catch (error) {
      if (visit.aborted) return;
      if (page === "auto") return this.services.goTo("character");
      if (PACK_DAMAGES.some((code) => code === toFailure(error).code)) return this.store.set({ phase: "repair" });
      // A character that can't be read can still be replaced.
      if (page === "character") await this.#openCharacterPage(null, visit);
      this.store.fail(error, problemTexts.loadStateFailed);
    }
  }

  edit(change: Partial<StudioForm>): void {
    this.store.set({ ...change, error: null });
  }

  /** Gives up the damaged videos, and goes on to the actions page with the rest. */
  repair(): Promise<void> {
    return this.store.run("saving", problemTexts.repairFailed, async () => {
      await this.services.main.repairUltraVideoActionPack();
      await this.#openActionsPage(this.store.state.character, this.#visit);
      return { notice: studioTexts.repaired };
    });
  }

  async cancel(): Promise<void> {
    const task = activeTaskOf(this.store.state);
    if (this.store.state.work) this.store.stop();
    else if (task) await this.tasks.stop(task);
  }

  /** A picture that is paid for comes before the saved character. */
  async #openCharacterPage(character: StudioCharacter | null, visit: AbortSignal): Promise<void> {
    const capability = await this.services.main.getStandardPoseCapability().catch(withoutCloud);
    const [order] = await this.characters.openOrders();
    if (visit.aborted) return;
    const { region: pictureRegion, fault: settingFault = null } = capability;
    this.store.set({ phase: "create-character", character, pictureRegion, settingFault });
    if (order) await this.characters.takeUp(order);
  }

  /** A picture for which nobody waited any more. One that is paid for, and still to be judged, keeps its place. */
  async #showLatePicture(requestId: string, visit: AbortSignal): Promise<void> {
    const order = (await this.characters.openOrders()).find((open) => open.requestId === requestId);
    await this.store.whenFree(visit);
    const { phase, character } = this.store.state;
    // A page that is still loading looks for it by itself, and no other is reached while it is open.
    if (!order || visit.aborted || phase !== "create-character" || character?.orderId) return;
    await this.characters.takeUp(order);
    if (this.store.state.character?.orderId) this.store.set({ notice: characterTexts.characterGeneratedTitle });
  }

  async #openActionsPage(character: StudioCharacter | null, visit: AbortSignal): Promise<void> {
    const { main, goTo } = this.services;
    if (!character || !isCutoutAcceptable(character.review, character.subjectKind)) return goTo("character");
    this.store.set({ character });
    const [isFirst, capability] = await Promise.all([
      main.isFirstUltraVideoAction(),
      main.getUltraVideoCapability().catch(withoutCloud),
    ]);
    visit.throwIfAborted();
    const canGenerate = capability.configured;
    this.store.set({ canGenerate, settingFault: "fault" in capability ? capability.fault : null });
    await this.stored.follow(visit);
    await this.tasks.follow(visit);
    visit.throwIfAborted();
    this.store.set({ phase: isFirst ? "create-default-action" : "add-action" });
    if (canReturn(this.store.state)) this.store.set({ source: "stored" });
    else if (!canGenerate) this.store.set({ source: "upload" });
  }
}
