// The actions that the catalog offers beside a species' own groups. Their texts are simplified Chinese.
import type { AnimationState } from "../../rig/clips/clip";
import { ACTION_TEXTS, type NamedActionState } from "./action-texts";

/**
 * One action as a menu or search shows it. The lists below are built once, when the module loads,
 * and every importer shares them; readonly protects the arrays, but not the fields of the entries
 * inside.
 */
export interface ActionCatalogEntry {
  /**
   * Taken from the action texts by the helper below, not typed in each list, so a renamed action
   * changes in one place.
   */
  label: string;
  /**
   * Identifies the action; the label is only for display.
   */
  state: AnimationState;
  /**
   * Written by hand for each entry, unlike the label.
   */
  description: string;
  /** Search words, separated by blanks. */
  keywords?: string;
}

/**
 * Builds one entry from a state that has a row in the action texts. The keywords property is added
 * only if there are any: the "hug" entry has it, while "run", called with two arguments, has no
 * such property at all instead of one set to undefined.
 */
function action(state: NamedActionState, description: string, keywords?: string): ActionCatalogEntry {
  return { label: ACTION_TEXTS[state]["zh-CN"], state, description, ...(keywords && { keywords }) };
}

/** What is said about the commonest actions of the species' own groups. */
export const ACTION_DESCRIPTIONS: Partial<Record<AnimationState, { description: string; keywords: string }>> = {
  greet: { description: "向你挥手打招呼", keywords: "欢迎 我来了 你好" },
  talk: { description: "自然说话互动", keywords: "聊天 对话 陪伴" },
  smile: { description: "露出自然笑容", keywords: "开心 赞 辛苦了" },
  bow: { description: "礼貌地鞠躬致意", keywords: "感谢 礼貌" },
  salute: { description: "精神地敬礼", keywords: "收到 致敬" },
  point: { description: "抬手指向前方", keywords: "指路 方向" },
  think: { description: "进入思考姿态", keywords: "思考 疑问" },
  jump: { description: "轻快地跳一下", keywords: "跳跃 开心" },
  stretch: { description: "舒展身体", keywords: "伸懒腰 放松" },
  cheer: { description: "开心地挥手欢呼", keywords: "加油 庆祝 赞" },
  dance: { description: "来一小段舞步", keywords: "跳舞 摇摆" },
  sleep: { description: "安静地睡一会", keywords: "休息 困了" },
};

/**
 * Gestures towards a partner. The keywords name moods and occasions as well as the gesture, so one
 * word may belong to several entries: "安慰" stands under both "hug" and "headPat".
 */
export const PARTNER_ACTIONS: readonly ActionCatalogEntry[] = [
  action("blowKiss", "送你一个飞吻", "喜欢 爱心 亲密"),
  action("hug", "给搭档一个拥抱", "抱抱 安慰 亲密"),
  action("headPat", "轻轻摸摸搭档的头", "安慰 鼓励"),
];

/**
 * Facial expressions, each with search words. Words are shared with other lists too: "爱心" belongs
 * to "exprHeartEyes" here and to "blowKiss" above.
 */
export const EXPRESSION_ACTIONS: readonly ActionCatalogEntry[] = [
  action("exprBlush", "害羞地脸红", "害羞 开心"),
  action("exprHeartEyes", "表达喜欢", "爱心 红包 喜欢"),
  action("exprStarEyes", "眼里闪着光", "赞 崇拜"),
  action("exprSparkle", "闪亮登场", "得意 高光"),
  action("exprWink", "俏皮地眨眼", "互动 可爱"),
  action("exprBigEyes", "睁大眼睛", "好奇"),
  action("exprSurprised", "露出惊讶表情", "震惊 意外"),
  action("exprStare", "认真地盯着看", "注视"),
  action("exprConfused", "露出疑惑表情", "不懂 问号"),
  action("exprAngry", "表现生气情绪", "生气"),
  action("exprCrying", "难过地流泪", "伤心 难过"),
  action("exprSweat", "冒出紧张汗滴", "尴尬"),
  action("exprNervous", "表现紧张情绪", "担心"),
  action("exprDizzy", "进入晕眩状态", "头晕"),
  action("exprFocused", "进入专注状态", "工作 学习"),
  action("exprHungry", "表现期待美食", "饿了 吃饭"),
  action("exprRelaxed", "进入轻松状态", "休息"),
  action("exprTravel", "期待即将出发", "旅行 出门"),
  action("exprExercise", "进入运动节奏", "锻炼 健身"),
  action("exprShopping", "享受购物时刻", "商场 买东西"),
  action("exprCleaning", "认真开始清洁", "打扫"),
  action("exprMusic", "跟随音乐律动", "听歌"),
];

/**
 * States of injury and weakness. None has search words, so code that searches these entries must
 * cope with a missing keywords property.
 */
export const CONDITION_ACTIONS: readonly ActionCatalogEntry[] = [
  action("lightInjury", "表现轻微受伤"),
  action("injured", "表现受伤状态"),
  action("bleeding", "表现流血状态"),
  action("severeInjury", "表现严重受伤"),
  action("poisoned", "表现中毒状态"),
  action("dying", "表现极度虚弱"),
  action("dead", "进入倒地状态"),
];

/**
 * Actions beyond the common ones, from running and resting through fighting to riding. They carry
 * no keywords either, and the array keeps them in the order written.
 */
export const PHOTO_EXTENSION_ACTIONS: readonly ActionCatalogEntry[] = [
  action("run", "向前快速奔跑"),
  action("lieSleep", "躺下进入睡眠"),
  action("crouch", "降低身体重心"),
  action("binoculars", "举起望远镜观察"),
  action("attack", "执行基础攻击"),
  action("heavyAttack", "执行蓄力重击"),
  action("comboAttack", "执行连续攻击"),
  action("defense", "进入防御姿态"),
  action("dodge", "快速闪避攻击"),
  action("parry", "格挡迎面攻击"),
  action("getUp", "从地面重新站起"),
  action("stunned", "表现短暂眩晕"),
  action("turnAround", "自然转身"),
  action("spinKick", "执行旋转踢击"),
  action("knockAway", "表现被击飞"),
  action("mountHorse", "完成上马动作"),
  action("horseRide", "进入骑乘状态"),
  action("dismountHorse", "完成下马动作"),
];

/**
 * Both are described as using the character's current skeleton.
 */
export const SKELETAL_ACTIONS: readonly ActionCatalogEntry[] = [
  action("skeletalWalk", "使用当前骨骼自然行走"),
  action("skeletalWave", "使用当前骨骼自然挥手"),
];
