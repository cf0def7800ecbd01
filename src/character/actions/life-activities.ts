/*
 * Builds the menu entries for the sustained life scenes by joining three sources on the state: the
 * list of states sets the order, the shared action texts give the label, and the table here adds
 * icon and description. The result is made once, when the module loads, and is shared by all who
 * import it.
 */
import { SUSTAINED_ACTIVITY_STATES, type SustainedActivityState } from "../../rig/clips/activity-states";
import { ACTION_TEXTS } from "./action-texts";

/**
 * Typed as a Record over all sustained states, so a state added to that type fails to compile
 * until it has an icon and a description here. The order of these rows does not affect the menu.
 */
const ACTIVITIES: Record<SustainedActivityState, { icon: string; description: string }> = {
  useRestroom: { icon: "🚪", description: "进入洗手间，关门后持续停留" },
  takeShower: { icon: "🚿", description: "进入淋浴间，玻璃门逐渐布满水蒸气" },
  flyAirplane: { icon: "✈️", description: "登机后持续飞行，直到下一项操作" },
  rideTrain: { icon: "🚆", description: "上车后持续乘坐火车" },
  driveCar: { icon: "🚗", description: "上车后持续驾驶" },
  phoneCall: { icon: "📞", description: "接通电话后持续通话" },
  sleepInBed: { icon: "🛏️", description: "钻进被窝后持续睡眠" },
  shopAtMall: { icon: "🛍️", description: "进入商场后持续购物" },
  workout: { icon: "🏋️", description: "开始器械训练并持续进行" },
  swim: { icon: "🏊", description: "下水后持续游泳" },
  seeDoctor: { icon: "🩺", description: "进入诊室后持续就诊" },
  cook: { icon: "🍳", description: "进入厨房后持续烹饪" },
  eatMeal: { icon: "🍜", description: "坐到餐桌前持续用餐" },
  deskWork: { icon: "💻", description: "坐到书桌前持续工作" },
  readBook: { icon: "📚", description: "坐下后持续阅读学习" },
  watchTV: { icon: "📺", description: "坐到沙发后持续观看" },
  doLaundry: { icon: "🧺", description: "放入衣物后持续洗衣" },
  cleanRoom: { icon: "🧹", description: "拿起工具后持续清洁" },
};

/** The life scenes as menus offer them; labels and descriptions are simplified Chinese. */
export const SUSTAINED_ACTIVITY_UI_CATALOG = SUSTAINED_ACTIVITY_STATES.map((state) => ({
  state,
  label: ACTION_TEXTS[state]["zh-CN"],
  ...ACTIVITIES[state],
}));
