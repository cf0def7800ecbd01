import type { CharacterProject } from "../character/project/character-project";
import type { AnimationState } from "../rig/clips/clip";
import type { RigDocument } from "../rig/document/rig-document";
import { invoke, push, send, type } from "../shell/channel-table";
import { APP_WINDOW_ROLES } from "../shell/window-roles";
import type { RigCharacter, VideoCharacter } from "./actions/menu-character";
import type { TemplateActionOverride, TemplateActionOverrideEntry } from "./files/action-override";
import type { FaceMaterialBank, FaceMaterialBankPayload } from "./files/face-bank";
import type { SpeciesHint } from "./files/picture-notice";
import type { PortraitSource, THE_ECHOMATE } from "./files/portrait-source";
import type { LocalPetConversation, LocalPetMessageRequest } from "./notebook/notebook";
import type { PetBehaviorMode } from "./presence/behavior-mode";
import type { RenderSurfaceReport } from "./presence/render-surface";
import type { PetProfileSnapshot } from "./profiles/pet-profile";
import type { ConversationShortcut } from "./relationship/conversation-shortcut";
import type { TrophyEntry } from "./relationship/inventory";

const byPetId = (petId: string) => ({ petId });
const managesProfiles = { from: ["pets"], answers: type<PetProfileSnapshot>() } as const;
/** Null when the user cancels. */
const changesCompanion = { from: ["pets"], answers: type<PetProfileSnapshot | null>() } as const;

/** The windows that show a still picture of a companion. */
const PORTRAIT_WINDOWS = ["welcome", "pets", "controlPanel", "conversation", "friends"] as const;

export const profileChannels = {
  getPetProfiles: invoke("pet-profiles:get", {
    from: ["pet", "pets", "conversation", "controlPanel"],
    answers: type<PetProfileSnapshot>(),
  }),
  /** Without an id, that of the active companion. Null for one that has no character yet. */
  getPortraitSource: invoke("pet-profiles:portrait", {
    from: PORTRAIT_WINDOWS,
    shape: (petId?: string | typeof THE_ECHOMATE) => ({ petId }),
    answers: type<PortraitSource | null>(),
  }),
  createPetProfile: invoke("pet-profiles:create", { ...changesCompanion, shape: (name: string) => ({ name }) }),
  activatePetProfile: invoke("pet-profiles:activate", { ...changesCompanion, shape: byPetId }),
  renamePetProfile: invoke("pet-profiles:rename", {
    ...managesProfiles,
    shape: (petId: string, name: string) => ({ petId, name }),
  }),
  archivePetProfile: invoke("pet-profiles:archive", { ...managesProfiles, shape: byPetId }),
  restorePetProfile: invoke("pet-profiles:restore", { ...managesProfiles, shape: byPetId }),
  assignEchomatePet: invoke("pet-profiles:assign-echomate", { ...managesProfiles, shape: byPetId }),
  /** Returns the backup folder's path, or null when the user cancels. */
  exportPetProfile: invoke("pet-profiles:export", { from: ["pets"], shape: byPetId, answers: type<string | null>() }),
  importPetProfile: invoke("pet-profiles:import", changesCompanion),
  onPetProfilesChanged: push("pet-profiles:changed", {
    to: APP_WINDOW_ROLES,
    carries: type<[snapshot: PetProfileSnapshot]>(),
  }),
};

export const notebookChannels = {
  getLocalPetConversation: invoke("pet-profiles:conversation", {
    from: ["conversation"],
    shape: byPetId,
    answers: type<LocalPetConversation>(),
  }),
  sendLocalPetMessage: invoke("pet-profiles:send-message", {
    from: ["conversation"],
    takes: type<[request: LocalPetMessageRequest]>(),
    answers: type<LocalPetConversation>(),
  }),
};

const CHARACTER_WINDOWS = ["pet", "import", "rigEditor", "controlPanel"] as const;
const SHORTCUT_WINDOWS = [...CHARACTER_WINDOWS, "conversation", "friends"] as const;

/** What the pet window needs of a photo's production job, whose own table takes these rows in. */
export const photoActionPackChannels = {
  /** Returns the address of the pack's manifest, which changes whenever the pack does. */
  getPhotoActionPackUrl: invoke("get-photo-action-pack-url", {
    from: ["pet", "import", "rigEditor"],
    answers: type<string | null>(),
  }),
  onPhotoProductionUpdated: push("photo-production-updated", {
    to: ["pet", "import", "rigEditor"],
    carries: type<[job: unknown]>(),
  }),
};

export const characterFileChannels = {
  getRigDocument: invoke("get-rig-document", { from: CHARACTER_WINDOWS, answers: type<RigDocument | null>() }),
  saveRigDocument: invoke("save-rig-document", {
    from: ["pet", "rigEditor"],
    takes: type<[document: RigDocument]>(),
    answers: type<RigDocument>(),
  }),
  previewRigClip: invoke("preview-rig-clip", { from: ["rigEditor"], takes: type<[clipId: string]>() }),
  getCharacterProject: invoke("get-character-project", {
    from: CHARACTER_WINDOWS,
    answers: type<CharacterProject | null>(),
  }),
  /** Call before the companion gets another look. False when the user would rather save edits of the present rig. */
  mayReplaceLook: invoke("may-replace-look", { from: ["import"], answers: type<boolean>() }),
  /** Without a bank, the stored one stays. */
  saveTemplateFaceProject: invoke("save-template-face-project", {
    from: ["import"],
    shape: (faceDataUrl: string, project: CharacterProject, faceBank?: FaceMaterialBankPayload) => ({
      faceDataUrl,
      faceBank,
      project,
    }),
    answers: type<CharacterProject>(),
  }),
  getTemplateFaceImage: invoke("get-template-face-image", { from: ["pet", "import"], answers: type<string | null>() }),
  getTemplateFaceBank: invoke("get-template-face-bank", {
    from: ["pet", "import"],
    answers: type<FaceMaterialBank | null>(),
  }),
  getTemplateActionOverrides: invoke("get-template-action-overrides", {
    from: ["pet", "import"],
    takes: type<[templateId: string]>(),
    answers: type<TemplateActionOverrideEntry[]>(),
  }),
  saveTemplateActionOverride: invoke("save-template-action-override", {
    from: ["import"],
    takes: type<[action: TemplateActionOverride]>(),
    answers: type<TemplateActionOverrideEntry>(),
  }),
  deleteTemplateActionOverride: invoke("delete-template-action-override", {
    from: ["import"],
    takes: type<[templateId: string, actionId: string]>(),
    answers: type<true>(),
  }),
  /** Returns the companion's picture as a PNG data URL. */
  getCachedImage: invoke("get-cached-image", { from: ["pet", "import", "rigEditor"], answers: type<string | null>() }),
  /** Returns the path of the stored picture. */
  savePetImage: invoke("save-pet-image", {
    from: ["import"],
    takes: type<[pngDataUrl: string]>(),
    answers: type<string>(),
  }),
  petImageReady: send("pet-image-ready", {
    from: ["import"],
    shape: (imagePath: string, keepImportOpen: boolean = false, speciesHint: SpeciesHint = "auto") => ({
      imagePath,
      keepImportOpen,
      speciesHint,
    }),
  }),
  onRigUpdated: push("rig-updated", { to: CHARACTER_WINDOWS, carries: type<[document: RigDocument | null]>() }),
  onCharacterProjectUpdated: push("character-project-updated", {
    to: [...new Set([...CHARACTER_WINDOWS, ...PORTRAIT_WINDOWS])],
    carries: type<[project: CharacterProject]>(),
  }),
  /** Without a rig document, the pet window builds one for the picture. */
  onUpdatePetImage: push("update-pet-image", {
    to: ["pet"],
    carries: type<[picture: string, speciesHint: SpeciesHint, document: RigDocument | null]>(),
  }),
};

/** How the companion is on the desktop: its size, how lively it is, what it says. */
export const presenceChannels = {
  getPetScale: invoke("get-pet-scale", { from: ["pet", "controlPanel"], answers: type<number>() }),
  setPetScale: send("set-pet-scale", { from: ["controlPanel"], takes: type<[scale: number]>() }),
  petRenderSurfaceReady: send("pet-render-surface-ready", {
    from: ["pet"],
    takes: type<[report: RenderSurfaceReport]>(),
  }),
  onPetScaleChanged: push("pet-scale-changed", { to: ["pet", "controlPanel"], carries: type<[scale: number]>() }),
  getPetBehaviorMode: invoke("pet-behavior-mode:get", {
    from: ["pet", "controlPanel"],
    answers: type<PetBehaviorMode>(),
  }),
  onPetBehaviorModeChanged: push("pet-behavior-mode-changed", {
    to: ["pet"],
    carries: type<[mode: PetBehaviorMode]>(),
  }),
  showCompanionReplyBubble: send("show-companion-reply-bubble", {
    from: ["conversation"],
    takes: type<[text: string]>(),
  }),
  getCompanionSpeech: invoke("companion-speech:get", { from: ["pet"], answers: type<string | null>() }),
  onCompanionSpeech: push("companion-speech", { to: ["pet"], carries: type<[text: string]>() }),
  onCompanionSpeechClear: push("companion-speech-clear", { to: ["pet"] }),
  /** Another game or match has the pet window, or none when the companion is back. */
  onBoardChanged: push("board-changed", { to: ["pet", "friends"], carries: type<[isGameBoard: boolean]>() }),
};

/** The ways from a page to the menus and to other windows, which only the top floor knows. */
export const menuChannels = {
  openImportWindow: send("open-import-window", { from: ["pet", "pets", "rigEditor"] }),
  /** The companion has no character of its own yet, and the default one stands in. */
  reportMissingCharacter: send("report-missing-character", { from: ["pet"] }),
  openConversationWindow: send("open-companion-conversation", { from: SHORTCUT_WINDOWS }),
  openNotebook: send("open-notebook", { from: ["pets"], shape: byPetId }),
  openRigEditor: send("open-rig-editor", { from: ["pet"] }),
  openControlPanel: send("open-control-panel", { from: ["pet"] }),
  showContextMenu: send("show-context-menu", { from: ["pet"] }),
  showSpaceMenu: send("show-space-menu", { from: ["pet"] }),
};

export const actionChannels = {
  /** The character that every request to play is checked against. */
  getCurrentCharacter: invoke("get-current-character", {
    from: ["controlPanel"],
    answers: type<RigCharacter | VideoCharacter>(),
  }),
  /** Returns whether the action was played. */
  triggerControlPanelAnimation: invoke("trigger-control-panel-animation", {
    from: ["controlPanel"],
    takes: type<[state: AnimationState]>(),
    answers: type<boolean>(),
  }),
  onTriggerAnimation: push("trigger-animation", { to: ["pet"], carries: type<[state: AnimationState]>() }),
};

export const relationshipChannels = {
  /** Returns the active companion's trophies. */
  getGameTrophies: invoke("game-trophies:get", { from: ["pets"], answers: type<TrophyEntry[]>() }),
  onGameTrophiesChanged: push("game-trophies:changed", { to: ["pets"] }),
  getRelationshipShortcut: invoke("get-relationship-shortcut", {
    from: SHORTCUT_WINDOWS,
    answers: type<ConversationShortcut>(),
  }),
  onRelationshipShortcutChanged: push("relationship-shortcut-changed", {
    to: SHORTCUT_WINDOWS,
    carries: type<[shortcut: ConversationShortcut]>(),
  }),
};

export const signInChannels = {
  continueWithLocalCompanion: invoke("companion:continue-local", { from: ["welcome"], answers: type<true>() }),
};
