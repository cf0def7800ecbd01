/** A countdown shows 0 only when the time is really up. */
export const secondsLeft = (remainingMs: number) => Math.ceil(remainingMs / 1000);

const twoDigits = (value: number) => String(value).padStart(2, "0");

/** Formats seconds as in "07", for a round of a minute or less. */
export const formatSecondsLeft = (remainingMs: number) => twoDigits(secondsLeft(remainingMs));

/** Formats minutes and seconds as in "1:07". */
export function formatMinutesLeft(remainingMs: number): string {
  const seconds = secondsLeft(remainingMs);
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;
}

/** Formats seconds with one decimal, behind the locale's own sign. */
export const formatTenths = (milliseconds: number, locale: string) =>
  (milliseconds / 1000).toLocaleString(locale, { minimumFractionDigits: 1, maximumFractionDigits: 1 });
