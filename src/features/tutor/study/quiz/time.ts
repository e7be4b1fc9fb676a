import { utcTime } from '@/common/dates';
import { twoDigits } from '@/common/text';

import type { Quiz } from './marks';

const unitSeconds: Readonly<Record<string, number>> = {
  minutes: 60,
  hours: 3600,
  days: 86_400,
  weeks: 604_800,
};

export const timeToSeconds = (time: number | string, type: string): number =>
  (Number.parseInt(String(time), 10) || 0) * (unitSeconds[type] ?? 1);

type Limit = NonNullable<NonNullable<Quiz['settings']>['time_limit']>;

/** What is left, in the units that suit the limit. */
export function timeText(left: number /* seconds */, type: string): string {
  if (type === 'seconds') return `${twoDigits(left)}s`;
  const hasDays = type === 'weeks' || type === 'days';
  const hasHours = hasDays || type === 'hours';
  const rest = hasDays ? left % 86_400 : left;
  const days = hasDays ? `${twoDigits(Math.floor(left / 86_400))}d ` : '';
  const hours = hasHours ? `${twoDigits(Math.floor(rest / 3600))}h ` : '';
  const minutes = twoDigits(Math.floor((hasHours ? rest % 3600 : rest) / 60));
  return `${days}${hours}${minutes}m ${twoDigits(left % 60)} s`;
}

const longestWait = 5000; // ms

/** How long a device lets others go first with an attempt whose time is over, after so many milliseconds without an answer. */
export function waitToEnd(idle: number, limit: Limit | undefined): number {
  const total = timeToSeconds(limit?.time_value ?? 0, limit?.time_type ?? '') * 1000;
  return total > 0 ? longestWait * Math.min(idle / total, 1) : 0;
}

/** When the member joined the course: by the clock on the site's wall, and in UTC. */
export interface Enrolment {
  post_date?: string;
  post_date_gmt?: string;
}

const hour = 3_600_000; // ms
const clocksDiffer = 120_000; // ms by which the phone's clock may be behind the site's

/**
 * When an attempt began that another device has started. Its record tells that by the clock on the site's wall, which the
 * enrolment compares with UTC. Since then summer time may have come or gone: whole hours are left out, in favour of the
 * member. An attempt that seems to be over gets its whole time, or it would be handed in empty at once.
 */
export function begunElsewhere({ activity, settings }: Quiz, enrolment: Enrolment, now = Date.now()): number {
  const { time_value: time = 0, time_type: unit = '' } = settings?.time_limit ?? {};
  const ahead = utcTime(enrolment.post_date ?? '') - utcTime(enrolment.post_date_gmt ?? '');
  const began = utcTime(activity?.quiz_attempts?.[0]?.attempt_started_at ?? '') - ahead;
  const passed = (((now - began) % hour) + hour) % hour;
  const isKnown = passed < Math.min(timeToSeconds(time, unit) * 1000, hour - clocksDiffer);
  return isKnown ? now - passed : now;
}
