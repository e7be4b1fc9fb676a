import type { CalendarFormats, LocalizedDateFormatter } from '@/common/dates';
import { t } from '@/config/languages/i18n';

const newFor = 5 * 60_000; // ms that a message counts as written just now
const year = 365 * 24 * 60 * 60_000; // ms

const age = (date: Date) => Date.now() - date.getTime();

/** How the dates of messages read, from "Now" to a day of another year. */
export const momentCalendarFormat = (format: LocalizedDateFormatter): CalendarFormats => ({
  sameDay: date => format(date, 'format', age(date) <= newFor ? t('messages:moment_now') : 'LT'),
  lastDay: t('messages:moment_lastDay'),
  lastWeek: 'dddd',
  sameElse: date => format(date, 'format', Math.abs(age(date)) < year ? t('messages:moment_day') : 'll'),
});
