/*
 * Checks how environment settings become service addresses: the region picks the keyframe host,
 * and a photo provider needs HTTPS and a token unless it is on a loopback address.
 */
import { expect, it } from "vitest";
import { resolveKeyframeProviderConfig, resolvePhotoProviderConfig } from "./service-configs";

const provider = (url: string, token?: string) =>
  resolvePhotoProviderConfig({ HOBNEST_PHOTO_PROVIDER_URL: url, HOBNEST_PHOTO_PROVIDER_TOKEN: token });

it("sends keyframes to the host of their own region", () => {
  const config = resolveKeyframeProviderConfig({ DASHSCOPE_API_KEY: "sk-1", HOBNEST_WAN_REGION: "ap-southeast-1" });
  expect(new URL(config!.endpoint).host).toBe("dashscope-intl.aliyuncs.com");
});

it("lets only a provider on this machine do without TLS and token", () => {
  // The base has a path without a closing slash, and `api` must survive the joining.
  expect(provider("http://127.0.0.1:9/api")?.endpoint).toBe("http://127.0.0.1:9/api/v1/photo-production/run");
  expect(() => provider("http://provider.example", "token")).toThrow("must use HTTPS");
  expect(() => provider("https://provider.example")).toThrow("HOBNEST_PHOTO_PROVIDER_TOKEN");
});
