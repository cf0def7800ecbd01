import { expect, test } from "vitest";
import { imageRefusalTexts } from "../image-file-texts";
import { MediaRefusal } from "../media-refusal";
import { describePhotoProductionError } from "./photo-failure";
import { photoFailureTexts } from "./texts/failure-texts";

const describeMessage = (message: string) => describePhotoProductionError(new Error(message));

test("every failure of the cloud has a sentence of its own", () => {
  const codes = `not-configured input-too-large input-invalid rabbit-pose-reference-missing content-rejected auth-failed
    quota-exhausted rate-limited request-timeout request-cancelled network-error one-shot-attempt-consumed
    service-unavailable no-image-returned standard-pose-background-invalid invalid-png-chunk response-too-large
    invalid-image-size api-request-failed something-new`.split(/\s+/);
  const sentences = codes.map((code) => describeMessage(`qwen-${code}`).fr);
  expect(new Set([...sentences, photoFailureTexts.generic.fr]).size).toBe(codes.length + 1);
});

test("the status and the request's id are shown, and nothing else of the message", () => {
  const row = describeMessage("qwen-api-request-failed; http=502; provider=Oops; request-id=ab-1.c");
  expect(row.en).toBe("The request for a standard pose failed (HTTP 502). (Request ID: ab-1.c)");
  expect(row["zh-CN"]).toBe("标准姿势生成请求失败（HTTP 502），本次没有修改当前桌宠。（请求编号：ab-1.c）");
  expect(describeMessage("qwen-api-request-failed").en).toBe("The request for a standard pose failed.");
});

test("a refusal speaks for itself, and anything else gets the general sentence", () => {
  expect(describePhotoProductionError(new MediaRefusal(imageRefusalTexts.tooSmall))).toEqual(
    imageRefusalTexts.tooSmall,
  );
  for (const error of [new Error("socket hang up"), "text", null])
    expect(describePhotoProductionError(error)).toEqual(photoFailureTexts.generic);
});
