/** As a clock on the desktop shows it, in the same way everywhere: "20:31". */
export const HOUR_AND_MINUTE = { hour: "2-digit", minute: "2-digit", hourCycle: "h23" } as const;

const DAY_AND_TIME = { dateStyle: "medium", timeStyle: "short", hourCycle: "h23" } as const;

export const timeOfDay = (time: string, locale: string) => new Date(time).toLocaleTimeString(locale, HOUR_AND_MINUTE);

export const dayAndTime = (time: string, locale: string) => new Date(time).toLocaleString(locale, DAY_AND_TIME);
