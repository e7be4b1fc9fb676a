import dayjs, { type Dayjs } from 'dayjs';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import relativeTime from 'dayjs/plugin/relativeTime';
import utc from 'dayjs/plugin/utc';

import { dateLocalesOf } from './dateLocales';
import { type Translate, twoDigits } from './text';

dayjs.extend(utc);
dayjs.extend(localizedFormat);
// Up to 3 seconds are "a few seconds", from 55 on it is a minute.
dayjs.extend(relativeTime, {
  thresholds: [
    { l: 's', r: 3, d: 'second' },
    { l: 'ss', r: 54, d: 'second' },
    { l: 'm', r: 89 },
    { l: 'mm', r: 44, d: 'minute' },
    { l: 'h', r: 89 },
    { l: 'hh', r: 21, d: 'hour' },
    { l: 'd', r: 35 },
    { l: 'dd', r: 25, d: 'day' },
    { l: 'M', r: 45 },
    { l: 'MM', r: 10, d: 'month' },
    { l: 'y', r: 17 },
    { l: 'yy', d: 'year' },
  ],
});

type DateValue = string | number | Date;
type Locale = { relativeTime?: Record<string, unknown> };

/** Words such as "10 seconds". An old phone knows no units: it throws, or gives the number alone. */
function secondsIn(language: string, count: number): string {
  try {
    const unit = { style: 'unit', unit: 'second', unitDisplay: 'long' } as const;
    const text = new Intl.NumberFormat(language, unit).format(count);
    if (text !== new Intl.NumberFormat(language).format(count)) return text;
  } catch {
    // The sign for seconds is understood everywhere.
  }
  return `${count} s`;
}

/** The kit's languages don't count single seconds; the phone does. */
function withSeconds(code: string) {
  const words = (dayjs.Ls[code] as Locale | undefined)?.relativeTime;
  if (words) words.ss ??= (count: number) => secondsIn(code, count);
}

/** "en_US" is en-us, or en when that has no patterns of its own; the last resort is English. */
function localeOf(language: string | null | undefined): string {
  const locale = dateLocalesOf(language ?? '').find(each => each in dayjs.Ls) ?? 'en';
  withSeconds(locale);
  return locale;
}

/** What WordPress stores where nothing has happened yet. No date at all would be read as now. */
const isNever = (date: DateValue | null | undefined) => String(date ?? '0000-').startsWith('0000-');

const clockError = 60_000; // ms

/** The phone's clock may be behind the site's: what was written just now is not "in 20 seconds". */
function relativeText(date: Dayjs): string {
  const ahead = date.diff(dayjs());
  return (ahead > 0 && ahead < clockError ? date.subtract(ahead, 'ms') : date).fromNow();
}

/** French calls the first of a month so: "1er décembre". */
function write(date: Dayjs, pattern?: string): string {
  const text = date.format(pattern);
  return date.locale() === 'fr' && date.date() === 1 ? text.replace(/(?<!\S)1 (?=\p{L}{3})/u, '1er ') : text;
}

/**
 * Gives a function from a date to its text. Texts without a zone are read as UTC unless `isLocal`;
 * `toLocal` shows them in the phone's zone. `pattern` is a token of the language ("L", "LL", "ll", "LLL"),
 * or with `isRaw` a pattern of its own.
 */
export function formatDate(
  language: string | null | undefined,
  isRelative = true,
  pattern = 'L',
  isRaw = false,
  isLocal = false,
  toLocal = false,
): (date: DateValue) => string {
  const format = isRaw || pattern ? pattern : undefined; // none: the full ISO form
  return date => {
    if (isNever(date)) return '';
    const parsed = (isLocal ? dayjs(date) : dayjs.utc(date)).locale(localeOf(language));
    if (!parsed.isValid()) return String(date);
    if (isRelative) return relativeText(parsed);
    return write(toLocal ? parsed.local() : parsed, format);
  };
}

type CalendarKind = 'sameDay' | 'nextDay' | 'lastDay' | 'nextWeek' | 'lastWeek' | 'sameElse';
export type CalendarFormats = Partial<Record<CalendarKind, string | ((date: Date) => string)>>;

export type LocalizedDateFormatter = {
  (date: DateValue, kind: 'fromNow'): string;
  (date: DateValue, kind: 'format', pattern: string): string;
  (date: DateValue, kind: 'calendar', formats: CalendarFormats): string;
};

function calendarKind(date: Dayjs): CalendarKind {
  const days = date.startOf('day').diff(dayjs().startOf('day'), 'day');
  if (days === 0) return 'sameDay';
  if (days === 1) return 'nextDay';
  if (days === -1) return 'lastDay';
  if (days > 1 && days < 7) return 'nextWeek';
  return days < -1 && days > -7 ? 'lastWeek' : 'sameElse';
}

/** Dates of messages and the like, in the phone's zone. */
export function getLocalizedDateFormatter(language: string | null | undefined): LocalizedDateFormatter {
  return (date: DateValue, kind: string, how?: string | CalendarFormats): string => {
    const local = dayjs.utc(date).local().locale(localeOf(language));
    if (isNever(date) || !local.isValid()) return '';
    if (kind === 'fromNow') return relativeText(local);
    if (typeof how === 'string') return write(local, how);
    const format = how?.[calendarKind(local)] ?? how?.sameElse ?? 'L';
    return typeof format === 'function' ? format(local.toDate()) : write(local, format);
  };
}

export function getUTCDateTime(date = new Date()): string {
  const day = [date.getUTCFullYear(), twoDigits(date.getUTCMonth() + 1), twoDigits(date.getUTCDate())].join(
    '-',
  );
  const time = [date.getUTCHours(), date.getUTCMinutes(), date.getUTCSeconds()].map(twoDigits).join(':');
  return `${day}T${time}`;
}

/** Seconds as "hh:mm:ss"; hours run past 24. */
export function formatDateFunction(seconds: number | null | undefined): string {
  const whole = Math.floor(seconds ?? 0);
  if (!(whole > 0)) return '00:00:00';
  return [Math.floor(whole / 3600), Math.floor(whole / 60) % 60, whole % 60].map(twoDigits).join(':');
}

/** In ms. Dates of the site without a zone are UTC. */
export const utcTime = (date: DateValue): number => dayjs.utc(date).valueOf();

const msLeft = (end: DateValue) => dayjs.utc(end).diff(dayjs());

export const isPollClosed = (end: DateValue): boolean => !(msLeft(end) > 0);

/** Time left in a poll: days, hours and minutes, each with its label. */
export function transformDuration(end: DateValue, t: Translate): string {
  if (isPollClosed(end)) return t('polls:closed');
  const minutes = Math.ceil(msLeft(end) / 60_000);
  const parts = [
    [Math.floor(minutes / 1440), 'polls:days'],
    [Math.floor(minutes / 60) % 24, 'polls:hours'],
    [minutes % 60, 'polls:minutes'],
  ] as const;
  const first = parts.findIndex(([count]) => count > 0);
  return [...parts.slice(first).map(([count, key]) => `${count}${t(key)}`), t('polls:left')].join(' ');
}

const units = [
  ['week', 604_800_000],
  ['day', 86_400_000],
  ['hour', 3_600_000],
  ['minute', 60_000],
] as const;

/** At most two neighbouring units, in English: "3 hours, 5 minutes ago". */
export function durationToDaysHours(duration: number): string {
  const counts = units.map(([name, length], at) => {
    const within = at === 0 ? duration : duration % (units[at - 1]?.[1] ?? 1);
    return [name, Math.floor(within / length)] as const;
  });
  const first = counts.findIndex(([, count]) => count > 0);
  if (first < 0) return '1 minute ago';
  const named = counts
    .slice(first, first + 2)
    .filter(([, count]) => count > 0)
    .map(([name, count]) => `${count} ${name}${count > 1 ? 's' : ''}`);
  return `${named.join(', ')} ago`;
}
