/*
 * Builds the control panel's menu, in one locale, from either a rigged character's catalog or a
 * list of videos. Both sources end as the same groups of actions, so callers needn't tell them
 * apart. The constructor also indexes the actions by state, and labels, quick actions and search
 * all read that index. Suggestions run through the search itself, so they depend on the keywords
 * that were attached while the menu was built.
 */
import { actionOf } from "../../../actions/actions";
import { type ActionCatalogEntry, actionCatalogFor } from "../../../character/actions/action-catalog";
import { actionGroupLabel, speciesActionLabel } from "../../../character/actions/action-labels";
import { type ActionActor, actionActorFor } from "../../../character/actions/action-pictures";
import type { RigCharacter } from "../../../companions/actions/menu-character";
import type { AnimationState } from "../../../rig/clips/clip";
import { withOneDecimal } from "../../../shell/decimals";
import type { DesktopLocale } from "../../../shell/locale";
import { formatMessage, messagesIn, type TextTable } from "../../../shell/texts";
import { actionNameIn } from "../../../video-actions/records/action-name";
import type { UltraVideoAction } from "../../../video-actions/records/video-action";
import { ACTION_BROWSER_MESSAGES } from "./browser-texts";
import { GROUP_SHORT_LABELS, GROUP_TITLES } from "./group-texts";

/**
 * The prefix keeps a video's id from being mistaken for an animation state of the same name.
 */
type VideoState = `ultra:${string}`;

/** A state of the catalog, or a video's id after "ultra:". */
export type PanelState = AnimationState | VideoState;

export const isVideoState = (state: PanelState): state is VideoState => state.startsWith("ultra:");

/**
 * In order of preference; a state that the character lacks is passed over.
 */
const DEFAULT_QUICK_ACTION_STATES = ["greet", "cheer", "smile", "exprHeartEyes", "talk"];
const QUICK_ACTION_COUNT = 5;
const SUGGESTION_COUNT = 6;

/** What the menu is built from. */
export type ActionSource = RigCharacter | { mode: "ultra-video"; videos: readonly UltraVideoAction[] };

export interface PanelAction {
  state: PanelState;
  label: string;
  /** Empty where the label says it all. */
  description: string;
  keywords: string;
  icon: string;
}

export interface PanelActionGroup {
  id: string;
  title: string;
  shortLabel: string;
  icon: string;
  actions: PanelAction[];
}

/**
 * A locale's searches are one text parted by "|". Their order matters: the same position in each
 * locale must hold the same search, since keywords are matched by index.
 */
const searchesIn = (locale: DesktopLocale) => ACTION_BROWSER_MESSAGES.searches[locale].split("|");

/** The catalog's keywords are Chinese. A suggested search finds in every locale what its Chinese twin finds. */
function keywordsOf({ label, description, keywords = "" }: ActionCatalogEntry, locale: DesktopLocale): string {
  const twins = searchesIn("zh-CN");
  // The test runs on the catalog's own Chinese wording, not on the translated label. If the third
  // Chinese search occurs in it, the third search of this locale becomes a keyword.
  const suggested = searchesIn(locale).filter((_, index) =>
    `${label} ${description} ${keywords}`.includes(twins[index]!),
  );
  return [keywords, ...suggested].join(" ");
}

type GroupKind = keyof typeof GROUP_SHORT_LABELS;

const GROUP_ICONS: Readonly<Record<GroupKind, string>> = {
  social: "👋",
  basics: "👋",
  partner: "🤝",
  movement: "🏃",
  extension: "🏃",
  fun: "🎉",
  daily: "🎉",
  combat: "🥊",
  expression: "😊",
  condition: "🩹",
  life: "🏠",
  custom: "✨",
};
const VIDEO_ICON = "🎬";

function headingOf(id: string, { species }: RigCharacter, locale: DesktopLocale) {
  // Takes what follows the last hyphen, so "animal-movement" gives "movement" and an id without a
  // hyphen is its own kind. That part must be a key of the short labels, as the cast doesn't check
  // it.
  const kind = id.split("-").at(-1) as GroupKind;
  const titles: Partial<TextTable> = GROUP_TITLES;
  const heading = {
    icon: GROUP_ICONS[kind],
    title: titles[kind]?.[locale] ?? id,
    shortLabel: GROUP_SHORT_LABELS[kind][locale],
  };
  if (!/^(animal|bird)-/.test(id)) return heading;
  // Species groups have their own titles. What stands before the first space is cut off, since the
  // heading carries its icon separately; a label without a space stays whole.
  const title = actionGroupLabel(locale, species, id).replace(/^\S+\s+/, "");
  if (locale !== "zh-CN") return { ...heading, title };
  // The dock has room for four characters.
  return { ...heading, title, shortLabel: title.length <= 4 ? title : title.slice(0, 2) };
}

function rigMenu(character: RigCharacter, locale: DesktopLocale): PanelActionGroup[] {
  return actionCatalogFor(character).map((group) => {
    const heading = headingOf(group.id, character, locale);
    const actions = group.actions.map((entry) => {
      // An action unknown to the lookup gives an empty object, so its tile falls back to the
      // group's icon.
      const { icon, emoji } = actionOf(entry.state) ?? {};
      return {
        state: entry.state,
        label: speciesActionLabel(locale, character.species, entry.state, entry.label),
        description: locale === "zh-CN" ? entry.description : "",
        keywords: keywordsOf(entry, locale),
        icon: icon ?? emoji ?? heading.icon,
      };
    });
    return { id: group.id, ...heading, actions };
  });
}

/**
 * Videos form a single group, and they all share one icon and the same keywords.
 */
function videoMenu(videos: readonly UltraVideoAction[], locale: DesktopLocale): PanelActionGroup[] {
  const words = messagesIn(ACTION_BROWSER_MESSAGES, locale);
  const icon = VIDEO_ICON;
  const actions = videos.map(({ actionId, displayName, durationSeconds, loop }) => ({
    state: `ultra:${actionId}` as const,
    label: actionNameIn(locale, { displayName }),
    description: formatMessage(words.duration, {
      seconds: withOneDecimal(durationSeconds, locale),
      loop: loop ? words.loop : "",
    }),
    keywords: words.videoKeywords,
    icon,
  }));
  return [{ id: "video", title: words.videoActions, shortLabel: words.videoShort, icon, actions }];
}

/** Everything that a character can play, in one locale. Without a source it is empty. */
export class PanelMenu {
  readonly groups: readonly PanelActionGroup[];
  readonly isVideo: boolean;
  /** Who shows the actions in their pictures. */
  readonly actor: ActionActor | null;
  readonly #locale: DesktopLocale;
  /**
   * Keyed by state, so a state listed in two groups counts once here, with the later entry at the
   * earlier one's place. The groups themselves keep both.
   */
  readonly #byState: ReadonlyMap<string, PanelAction>;

  constructor(source: ActionSource | null, locale: DesktopLocale) {
    this.isVideo = source?.mode === "ultra-video";
    this.actor = source && "species" in source ? actionActorFor(source.species, source.templateId) : null;
    this.#locale = locale;
    if (!source) this.groups = [];
    else this.groups = source.mode === "ultra-video" ? videoMenu(source.videos, locale) : rigMenu(source, locale);
    this.#byState = new Map(this.groups.flatMap(({ actions }) => actions.map((action) => [action.state, action])));
  }

  labelOf(state: string | null): string | undefined {
    return state === null ? undefined : this.#byState.get(state)?.label;
  }

  /** The recent ones first, then the favorites that this character has, then the menu from its start. */
  quickActions(recentStates: readonly string[]): PanelAction[] {
    // A set keeps the first place of each state, so a recent action that is also a default isn't
    // repeated. States missing from this menu, such as those of another character, are dropped
    // before the cut to five.
    const states = new Set([...recentStates, ...DEFAULT_QUICK_ACTION_STATES, ...this.#byState.keys()]);
    return [...states].flatMap((state) => this.#byState.get(state) ?? []).slice(0, QUICK_ACTION_COUNT);
  }

  /** The actions that have every word of the text, whatever its case and accents. */
  search(text: string): PanelAction[] {
    // Decomposing parts the accents from their letters so that they can be removed: "Étirer"
    // becomes "etirer". Composing again rejoins marks outside the removed range, such as the
    // Japanese voicing marks. The query and the actions must go through the same folding to match.
    const fold = (words: string) =>
      words
        .toLocaleLowerCase(this.#locale)
        .normalize("NFD")
        .replace(/[\u0300-\u036f]/g, "")
        .normalize("NFC")
        .replaceAll("’", "'")
        .replaceAll("œ", "oe");
    // " EYES  heart " gives the terms "eyes" and "heart". Blank text gives one empty term, which
    // every action contains, so the whole menu is returned.
    const terms = fold(text).trim().split(/\s+/);
    return [...this.#byState.values()].filter(({ label, description, keywords }) => {
      const words = fold(`${label} ${description} ${keywords}`);
      return terms.every((term) => words.includes(term));
    });
  }

  /** Searches to offer. Each finds something. */
  get suggestions(): string[] {
    const texts = this.isVideo ? [...this.#byState.values()].map(({ label }) => label) : searchesIn(this.#locale);
    // Filtering comes before the cut, so a search without results doesn't take up one of the six
    // places.
    return [...new Set(texts)].filter((text) => this.search(text).length > 0).slice(0, SUGGESTION_COUNT);
  }
}
