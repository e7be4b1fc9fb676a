import dayjs from 'dayjs';

/** The moment that a schedule names: a day, and the time on it. */
export interface ScheduleTimes {
  date: Date;
  time: Date;
}

const inAnHour = (now: Date) => dayjs(now).add(1, 'hour').toDate();
const isSameDay = (one: Date, other: Date) => dayjs(one).isSame(other, 'day');

/** Late in the evening the next hour belongs to tomorrow, and the day goes along. */
const nextHour = (now: Date): ScheduleTimes => {
  const time = inAnHour(now);
  return { date: isSameDay(time, now) ? now : time, time };
};

export const startTimes = (schedule: Date | null, now = new Date()): ScheduleTimes =>
  schedule ? { date: schedule, time: schedule } : nextHour(now);

/** Whoever picks today gets the next hour, whatever time was chosen for another day. */
export const pickDay = (times: ScheduleTimes, date: Date, now = new Date()): ScheduleTimes =>
  isSameDay(date, now) ? nextHour(now) : { ...times, date };

export const combined = ({ date, time }: ScheduleTimes): Date => {
  const moment = new Date(date);
  moment.setHours(time.getHours(), time.getMinutes());
  return moment;
};

export const firstDay = () => new Date();

/** Three months on; a day that the month lacks is one of the next. */
export const lastDay = (now = new Date()): Date => {
  const last = new Date(now);
  last.setMonth(last.getMonth() + 3);
  return last;
};

export const earliestTime = ({ date }: ScheduleTimes, now = new Date()): Date | undefined =>
  isSameDay(date, now) ? inAnHour(now) : undefined;

/** Android's clock offers every time, and wheels may stand open for long: one that is too early becomes the earliest. */
export const pickTime = (times: ScheduleTimes, time: Date, now = new Date()): ScheduleTimes => {
  const picked = { ...times, time };
  const earliest = earliestTime(times, now);
  return earliest && combined(picked) < earliest ? nextHour(now) : picked;
};
