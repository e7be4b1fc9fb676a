import dayjs from 'dayjs';

/** As forms keep a day. The months have English names, whatever the language of the app. */
export const dayFormats = { leftToRight: 'DD MMMM YYYY', rightToLeft: 'DD/MM/YYYY' };

const months = Array.from({ length: 12 }, (_, month) =>
  dayjs(new Date(2000, month)).locale('en').format('MMMM'),
);

/** By hand: the phones' script engine reads no dates with names of months. It also takes a day as the site writes it. */
export function readDay(text: unknown): Date | undefined {
  if (typeof text !== 'string' || !text) return undefined;
  const [day, month = '', year] = text.split(/[ /]/);
  const named = months.indexOf(month);
  const date = year
    ? new Date(Number(year), named < 0 ? Number(month) - 1 : named, Number(day))
    : dayjs(text).toDate();
  return Number.isNaN(date.getTime()) ? undefined : date;
}

/** A kept day in the words that sites read: they know months by their English names alone. */
export function wordsOfDay(text: unknown): Readonly<Record<'day' | 'month' | 'year', string>> | undefined {
  const [day, month, year] = typeof text === 'string' ? text.split(/[ /]/) : [];
  return day && month && year ? { day, month: months[Number(month) - 1] ?? month, year } : undefined;
}
