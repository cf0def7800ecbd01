import { expect, test } from "vitest";
import { Failure, recordOf } from "../../shell/failure";
import { QwenImageProviderError } from "../cloud/provider-error";
import { imageRefusalTexts } from "../image-file-texts";
import { MediaRefusal } from "../media-refusal";
import { describePhotoFailure } from "./photo-failure";
import { photoFailureTexts } from "./texts/failure-texts";

test("the status and the request's id are shown, and nothing else of the service's answer", () => {
  const details = { httpStatus: 502, providerCode: "Oops", requestId: "ab-1.c" };
  const { code, ...record } = recordOf(new QwenImageProviderError("qwen-api-request-failed", details));
  const row = describePhotoFailure(new Failure(code, record));
  expect(row.en).toBe("The request for a standard pose failed (HTTP 502). (Request ID: ab-1.c)");
  expect(row["zh-CN"]).toBe("标准姿势生成请求失败（HTTP 502），本次没有修改当前桌宠。（请求编号：ab-1.c）");
});

test("a failure without a sentence of its own is told by whose fault it is", () => {
  const { generic, cloudUnclassified, saveFailed } = photoFailureTexts;
  for (const error of [new Error("socket hang up"), "text", null]) expect(describePhotoFailure(error)).toEqual(generic);
  expect(describePhotoFailure(new Error("Busy"), saveFailed)).toEqual(saveFailed);
  expect(describePhotoFailure(new QwenImageProviderError("qwen-something-new"))).toEqual(cloudUnclassified);
  expect(describePhotoFailure(new RangeError("Array buffer allocation failed"))).toEqual(
    photoFailureTexts["out-of-memory"],
  );
  expect(describePhotoFailure(new MediaRefusal(imageRefusalTexts.tooSmall))).toEqual(imageRefusalTexts.tooSmall);
});
