/*
 * Checks which sentence describePhotoFailure picks for a failure, and what it adds: details of a
 * failed request, a wrong setting's name, or a fallback when the failure has no sentence of its
 * own.
 */
import { expect, test } from "vitest";
import { Failure, recordOf } from "../../shell/failure";
import { resolveImageProviderConfig } from "../cloud/image-config";
import { QwenImageProviderError } from "../cloud/provider-error";
import { imageRefusalTexts } from "../image-file-texts";
import { MediaRefusal } from "../media-refusal";
import { describePhotoFailure } from "./photo-failure";
import { photoFailureTexts } from "./texts/failure-texts";

/**
 * If nothing is thrown, the result itself is returned, and the comparison of the text then fails.
 */
function failureOf(work: () => unknown): unknown {
  try {
    return work();
  } catch (error) {
    return error;
  }
}

test("the status and the request's id are shown, and nothing else of the service's answer", () => {
  const details = { httpStatus: 502, providerCode: "Oops", requestId: "ab-1.c" };
  // Taken apart and built again from code and record, so the sentence can't depend on the error's
  // class.
  const { code, ...record } = recordOf(new QwenImageProviderError("qwen-api-request-failed", details));
  const row = describePhotoFailure(new Failure(code, record));
  // The status 502 fills the sentence and the id is added behind it; the provider's code, Oops,
  // appears nowhere.
  expect(row.en).toBe("The request for a standard pose failed (HTTP 502). (Request ID: ab-1.c)");
  expect(row["zh-CN"]).toBe("标准姿势生成请求失败（HTTP 502），本次没有修改当前桌宠。（请求编号：ab-1.c）");
});

test("a wrong setting is named", () => {
  const env = { DASHSCOPE_API_KEY: "sk-1", HOBNEST_QWEN_REGION: "mars" };
  expect(describePhotoFailure(failureOf(() => resolveImageProviderConfig(env))).en).toBe(
    "HOBNEST_QWEN_REGION must be “beijing” or “singapore”. Correct it and restart the app.",
  );
});

test("a failure without a sentence of its own is told by whose fault it is", () => {
  const { generic, cloudUnclassified, saveFailed } = photoFailureTexts;
  // An Error, a plain string and null all end at the same fallback.
  for (const error of [new Error("socket hang up"), "text", null]) expect(describePhotoFailure(error)).toEqual(generic);
  expect(describePhotoFailure(new Error("Busy"), saveFailed)).toEqual(saveFailed);
  // With the service at fault, the cloud's fallback replaces the general one.
  expect(describePhotoFailure(new Failure("unknown", { fault: "service" }))).toEqual(cloudUnclassified);
  // Recognized by the name RangeError, not by its message.
  expect(describePhotoFailure(new RangeError("Array buffer allocation failed"))).toEqual(
    photoFailureTexts["out-of-memory"],
  );
  expect(describePhotoFailure(new MediaRefusal(imageRefusalTexts.tooSmall))).toEqual(imageRefusalTexts.tooSmall);
});
