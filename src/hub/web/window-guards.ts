// What keeps the hub window on the hub.
import { HUB_DEFAULT_WEB_ORIGIN, HUB_SITE_ORIGIN, parseWebUrl } from "../origins";

const WECHAT_CALLBACK_PATH = "/api/auth/wechat/global-callback";
const WECHAT_STATE = /^[A-Za-z0-9_-]{43}$/;
const WECHAT_CODE = /^[A-Za-z0-9_-]{1,256}$/;

export const isHubOriginUrl = (address: string, webOrigin: string) => parseWebUrl(address)?.origin === webOrigin;

export const isExternalWebUrl = (address: string) => parseWebUrl(address) !== null;

/** The one way off the hub's web origin: the frame with WeChat's sign-in hands its result to the hub's public site. */
export function isHubWechatCallbackRedirect(address: string, webOrigin: string, isMainFrame: boolean): boolean {
  if (isMainFrame !== false || webOrigin !== HUB_DEFAULT_WEB_ORIGIN) return false;
  const url = parseWebUrl(address);
  if (url?.origin !== HUB_SITE_ORIGIN || url.pathname !== WECHAT_CALLBACK_PATH || url.hash) return false;

  const query = url.searchParams;
  const code = query.get("code");
  const hasOnlyThese = [...query.keys()].length === (code === null ? 1 : 2);
  return hasOnlyThese && WECHAT_STATE.test(query.get("state") ?? "") && (code === null || WECHAT_CODE.test(code));
}

export function mayRedirect(address: string, webOrigin: string, isMainFrame: boolean): boolean {
  return isHubOriginUrl(address, webOrigin) || isHubWechatCallbackRedirect(address, webOrigin, isMainFrame);
}

/** Where a page goes that the hub wants in a new window. It never gets one. */
export function placeForNewWindow(address: string, webOrigin: string): "hub-window" | "browser" | "nowhere" {
  if (isHubOriginUrl(address, webOrigin)) return "hub-window";
  return isExternalWebUrl(address) ? "browser" : "nowhere";
}
