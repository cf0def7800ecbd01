/*
 * Supplies the words for the ten playable breeds: names, passive, skill and what charges the
 * skill, along with one picture token each. It is plain data with no functions, looked up by
 * character id. The Record type ties the table to the list of characters, so adding a character
 * without an entry here fails to compile. Nothing in the table takes part in the rules.
 */
import type { DuelToken } from "./bark-duel-art";
import type { BarkDuelCharacterId } from "./rules/characters";

/** In simplified Chinese; the phrase tables translate them. */
interface BreedLabels {
  name: string;
  /**
   * Same as the full name for breeds whose name is short already. It differs for the border
   * collie, Maine Coon, calico and ragdoll, the same four that have a row in SHORT_NAMES.
   */
  shortName: string;
  passiveName: string;
  passiveDescription: string;
  skillName: string;
  /**
   * Figures in the descriptions are only words, so a change to the rules has to be repeated here.
   * The 12 damage in the maltese's text, for instance, matches EMPOWERED_DAMAGE in rules/actions.
   */
  skillDescription: string;
  /** What fills the skill meter, and the picture of its pips. */
  progressLabel: string;
  /**
   * A token of the art and not a phrase, so it has no row in the phrase tables. Breeds may share
   * one: the maltese and the Maine Coon both use the paw.
   */
  progressIcon: DuelToken;
}

/**
 * Readonly applies to the mapping from id to breed, not to the fields inside an entry, so treat
 * those as constants too.
 */
export const BREED_LABELS: Readonly<Record<BarkDuelCharacterId, BreedLabels>> = {
  corgi: {
    name: "柯基",
    shortName: "柯基",
    passiveName: "你跑我就叫",
    passiveDescription: "对手移动到正对列后，下一发普通攻击飞得更快。",
    skillName: "皇家翘臀攻击",
    skillDescription: "锁定一列横冲过去，用屁股冲击波造成12伤害并可能推位。",
    progressLabel: "普通攻击命中",
    progressIcon: "bone",
  },
  "border-collie": {
    name: "边境牧羊犬",
    shortName: "边牧",
    passiveName: "我早看见了",
    passiveDescription: "比其他角色更早看见对手左右移动的目标列。",
    skillName: "边牧是边牧，你是你",
    skillDescription: "3秒内看清对手目标列，并获得两次无收招跟位。",
    progressLabel: "抓落点命中",
    progressIcon: "sheep",
  },
  teddy: {
    name: "泰迪",
    shortName: "泰迪",
    passiveName: "不能老来这一套",
    passiveDescription: "动作与上一条不同时，这次动作收招缩短15%。",
    skillName: "看我转圈",
    skillDescription: "完整表演后连续发射三个卷毛环，每个4伤害。",
    progressLabel: "三连完整命中",
    progressIcon: "ring",
  },
  shiba: {
    name: "柴犬",
    shortName: "柴犬",
    passiveName: "你管不着",
    passiveDescription: "每8秒拒绝一次技能推位，伤害仍会正常承受。",
    skillName: "你别碰我",
    skillDescription: "摆出1.2秒反击姿态，受击时侧闪并返还10伤害尖叫弹。",
    progressLabel: "攻击出手后闪避",
    progressIcon: "puff",
  },
  maltese: {
    name: "马尔济斯",
    shortName: "马尔济斯",
    passiveName: "毛长腿快",
    passiveDescription: "跳不离地，但左右移动与恢复速度提高30%。",
    skillName: "让开，我要拖地",
    skillDescription: "高速滑到安全列，下一发普通攻击强化为12伤害。",
    progressLabel: "主动左右移动",
    progressIcon: "paw",
  },
  "maine-coon": {
    name: "缅因猫",
    shortName: "缅因",
    passiveName: "大只但温柔",
    passiveDescription: "生命112，但左右移动速度降低15%。",
    skillName: "一巴掌的事",
    skillDescription: "蓄力750ms拍击正对列，造成14伤害并压扁250ms。",
    progressLabel: "原地普通命中",
    progressIcon: "paw",
  },
  munchkin: {
    name: "曼基康",
    shortName: "曼基康",
    passiveName: "腿短跑得快",
    passiveDescription: "跳不离地；连续两个同方向移动时，第二步加速40%。",
    skillName: "哈基米曼波",
    skillDescription: "进入曼波节奏，两次移动几乎没有收招，随后下一击强化。",
    progressLabel: "完成连跑",
    progressIcon: "note",
  },
  "orange-cat": {
    name: "橘猫",
    shortName: "橘猫",
    passiveName: "我就是有点宽",
    passiveDescription: "只承受80%伤害，但相邻列发出的攻击也能碰到它。",
    skillName: "耄耋威压",
    skillDescription: "滚到锁定列释放威压，造成14伤害并可能推位。",
    progressLabel: "被相邻列命中",
    progressIcon: "fish",
  },
  calico: {
    name: "三花猫",
    shortName: "三花",
    passiveName: "站着就好看",
    passiveDescription: "静止1秒摆好姿势，下一枚正对投射物速度降低20%。",
    skillName: "看我漂亮吗",
    skillDescription: "600ms后闪光正对列，对手看呆700ms不能攻击但仍可移动。",
    progressLabel: "左中右各命中",
    progressIcon: "sparkle",
  },
  ragdoll: {
    name: "布偶猫",
    shortName: "布偶",
    passiveName: "越打越软",
    passiveDescription: "首击后软倒，750ms内后续伤害减半。",
    skillName: "我先躺会儿",
    skillDescription: "躺平1秒只承受30%伤害，并把减掉的伤害变成枕头反击。",
    progressLabel: "累计受到攻击",
    progressIcon: "pillow",
  },
};
