// The everyday actions that a finished production holds, and the record of all that it must deliver.

const GAITS = ["walk", "run"];
const DAILY_ACTIONS = [...GAITS, "turnAround", "jump", "crouch", "kneel", "crawl", "sit", "lieSleep", "hug", "dance"];

export const PHOTO_VIEWS = ["front", "front-45", "side", "back-45", "back"];
/** The same five views, as a sprite pack names them. */
const STRIP_VIEWS = ["front", "front-right", "right", "back-right", "back"];

const formatActionKey = (actionId: string, view: string | null) =>
  view ? `action:${actionId}:${view}` : `action:${actionId}`;

/** A gait comes once for each view. */
function dailyStrips(views: readonly string[]) {
  return DAILY_ACTIONS.flatMap((actionId) =>
    (GAITS.includes(actionId) ? views : [null]).map((viewVariant) => ({
      key: formatActionKey(actionId, viewVariant),
      kind: "action-strip",
      actionId,
      viewVariant,
    })),
  );
}

export const listDailyActionKeys = () => dailyStrips(PHOTO_VIEWS).map(({ key }) => key);

/** Written with a new job for whoever reads its file; the application never does. */
export function createPhotoAssetRequirements(jobId: string, appearanceHash: string, at: string) {
  const wholes = ["parts-atlas", "rig", "face-materials"].map((kind) => ({
    key: kind,
    kind,
    actionId: null,
    viewVariant: null,
  }));
  const requirements = [...wholes, ...dailyStrips(STRIP_VIEWS)].map((asset) => ({
    ...asset,
    state: "queued",
    attemptCount: 0,
    qaFailureCount: 0,
    issueCodes: [],
    updatedAt: at,
  }));
  return {
    schemaVersion: 1,
    jobId,
    appearanceHash,
    mode: "daily",
    state: "generating_assets",
    publishable: false,
    requirements,
    createdAt: at,
    updatedAt: at,
  };
}
