/*
 * Feeds settings to the resolver as plain objects and checks what comes out: null without a key, a
 * configuration with its defaults and limits, or an error whose code names the first fault.
 */
import { expect, it } from "vitest";
import { IMAGE_GENERATION_PATH, resolveImageProviderConfig } from "./image-config";

/**
 * The blanks around the key show that it is trimmed. A key in `env` replaces this one, as it is
 * spread later.
 */
const resolve = (env: Record<string, string>) => resolveImageProviderConfig({ DASHSCOPE_API_KEY: " sk-1 ", ...env });
const on = (host: string) => `https://${host}${IMAGE_GENERATION_PATH}`;

it("is not configured by a blank key, whatever else is wrong", () => {
  expect(resolve({ DASHSCOPE_API_KEY: "  ", DASHSCOPE_REGION: "mars" })).toBeNull();
});

// Only the fields named in a row are compared. A blank region still wins over the other variable
// and means the default, while a blank timeout gives the least value of 30 seconds, not the
// default.
it.each<[Record<string, string>, object]>([
  [{}, { apiKey: "sk-1", endpoint: on("dashscope.aliyuncs.com"), timeoutMs: 330_000, humanModel: "wan2.6-image" }],
  [{ HOBNEST_QWEN_REGION: " AP-Southeast-1" }, { region: "singapore", endpoint: on("dashscope-intl.aliyuncs.com") }],
  [{ DASHSCOPE_REGION: "", HOBNEST_QWEN_REGION: "singapore" }, { region: "beijing" }],
  [{ DASHSCOPE_WORKSPACE_ID: "ws-1" }, { endpoint: on("ws-1.cn-beijing.maas.aliyuncs.com") }],
  [{ HOBNEST_QWEN_IMAGE_API_URL: "https://own/x", DASHSCOPE_WORKSPACE_ID: "?" }, { endpoint: "https://own/x" }],
  [{ HOBNEST_QWEN_TIMEOUT_MS: "" }, { timeoutMs: 30_000 }],
  [{ HOBNEST_QWEN_TIMEOUT_MS: "1e6" }, { timeoutMs: 900_000 }],
  [{ HOBNEST_QWEN_TIMEOUT_MS: "soon" }, { timeoutMs: 330_000 }],
])("reads %o", (env, config) => {
  expect(resolve(env)).toMatchObject(config);
});

// The photo model is refused although `wan2.6-image` is valid for standard poses: the two kinds
// have separate lists.
it.each([
  ["DASHSCOPE_API_KEY", "k".repeat(4097), "qwen-api-key-too-long"],
  ["DASHSCOPE_API_KEY", "sk-sp-1", "qwen-plan-key-not-supported"],
  ["DASHSCOPE_REGION", "mars", "qwen-invalid-region"],
  ["HOBNEST_QWEN_IMAGE_API_URL", "own", "qwen-invalid-endpoint"],
  ["HOBNEST_QWEN_IMAGE_API_URL", "http://own", "qwen-endpoint-must-use-https"],
  ["DASHSCOPE_WORKSPACE_ID", "elsewhere.example/", "qwen-invalid-workspace-id"],
  ["HOBNEST_PHOTO_IMAGE_MODEL", "wan2.6-image", "qwen-invalid-model"],
  ["HOBNEST_ANIMAL_IMAGE_MODEL", "other", "qwen-invalid-standard-pose-model"],
])("refuses a wrong %s (%#)", (name, value, code) => {
  expect(() => resolve({ [name]: value })).toThrow(code);
});
