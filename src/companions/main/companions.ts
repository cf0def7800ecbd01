/*
 * Builds the stores and controllers behind the companions and connects them with the shell, the
 * pages and each other. The constructor creates the objects and the callbacks between them;
 * `start` then loads the settings, opens the profiles and reads the character, and registers the
 * channel handlers and event listeners last. After that, calls from the pages run against these
 * members, and changes travel back through `windows.push`. The notebook, the action overrides and
 * the character files share one `profiles` store, so they agree on which companions there are.
 */
import { app, protocol, safeStorage } from "electron";
import type { Shell } from "../../shell/main/shell";
import { ActionPlayer } from "../actions/main/action-player";
import * as tables from "../channels";
import { ASSET_SCHEME } from "../files/asset-url";
import { ActionOverrideStore } from "../files/main/action-override-store";
import { serveAsset } from "../files/main/asset-protocol";
import { characterFileHandlers } from "../files/main/character-file-handlers";
import { CharacterFiles } from "../files/main/character-files";
import { importLegacyCharacterFiles } from "../files/main/legacy-import";
import { Losses } from "../files/main/losses";
import { notebookHandlers } from "../notebook/main/notebook-handlers";
import { NotebookStore } from "../notebook/main/notebook-store";
import { PetPlace } from "../presence/main/pet-place";
import { PetSize } from "../presence/main/pet-size";
import { presenceHandlers } from "../presence/main/presence-handlers";
import { SpeechBubble } from "../presence/main/speech-bubble";
import { figureInWindow } from "../presence/placement";
import { PageOwners } from "../profiles/main/page-owners";
import { PetProfileStore } from "../profiles/main/pet-profile-store";
import { PetSwitch } from "../profiles/main/pet-switch";
import { profileHandlers } from "../profiles/main/profile-handlers";
import { relationshipHandlers } from "../relationship/main/relationship-handlers";
import { RelationshipStore } from "../relationship/main/relationship-store";
import { type HubAccount, SignIn } from "../sign-in/main/sign-in";
import { CompanionSettings } from "./companion-settings";

/**
 * A function, so the path is asked for when it is called and not while this module is being
 * imported.
 */
const getUserDataRoot = () => app.getPath("userData");

/** The user's companions in the main process: their stores, and which one is on the desktop. Building it touches no file. */
export class Companions {
  readonly shell: Shell;
  /**
   * Field initializers run from top to bottom, before the constructor body. `profiles` has to stay
   * above the three stores that take it, or they would be handed undefined.
   */
  readonly profiles = new PetProfileStore(getUserDataRoot);
  readonly notebook = new NotebookStore(this.profiles);
  readonly actionOverrides = new ActionOverrideStore(this.profiles);
  readonly files = new CharacterFiles(this.profiles);
  readonly settings: CompanionSettings;
  readonly relationships: RelationshipStore;
  readonly petSwitch: PetSwitch;
  readonly pages: PageOwners;
  readonly signIn: SignIn;
  readonly size: PetSize;
  readonly place: PetPlace;
  readonly speech: SpeechBubble;
  readonly losses: Losses;
  readonly actions: ActionPlayer;

  constructor(shell: Shell, hubAccount: HubAccount) {
    const { windows } = shell;
    this.shell = shell;
    this.settings = new CompanionSettings({
      getUserDataRoot,
      appVersion: app.getVersion(),
      onBehaviorModeChanged: (mode) => windows.push(tables.presenceChannels.onPetBehaviorModeChanged, mode),
    });
    // `onLost` refers to `this.losses`, which is assigned further down. That works because the
    // arrow function reads the field when it is called; a loss reported while the constructor
    // still runs would find undefined.
    this.relationships = new RelationshipStore({
      getStorageDirectory: getUserDataRoot,
      secureStorage: safeStorage,
      onChange: ({ shortcut }) => windows.push(tables.relationshipChannels.onRelationshipShortcutChanged, shortcut),
      // At once: with the next trophy the shelf would look as if there had been no others.
      onLost: () => this.losses.tell("trophies"),
    });
    this.petSwitch = new PetSwitch(shell, this.profiles, this.files);
    this.pages = new PageOwners(windows, this.profiles);
    // Assigned before the line below, whose callback uses it. The callback reads the field when it
    // is called, so `PetSize` holds no reference of its own to the sign-in.
    this.signIn = new SignIn(shell, this.settings, hubAccount);
    this.size = new PetSize(shell, this.settings, () => this.signIn.showPetWindow());
    this.place = new PetPlace(shell.petWindow, this.settings);
    this.speech = new SpeechBubble(windows, shell.petWindow, getUserDataRoot);
    // Takes `speech` by value and not through a callback, so the bubble must have been created by
    // now.
    this.losses = new Losses(shell.locale, this.speech);
    this.actions = new ActionPlayer(this.files, (state) =>
      windows.push(tables.actionChannels.onTriggerAnimation, state),
    );
  }

  /** Opens the stores and answers the pages. Call when the platform is ready, before the first window is created. */
  async start(): Promise<void> {
    // Has to be finished before `petScale` is read below: until then the getter answers the
    // default of 1, and a user's stored scale would not reach the pet window.
    await this.settings.load();
    await this.speech.load();
    this.shell.petWindow.scale = this.settings.petScale;
    this.place.start();
    await this.profiles.initialize(this.shell.locale.currentLocale);
    // Runs alongside the steps below; `start` neither waits for it nor uses its result.
    void this.profiles.sweepLeftovers();
    // Needs the initialized profiles as its target, and comes before the character is read, so
    // that files taken over from the old layout are already found by this start.
    await importLegacyCharacterFiles(getUserDataRoot(), this.profiles);
    await this.files.loadCharacterMode();
    this.shell.petWindow.figure = figureInWindow(await this.files.readCharacterProject());
    // The storage root is looked up for each request and not once here. After a switch to another
    // companion, the same scheme serves that companion's files without being registered again.
    protocol.handle(ASSET_SCHEME, (request) => serveAsset(request, this.profiles.activeStorageRoot()));
    // Comes after the loading steps, so no page call is answered from stores that are still being
    // opened.
    this.#answerChannels();
    this.#followChanges();
  }

  /** Call when the application quits. */
  stop(): void {
    this.speech.cancelTimer();
    this.size.dropPendingRestore();
    this.place.save();
  }

  #answerChannels(): void {
    const { channels } = this.shell;
    channels.answer(tables.profileChannels, profileHandlers(this));
    channels.answer(tables.notebookChannels, notebookHandlers(this));
    channels.answer(tables.characterFileChannels, characterFileHandlers(this));
    channels.answer(tables.presenceChannels, presenceHandlers(this));
    channels.answer(tables.relationshipChannels, relationshipHandlers(this));
    channels.answer(tables.actionChannels, {
      getCurrentCharacter: () => this.actions.currentCharacter(),
      triggerControlPanelAnimation: (state) => this.actions.playCatalogAction(state),
    });
    // The page gets `true` whatever `enterLocalMode` resolves to; if that rejects, the rejection
    // goes through to the channel.
    channels.answer(tables.signInChannels, {
      continueWithLocalCompanion: () => this.signIn.enterLocalMode().then(() => true as const),
    });
  }

  /**
   * Call once. Each call would add another set of listeners, and pages would then receive every
   * update twice.
   */
  #followChanges(): void {
    const { petWindow, windows, unsavedWork } = this.shell;
    // Shared by both events after which a pending restore no longer has the page it was meant for.
    const forgetPage = () => this.size.dropPendingRestore();
    petWindow.on("recovering", forgetPage).on("closed", forgetPage);
    petWindow.on("recovered", () => this.signIn.showPetWindow());
    petWindow.on("sightChanged", () => this.speech.sayKeptMessages());
    this.files.on("projectChanged", (project) => {
      windows.push(tables.characterFileChannels.onCharacterProjectUpdated, project);
      // The companion has another look, and the picture that the editor shows is gone.
      unsavedWork.closeAnyway("rigEditor");
    });
    // Unlike a changed project, a changed rig is just sent to the pages; unsaved work in the rig
    // editor is left alone.
    this.files.on("rigChanged", (document) => windows.push(tables.characterFileChannels.onRigUpdated, document));
  }
}
