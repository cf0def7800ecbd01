/*
 * Puts a green picture and a video into a companion's folders, opens the desktop on them, and
 * loads both in the pet page through hobnest-asset addresses. One function evaluated in the page
 * gathers the colours, the range answer and the worker's message, and a single comparison at the
 * end judges them together.
 */
import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { createCanvas } from "@napi-rs/canvas";
import { expect, it } from "vitest";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";

const PET_ID = "pet-00000001";
/**
 * The file is stored under photo-production-assets at the path that follows the host, so
 * photo-action itself is no folder there.
 */
const PICTURE = "hobnest-asset://photo-action/photo-daily-0123456789abcdef-a/photo-actions/wave.png";
const VIDEO = "hobnest-asset://ultra-actions/hop/source.webm";

it("gives pages a companion's media by the asset scheme: as a picture, a seeking video, by fetch and in a worker", async () => {
  const green = createCanvas(2, 2).getContext("2d");
  green.fillStyle = "#00ff00";
  green.fillRect(0, 0, 2, 2);
  const time = "2026-01-01T00:00:00.000Z";
  const desktop = await openDesktop({
    files: {
      ...RETURNING_USER,
      "pet-profiles.json": {
        activePetId: PET_ID,
        pets: [{ id: PET_ID, name: "Pip", createdAt: time, updatedAt: time }],
      },
      [`pets/${PET_ID}/photo-production-assets${new URL(PICTURE).pathname}`]: await green.canvas.encode("png"),
      [`pets/${PET_ID}/ultra-video-actions/hop/source.webm`]: await readFile(
        join(import.meta.dirname, "red-then-blue.webm"),
      ),
    },
  });
  // The worker's script exists just as this route, which has to be in place before the page starts
  // the worker. It posts the status of its fetch and whether eval works there.
  await desktop.page.context().route(/\/probe\.js$/, (route) =>
    route.fulfill({
      contentType: "text/javascript",
      body: `fetch("${PICTURE}").then(({ status }) => postMessage([status, mayEvaluate()]));
        function mayEvaluate() { try { return eval("true"); } catch { return false; } }`,
    }),
  );

  const pet = await desktop.frame("pet");
  const seen = await pet.evaluate(
    async ([pictureAddress, videoAddress]) => {
      // The listener has to be added in the same task that starts the loading or seeking, or the
      // event could pass unheard.
      const next = (target: EventTarget, type: string) =>
        new Promise<Event>((resolve) => target.addEventListener(type, resolve, { once: true }));
      const strongestColor = (source: CanvasImageSource) => {
        const context = new OffscreenCanvas(1, 1).getContext("2d")!;
        context.drawImage(source, 0, 0);
        // Alpha is left out, since at 255 it would beat a blue that was decoded as 254 and give no
        // colour name.
        const channels = [...context.getImageData(0, 0, 1, 1).data.slice(0, 3)];
        return ["red", "green", "blue"][channels.indexOf(Math.max(...channels))];
      };

      // Without crossOrigin the drawn picture would taint the canvas, and getImageData would
      // throw. It is assigned before src so that the request is already made with it.
      const picture = Object.assign(new Image(), { crossOrigin: "anonymous", src: pictureAddress });
      await picture.decode();
      const video = Object.assign(document.createElement("video"), { crossOrigin: "anonymous", src: videoAddress });
      await next(video, "loadeddata");
      video.currentTime = 1.5;
      await next(video, "seeked");
      // Both ends of a byte range are inclusive, so 0-3 asks for four bytes, answered with status
      // 206.
      const part = await fetch(videoAddress, { headers: { Range: "bytes=0-3" } });
      const fromWorker = await next(new Worker("/probe.js", { type: "module" }), "message");

      return {
        picture: strongestColor(picture),
        video: strongestColor(video),
        range: [part.status, (await part.arrayBuffer()).byteLength],
        worker: (fromWorker as MessageEvent).data,
      };
    },
    [PICTURE, VIDEO] as const,
  );
  expect(seen).toEqual({ picture: "green", video: "blue", range: [206, 4], worker: [200, false] });
});
