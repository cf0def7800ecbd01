// The arena's words in simplified Chinese; the phrase tables translate them.
import type { HitOutcome } from "../../rig/combat/hit-resolution";
import type { BodyPartId } from "./rules/fighter";

/**
 * A `Record` over the outcome type, so an outcome added to the resolver doesn't compile until it
 * has a label.
 */
export const OUTCOME_LABELS: Readonly<Record<HitOutcome, string>> = {
  miss: "未命中",
  hit: "真实命中",
  blocked: "格挡",
  parried: "完美招架",
  evaded: "闪避成功",
};

/**
 * Looked up by the id of the hurtbox that was struck, so these keys must match the hurtbox ids.
 */
export const BODY_PART_LABELS: Readonly<Record<BodyPartId, string>> = {
  head: "头部",
  chest: "胸腔",
  core: "躯干",
  "leg-left": "左腿",
  "leg-right": "右腿",
};

export const LABELS = {
  companionFighter: "桌宠战士",
  trainingPartner: "训练搭档",
  partnerFighter: "搭档战士",
  hp: "生命",
  poise: "韧性",
  stamina: "体力",
  ready: "准备就绪",
  readyHint: "选好装备后，按任意战斗操作开始",
  approach: "靠近对手后发动攻击，碰撞按身体部位实时结算",
  guardBreak: "破盾",
  picturesMissing: "部分逐帧素材未加载，已自动使用透明角色备用图",
  seats: "装配席位",
  weapons: "武器",
  shields: "盾牌",
  lowStamina: "体力危险 · 连续持盾会触发破盾硬直",
  lowHealth: "生命危急 · 及时格挡或招架，争取反击窗口",
  defenseKeys: "Space 长按格挡 · K 在来招瞬间招架",
  controls: "你的战斗操作",
  remainder: "余量",
  inputBuffer: "你的输入缓冲",
  direction: "方向",
  standingBy: "待机",
};

/**
 * Keyed by the kinds of gear source that name no item and no seat; `gearSourceText` builds
 * `synced` and `chosen` from `combatTexts` instead.
 */
export const GEAR_SOURCE_LABELS = {
  asking: "正在同步桌宠档案装备…",
  none: "演练默认装备 · 桌宠档案尚未装备武器或盾牌",
  overtaken: "桌宠档案装备已读取 · 已保留本回合手动装配",
  failed: "读取桌宠档案失败 · 已使用演练默认装备",
};
