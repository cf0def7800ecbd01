/** Why a live video failed. These go to the log; the user reads a text of the panel's own. */
export const PEER_FAILURES = {
  notACircle: "实时陪伴只能分享桌宠周围的圆形画面",
  canceled: "本次画面分享已取消",
  offer: "浏览器生成了不符合本机 loopback 视频策略的 offer",
  answer: "浏览器生成了不符合本机 loopback 视频策略的 answer",
  strayAnswer: "收到不匹配的本机实时视频 answer",
  candidateQueue: "本机实时视频候选队列超过安全上限",
  strayTrack: "本机实时视频收到未授权的额外或非视频轨道",
  strayStream: "本机实时视频收到包含音频或多视频轨的媒体流",
  dataChannel: "本机实时视频拒绝 DataChannel",
  interrupted: "本机 loopback 视频连接已中断",
  gathering: "本机 loopback ICE 候选收集失败",
  unprovenPath: "无法证明实时视频使用经过校验的 ICE 路径",
  changedPath: "实时视频的已选 ICE 路径不再符合安全策略",
  refusedReport: "主进程拒绝确认本机 loopback 视频连接",
  refusedSignal: "主进程拒绝了本机实时视频信令",
};
