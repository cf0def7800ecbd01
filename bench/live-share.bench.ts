// What a live share keeps in the memory of a sharer without a graphics card.
import { RETURNING_USER, startDesktop } from "../e2e/desktop";
import { button, linkPanels, share } from "../e2e/panel-probes";
import type { Figure } from "./figure";
import { pageMemoryMb } from "./page-memory";

const SHARED_MS = 15_000;

export async function measure(): Promise<Figure[]> {
  // Both desktops get these options, so the viewer has no WebGL either.
  const options = { files: RETURNING_USER, viewport: { width: 1920, height: 1080 }, hasWebGL: false };
  const desktops = await Promise.all([startDesktop(options), startDesktop(options)]);
  try {
    const [viewer, sharer] = desktops;
    const { a, b } = await linkPanels(viewer, sharer);
    // Read once the two are linked, so the cost of the link is in neither figure.
    const before = await pageMemoryMb(sharer);
    await share(a, b);
    await sharer.page.waitForTimeout(SHARED_MS);
    const during = await pageMemoryMb(sharer);
    await button(a, "Switch to light companion").click();
    // This button shows that the switch has gone through; reading earlier could still catch the
    // share running.
    await button(a, "Request live companion").waitFor();
    const afterwards = await pageMemoryMb(sharer);
    // Both are differences from the same start: readings of 300, 380 and 330 MB would give 80 and
    // 30.
    return [
      { name: "Memory that a live share takes", value: during - before, unit: "MB", goal: 100 },
      { name: "Memory that it keeps afterwards", value: afterwards - before, unit: "MB", goal: 50 },
    ];
  } finally {
    await Promise.all(desktops.map((desktop) => desktop.close()));
  }
}
