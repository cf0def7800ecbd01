/*
 * Plays whole conversations with the cloud to VideoClient, without network or waiting. A fake
 * fetch hands out prepared answers in the order in which the client asks, inside a real
 * HttpClient, and the pause between polls is a mock that returns at once. The tests then check the
 * requests, the phases and the pauses, or the failure that comes out.
 */
import { expect, it, onTestFinished, vi } from "vitest";
import { HttpClient } from "../../shell/main/http-client";
import { type Pause, VideoClient } from "./video-client";
import { resolveVideoProviderConfig } from "./video-config";

/**
 * The spaces must be trimmed off: the requests are expected to carry Bearer sk-secret.
 */
const KEY = { DASHSCOPE_API_KEY: " sk-secret " };
const MP4 = "....ftypisom";
const SUBMISSION = {
  prompt: "Wave",
  negativePrompt: null,
  durationSeconds: 5,
  imageDataUrl: "data:image/png;base64,AAAA",
};
const NEVER = new AbortController().signal;

/**
 * The colon shows that the id is encoded for the task's address, as a%3A1. The members of more
 * come last, so a test can replace even the id.
 */
const status = (task_status: string, more = {}) => Response.json({ output: { task_id: "a:1", task_status, ...more } });
const succeeded = () => status("SUCCEEDED", { video_url: "https://files.test/a.mp4" });

function clientAnswered(answers: (Response | Error)[], pause = vi.fn<Pause>(async () => {})) {
  const fetch = vi.fn(async (_url: string, _init: RequestInit) => {
    const answer = answers.shift()!;
    if (answer instanceof Error) throw answer;
    return answer;
  });
  const env = { ...KEY, HOBNEST_WAN_VIDEO_API_URL: "https://cloud.test/submit" };
  const client = new VideoClient(new HttpClient(fetch), env, pause);
  const phases: string[] = [];
  const wait = (signal = NEVER) => client.waitAndDownloadVideo("a:1", signal, async (phase) => phases.push(phase));
  return { client, fetch, pause, phases, wait };
}

it("submits, asks every 15 seconds, and downloads without the key", async () => {
  // The first answer is for the order, the next three are for the polls, the last is for the
  // download. The spaces and small letters of running must not matter.
  const answers = [status("PENDING"), status("PENDING"), status(" running "), succeeded(), new Response(MP4)];
  const { client, fetch, pause, phases, wait } = clientAnswered(answers);
  expect(await client.startVideoGeneration(SUBMISSION, NEVER)).toBe("a:1");
  expect(String(await wait())).toBe(MP4);

  expect(JSON.parse(String(fetch.mock.calls[0]![1].body))).toEqual({
    model: "wan2.6-i2v-flash",
    input: { prompt: "Wave", img_url: SUBMISSION.imageDataUrl },
    parameters: {
      resolution: "720P",
      duration: 5,
      prompt_extend: false,
      shot_type: "single",
      audio: false,
      watermark: false,
    },
  });
  // Skips the order and the two polls that found no video. What is left is the last poll, with the
  // key, and the download, which goes to another host and has no headers.
  expect(fetch.mock.calls.slice(3).map(([url, { headers }]) => [url, headers])).toEqual([
    ["https://cloud.test/api/v1/tasks/a%3A1", { Authorization: "Bearer sk-secret" }],
    ["https://files.test/a.mp4", undefined],
  ]);
  expect(pause.mock.calls.map(([milliseconds]) => milliseconds)).toEqual([15_000, 15_000]);
  expect(phases).toEqual(["generating", "downloading"]);
});

// Each row has the code without its prefix, whether a retry is free, and the answers. Arrears is
// free in spite of its status 400, because the account is at fault and not the task. The 3 << 20
// spaces make 3 MiB, above the limit of 2 MiB for an answer.
it.each([
  ["network-error", true, [new Error("Bearer sk-secret")]],
  ["service-unavailable", true, [new Response("", { status: 503 })]],
  ["auth-failed", true, [Response.json({ code: "sk-secret", request_id: "of-sk-secret" }, { status: 401 })]],
  ["invalid-response", true, [new Response("<html>Please sign in")]],
  ["download-failed", true, [succeeded(), new Response("", { status: 502 })]],
  ["download-failed", false, [succeeded(), new Response("", { status: 404 })]],
  ["auth-failed", true, [new Response("", { status: 403 })]],
  ["quota-exhausted", true, [Response.json({ message: "Arrears" }, { status: 400 })]],
  ["request-timeout", false, [status("FAILED", { message: "The job timed out" })]],
  ["content-rejected", false, [status("FAILED", { code: "IPInfringementSuspect" })]],
  ["task-failed", false, [status("FAILED")]],
  ["task-cancelled", false, [status("CANCELED")]],
  ["task-unavailable", false, [status("UNKNOWN")]],
  ["task-id-mismatch", false, [status("RUNNING", { task_id: "b" })]],
  ["response-too-large", false, [new Response(" ".repeat(3 << 20))]],
  ["invalid-result", false, [status("SUCCEEDED", { video_url: "http://files.test/a.mp4" })]],
  ["download-empty", false, [succeeded(), new Response("")]],
  ["invalid-mp4", false, [succeeded(), new Response("RIFF and so forth")]],
])("fails with %s; another try is free: %s", async (code, isRetryFree, answers) => {
  const error = await clientAnswered(answers)
    .wait()
    .catch((failure) => failure);
  // The key is planted in a network error and in a refusal's code and request id. No message may
  // repeat it.
  expect(error).toMatchObject({
    code: `wan-video-${code}`,
    isRetryFree,
    message: expect.not.stringContaining("sk-secret"),
  });
});

it.each([
  ["wan-video-still-generating", () => vi.advanceTimersByTime(600_000)],
  ["wan-video-request-cancelled", (cancel: AbortController) => cancel.abort()],
])("ends a pause with %s", async (code, interrupt) => {
  // The client's deadline then runs on the fake clock, where the default limit of 600,000 ms
  // passes in one step.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  const cancel = new AbortController();
  // Interrupts first, then checks the signal it was given, which has to fire for the deadline and
  // for the caller's cancel alike.
  const pause = vi.fn<Pause>(async (_milliseconds, signal) => {
    interrupt(cancel);
    signal.throwIfAborted();
  });
  await expect(clientAnswered([status("RUNNING")], pause).wait(cancel.signal)).rejects.toThrow(code);
});

it("sends nothing that the cloud would refuse for its length", async () => {
  const { client, fetch } = clientAnswered([]);
  await expect(client.startVideoGeneration({ ...SUBMISSION, prompt: "a".repeat(1501) }, NEVER)).rejects.toThrow(
    "prompt-too-long",
  );
  expect(fetch).not.toHaveBeenCalled();
});

it("reads its own settings", () => {
  const resolve = (env: Record<string, string>) => resolveVideoProviderConfig({ ...KEY, ...env });
  expect(resolve({ DASHSCOPE_API_KEY: " " })).toBeNull();
  expect(resolve({ HOBNEST_WAN_REGION: "singapore" })).toMatchObject({ region: "singapore", timeoutMs: 600_000 });
  expect(resolve({ DASHSCOPE_REGION: "", HOBNEST_WAN_VIDEO_REGION: "singapore" })?.region).toBe("beijing");
  expect(() => resolve({ HOBNEST_WAN_VIDEO_API_URL: "https://cloud.test/?a" })).toThrow("wan-video-invalid-endpoint");
});
