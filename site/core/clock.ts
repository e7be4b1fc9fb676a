/** The site's clock: the real one, moved forward or standing still when a test asks for it. */
export type Clock = { now(): Date; set(change: { now?: string; forward?: number }): void };

export function makeClock(start?: string): Clock {
  let frozen = start === undefined ? undefined : Date.parse(start);
  let ahead = 0;
  return {
    now: () => new Date(frozen ?? Date.now() + ahead),
    set({ now, forward = 0 }) {
      if (now !== undefined) frozen = Date.parse(now);
      if (frozen === undefined) ahead += forward * 1000;
      else frozen += forward * 1000;
    },
  };
}

const minutes = { m: 1, h: 60, d: 24 * 60 };

export function before(now: Date, text: string): Date {
  const unit = minutes[text.slice(-1) as keyof typeof minutes];
  return new Date(now.getTime() - Number.parseFloat(text) * unit * 60_000);
}

/** The form of all dates in the site's tables: UTC, without a zone. */
export const stamp = (date: Date): string => date.toISOString().slice(0, 19);

const zone = -5 * 60 * 60_000; // ms: the clock on the site's wall hangs in New York

/** WordPress and BuddyPress answer with the site's own time, and with UTC beside it. */
export const inBothTimes = <N extends string>(name: N, utc: string) =>
  ({
    [name]: stamp(new Date(Date.parse(`${utc}Z`) + zone)),
    [`${name}_gmt`]: utc,
  }) as Record<N, string>;
