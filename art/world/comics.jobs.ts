/*
 * Paints the two comic pages and writes a PNG for each. A job's draw sends its stories in order
 * through paintPanel, which lets the story paint a stage, cuts that to the rounded panel edge and
 * binds it; the result is copied to its column. Stories count in units, 400 by 600 to a panel,
 * while the canvases hold 1.5 pixels to a unit: 600 by 900 for a panel, 1800 by 900 for a page.
 */
import { withAlpha } from "../../src/shell/color";
import { FIRST_LOOK_SOURCES } from "../dolls/exports/first-look";
import { scaling, transform } from "../felt/matrix";
import { stitch } from "../felt/needlework";
import { slab } from "../felt/outlines";
import { fillPolygon } from "../felt/patterns";
import { blank, reclaimMemory } from "../felt/pictures";
import { inset } from "../felt/points";
import { frameShape } from "../felt/shapes";
import type { ArtJob } from "../pipeline/job";
import { dressing, moving, rigging } from "./comics/first-page";
import { dancing, filming, playing } from "./comics/second-page";
import { felt, INK } from "./kit/cloth";
import { Diorama } from "./kit/diorama";

/** A page is three panels side by side, each a third of its width. */
const PANEL = { width: 400, height: 600 };
const PIXELS_PER_UNIT = 1.5;
const PANEL_EDGE = slab(7, 7, PANEL.width - 14, PANEL.height - 14, 30);
const BINDING_WIDTH = 13;

const PAGES = [
  [moving, dressing, rigging],
  [filming, dancing, playing],
];

const emptyPanel = () =>
  new Diorama(PANEL.width * PIXELS_PER_UNIT, PANEL.height * PIXELS_PER_UNIT, { unit: PIXELS_PER_UNIT });

function paintBinding() {
  const stage = emptyPanel();
  stage.piece(frameShape(PANEL_EDGE, inset(PANEL_EDGE, BINDING_WIDTH)), felt(INK.cream, 7));
  stitch(stage, inset(PANEL_EDGE, BINDING_WIDTH / 2), { closed: true, length: 7, gap: 5, width: 2, color: INK.red });
  return stage.finish();
}

/** The panel cut out and bound with felt tape, on clear ground. */
function paintPanel(story: (stage: Diorama) => void) {
  const stage = emptyPanel();
  story(stage);
  const context = stage.finishLit().getContext("2d");
  const binding = paintBinding();
  // The tape is laid on twice. This first time throws its shadow on the picture; the cut below
  // then takes off the outer rim of both.
  context.save();
  context.shadowColor = withAlpha("#3a1a2c", 0.45);
  context.shadowBlur = 6;
  context.drawImage(binding, 0, 0);
  context.restore();
  context.globalCompositeOperation = "destination-in";
  // This context counts in pixels, so the outline is scaled first. Cut 4 units inside the edge,
  // the rim is hidden by tape 13 wide.
  fillPolygon(context, transform(scaling(PIXELS_PER_UNIT), inset(PANEL_EDGE, 4)), "#000000");
  // Under destination-in the last drawing would erase the picture wherever there is no tape.
  context.globalCompositeOperation = "source-over";
  context.drawImage(binding, 0, 0);
  return context.canvas;
}

export const jobs: ArtJob[] = PAGES.map((stories, index) => {
  const path = `public/onboarding-red-scarf-page-${index + 1}-v2.png`;
  return {
    name: `world/comics/page-${index + 1}`,
    outputs: [path],
    inputs: FIRST_LOOK_SOURCES,
    async draw(write) {
      const page = blank(PANEL.width * PIXELS_PER_UNIT * stories.length, PANEL.height * PIXELS_PER_UNIT);
      for (const [column, story] of stories.entries()) {
        page.drawImage(paintPanel(story), column * PANEL.width * PIXELS_PER_UNIT, 0);
        await reclaimMemory();
      }
      write.png(path, page.canvas);
    },
  };
});
