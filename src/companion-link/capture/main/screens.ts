/*
 * Finds the displays that can be captured, and the capturer's source for each. Electron describes
 * a screen twice, as a Display with a numeric id and as a capturer source with a string
 * `display_id`, so ids are compared as strings throughout. The list offered to the owner and the
 * later choice go through the same checks, and the choice is looked up afresh because a display
 * may have gone in between.
 */
import { type Display, desktopCapturer, screen } from "electron";
import type { MainLocale } from "../../../shell/main/main-locale";
import { linkDesktopTexts } from "../../desktop-texts";
import { linkFailure } from "../../link-failure";
import type { CaptureDisplay } from "../capture-status";
import type { CaptureGrant, CaptureSource } from "../display-capture-permit";

const MAX_SCALE_FACTOR = 8;

/** The system also lists made-up displays, such as the one of a computer without a screen. */
const isDetected = ({ id, detected }: Display) => Number.isSafeInteger(id) && id >= 0 && detected !== false;

export function findDetectedDisplay(id: unknown): Display | undefined {
  // Strict equality with a string: the number 1 finds nothing, "1" does.
  return screen.getAllDisplays().find((display) => isDetected(display) && String(display.id) === id);
}

function describeCaptureDisplay(display: Display, locale: MainLocale): CaptureDisplay | null {
  const { id, label, bounds, scaleFactor } = display;
  // At least 1, so that rounding below can't make a length 0, as it would with 0.4.
  const hasSize = [bounds.width, bounds.height].every((length) => Number.isFinite(length) && length >= 1);
  // Written as a negated range so that NaN is refused too.
  if (!isDetected(display) || !hasSize || !(scaleFactor > 0 && scaleFactor <= MAX_SCALE_FACTOR)) return null;
  // Counts from 1 through all the system's displays, undetected ones included, so the numbers
  // offered may have gaps.
  const number = screen.getAllDisplays().findIndex((other) => other.id === id) + 1;
  return {
    id: String(id),
    label: label.trim() || locale.localize(linkDesktopTexts.numberedDisplay, { number }),
    width: Math.round(bounds.width),
    height: Math.round(bounds.height),
    scaleFactor,
    isPrimary: id === screen.getPrimaryDisplay().id,
  };
}

/** Without thumbnails: a picture of the screen is taken only after the owner has consented. */
async function listScreenSources(): Promise<CaptureSource[]> {
  const sources = await desktopCapturer.getSources({ types: ["screen"], thumbnailSize: { width: 0, height: 0 } });
  return sources
    .filter(({ id }) => id.startsWith("screen:"))
    .map(({ id, name, display_id }) => ({ id, name, displayId: display_id }));
}

export async function listCaptureDisplays(locale: MainLocale): Promise<CaptureDisplay[]> {
  const sources = await listScreenSources();
  return screen
    .getAllDisplays()
    .flatMap((display) => describeCaptureDisplay(display, locale) ?? [])
    .filter(({ id }) => sources.some(({ displayId }) => displayId === id));
}

export async function resolveCaptureSource(
  id: unknown,
  locale: MainLocale,
): Promise<Pick<CaptureGrant, "display" | "source">> {
  // The three failures tell apart a display that is gone, one whose size or scale is unusable, and
  // one that the capturer doesn't offer.
  const found = findDetectedDisplay(id);
  if (!found) throw linkFailure("display-gone");
  const display = describeCaptureDisplay(found, locale);
  if (!display) throw linkFailure("display-unusable");
  const source = (await listScreenSources()).find(({ displayId }) => displayId === display.id);
  if (!source) throw linkFailure("no-screen-source");
  return { display, source };
}
