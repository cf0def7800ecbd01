/*
 * Builds the link's failures from a table that gives each code a default message. The table's keys
 * are also the type of the codes, so a call of linkFailure with an unlisted code doesn't compile.
 * To show a failure, a status takes its message and code from errorIn; NO_ERROR is the same pair
 * with nothing in it.
 */
import { Failure } from "../shell/failure";

/** The messages that callers have always been given. A page goes by the code. */
const MESSAGES = {
  // The link between two instances on one computer
  "invalid-session-code": "会话码无效；请粘贴接收端生成的完整本机测试会话码",
  "hello-timed-out": "接收端未在限定时间内确认本机测试会话",
  "hello-not-sent": "无法向接收端发送本机测试会话验证",
  "loopback-ended": "本机测试会话已结束",
  "hello-mismatch": "接收端返回了不匹配的本机测试会话确认",
  "forbidden-signal": "接收端返回了不允许的本机实时陪伴信令",
  "invalid-data": "接收端返回了无效的本机测试会话数据",
  "join-refused": "接收端拒绝或关闭了本机测试会话",
  "loopback-lost": "本机测试会话已断开",
  "no-remote-pairing": "本机测试模式没有远程设备配对",
  "no-remote-identity": "本机测试模式没有远程设备身份",

  // The device's identity
  "no-secure-storage": "系统安全存储不可用，已拒绝创建长期设备身份",
  "identity-unreadable": "本机设备身份文件损坏或无法解密",
  "identity-not-moved": "无法备份本机设备身份文件，请检查文件权限后重试",

  // The relay
  "relay-unreachable": "无法建立WSS安全连接",
  "relay-closed": "正式陪伴WSS连接已断开",
  reconnecting: "正式陪伴连接已断开，正在自动重连",
  "too-many-requests": "正式陪伴请求过多，请稍后重试",
  "relay-timed-out": "正式陪伴服务器响应超时",
  "relay-unavailable": "正式陪伴WSS连接当前不可用",
  "relay-refused": "正式陪伴服务器拒绝了请求",
  "relay-session-ended": "正式陪伴会话已经结束",
  "invalid-pairing-reply": "正式陪伴服务器返回了无效配对码",
  "pairing-refused": "正式陪伴服务器拒绝了请求",
  "invalid-pairing-code": "请输入B设备显示的一次性配对码",
  "nothing-to-resume": "当前没有可重新连接的配对设备",
  "invalid-turn-credentials": "TURN短期凭证无效或即将过期",
  "peer-offline": "对方设备已离线，正在等待重新连接",
  "pairing-removed": "对方已解除配对",

  // The live share
  "connect-first": "请先连接 B 的本机测试接收端，再请求实时陪伴",
  "not-receiver": "当前不是已连接的 B 本机接收端",
  "nothing-to-decline": "当前没有可由 B 拒绝的实时陪伴请求",
  "share-not-over": "当前本机实时陪伴请求尚未结束",
  "request-not-sent": "无法向本机接收端发送实时陪伴请求",
  "withdrawal-not-sent": "无法取消本机实时陪伴请求",
  "request-withdrawn": "A 已取消本次实时陪伴请求",
  "request-declined": "B 未同意本次完整显示器共享",
  "request-busy": "当前已有进行中的本机实时陪伴",
  "request-unavailable": "B 的授权面板当前不可用",
  "request-expired": "本次实时陪伴请求已过期，请重新发起",
  "consent-not-valid": "本次完整显示器授权不再对应有效的实时陪伴请求",
  "accept-not-sent": "无法确认本机完整显示器授权",
  "signal-out-of-turn": "本机实时陪伴收到不符合状态机的信令",
  "ended-for-security": "本机实时陪伴已因安全事件结束",

  // The capture of a display
  "capture-not-stopped": "请先确认当前本机桌面采集已经停止",
  "permit-refused": "无法创建受限的完整显示器采集许可",
  "capture-failed": "本机桌面采集未能启动",
  "capture-timed-out": "本机桌面采集未在限定时间内启动",
  "still-stopping": "正在确认上一条本机视频轨已经停止，请稍候再试",
  "no-request-to-answer": "请先收到 A 的本机实时陪伴请求，再授权完整显示器",
  "changed-meanwhile": "本机测试会话或授权面板已变化，请重新开始",
  "display-gone": "所选显示器已不可用",
  "display-unusable": "所选显示器无法用于本机采集",
  "no-screen-source": "无法为所选完整显示器创建采集来源",
  "screen-recording-forbidden": "系统尚未允许录制屏幕",
} as const;

/**
 * An entry added to MESSAGES widens this type by itself. Removing one breaks the compilation of
 * the calls that still name it.
 */
export type LinkFailureCode = keyof typeof MESSAGES;

/**
 * The code alone is enough: linkFailure("peer-offline") takes its text from the table and has no
 * cause. A caller that knows more can give its own message, or the error that led to this one.
 */
export function linkFailure(
  code: LinkFailureCode,
  { message = "", cause }: { message?: string; cause?: unknown } = {},
) {
  // With || an empty message falls back to the table too, which ?? would let through as an empty
  // text.
  return new Failure(code, { message: message || MESSAGES[code], cause });
}

/** How a status carries the last failure. */
export interface StatusError {
  error: string | null;
  /**
   * Wider than LinkFailureCode, because errorIn takes any Failure and not just those made here.
   */
  errorCode: string | null;
}

/**
 * One object shared by all its users, hence Readonly.
 */
export const NO_ERROR: Readonly<StatusError> = { error: null, errorCode: null };

/**
 * Takes both fields from one failure, so that text and code belong together. The cause isn't
 * carried into the status.
 */
export const errorIn = ({ message, code }: Failure): StatusError => ({ error: message, errorCode: code });
