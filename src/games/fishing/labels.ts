/** The words that pop up over the water, in simplified Chinese. They are translated when they are drawn. */
export const FISHING_LABELS = {
  hooked: "上钩！",
  captured: "起竿！",
  missed: "脱靶",
  netCast: "撒网蓄力",
  netOpen: "网阵展开",
  snared: "束缚中",
  netBroken: "破网！",
  escaped: "挣脱！",
  perfectDash: "完美冲刺！",
  perfectBrace: "完美架竿！",
  tideWarning: "潮汐预警",
  tideActive: "潮涌",
  tideStopped: "网阵截流",
};
