/*
 * Checks the date texts against a frozen clock, with the languages loaded beforehand. Rows hold
 * functions instead of results, because the table is built before `beforeAll` has set the clock
 * and loaded the languages. The calendar test moves the clock to a local time, and `afterEach`
 * puts it back to `now`.
 */
import { loadDateLocale } from './dateLocales';
import {
  durationToDaysHours,
  formatDate,
  formatDateFunction,
  getLocalizedDateFormatter,
  getUTCDateTime,
  isPollClosed,
  transformDuration,
} from './dates';
import type { Translate } from './text';

const now = new Date('2024-03-05T07:04:09Z');
/**
 * It lies 16 hours after `now` and close to midnight: shown in a zone well east of UTC it would
 * already be 6 March, so the rows that expect the 5th also prove that the text stays in UTC.
 */
const date = '2024-03-05T23:04:09'; // the site's dates have no zone and mean UTC
const [minute, hour, day] = [60_000, 3_600_000, 86_400_000];
/**
 * Negative values give times to come, as the rows for polls need them.
 */
const ago = (ms: number) => new Date(now.getTime() - ms);
/**
 * "polls:" has six characters, so `charAt(6)` is the first letter of the unit: "polls:days" gives
 * "d".
 */
const t = ((key: string) =>
  ({ 'polls:closed': 'Closed', 'polls:left': 'left' })[key] ?? key.charAt(6)) as Translate;

beforeAll(async () => {
  // The frozen `Date` makes ages exact to the millisecond. `nextTick` and `setImmediate` stay
  // real, so that asynchronous work waiting on them isn't held up by the fake timers.
  jest.useFakeTimers({ now, doNotFake: ['nextTick', 'setImmediate'] });
  // "xx" matches no language and loads nothing, which leaves its row to fall back to English.
  await Promise.all(['ar', 'de', 'fr', 'pt_BR', 'no', 'zh-hans', 'zh-hant', 'xx'].map(loadDateLocale));
});
afterEach(() => jest.setSystemTime(now));
afterAll(() => jest.useRealTimers());

// A poll with 2 days and 5 minutes left has 2885 minutes: 2 days, 48 % 24 = 0 hours and 5 minutes.
// Only leading zeros are dropped, hence "2d 0h 5m". Elapsed time instead takes two neighbouring
// units and then drops a zero, so a day and a minute is "1 day ago".
test.each<[what: string, result: () => unknown, expected: unknown]>([
  ['3 seconds', () => formatDate('en')(ago(3000)), 'a few seconds ago'],
  ['10 seconds', () => formatDate('en_US')(ago(10_000)), '10 seconds ago'],
  ['10 seconds in German', () => formatDate('de')(ago(10_000)), 'vor 10 Sekunden'],
  ['55 seconds', () => formatDate('en')(ago(55_000)), 'a minute ago'],
  ['a clock that is behind', () => formatDate('en')(ago(-20_000)), 'a few seconds ago'],
  ['days to come', () => formatDate('en')(ago(-2 * day)), 'in 2 days'],
  ['3 hours', () => formatDate('de_AT')('2024-03-05T04:04:09'), 'vor 3 Stunden'],
  [
    'two, some and many in Arabic',
    () => [2, 5, 14].map(days => formatDate('ar')(ago(days * day))),
    ['منذ يومين', 'منذ 5 أيام', 'منذ 14 يومًا'],
  ],
  ['numbers', () => formatDate('en', false)(date), '03/05/2024'],
  ['long', () => formatDate('pt_BR', false, 'LL')(date), '5 de março de 2024'],
  [
    'languages that sites name otherwise',
    () => ['no', 'zh-hans', 'zh-hant', 'zh_SG'].map(code => formatDate(code, false, 'MMMM', true)(date)),
    ['mars', '三月', '三月', '三月'],
  ],
  ['short month', () => formatDate('en', false, 'll')(date), 'Mar 5, 2024'],
  [
    'the first in French',
    () => ['2026-12-01', '2026-12-11'].map(formatDate('fr_CA', false, 'll')),
    ['1er déc. 2026', '11 déc. 2026'],
  ],
  ['time', () => formatDate('en', false, 'LT')(date), '11:04 PM'],
  ['own pattern in an unknown language', () => formatDate('xx', false, 'D/MMM', true)(date), '5/Mar'],
  ['no pattern', () => Date.parse(formatDate('en', false, '')(date)), Date.parse(`${date}Z`)],
  ['no date', () => formatDate('en', false)('soon'), 'soon'],
  ['never', () => formatDate('en')('0000-00-00 00:00:00'), ''],
  ['no date', () => formatDate('en')(undefined as never), ''],
  ['localized, no date', () => getLocalizedDateFormatter('en')('soon', 'fromNow'), ''],
  ['localized pattern', () => getLocalizedDateFormatter('de')(now, 'format', 'MMMM'), 'März'],
  ['UTC', () => getUTCDateTime(now), '2024-03-05T07:04:09'],
  [
    'seconds',
    () => [125, 360_000, -1, NaN].map(formatDateFunction),
    ['00:02:05', '100:00:00', '00:00:00', '00:00:00'],
  ],
  ['poll that ends now', () => [isPollClosed(now), transformDuration(now, t)], [true, 'Closed']],
  ['30 minutes left', () => transformDuration(ago(-30 * minute), t), '30m left'],
  ['days left', () => transformDuration(ago(-2 * day - 5 * minute), t), '2d 0h 5m left'],
  [
    'elapsed',
    () =>
      [3 * hour + 5 * minute, 8 * day + 5 * hour, day + minute, 14 * day, 7 * day, 90_000, 5000].map(
        durationToDaysHours,
      ),
    [
      '3 hours, 5 minutes ago',
      '1 week, 1 day ago',
      '1 day ago',
      '2 weeks ago',
      '1 week ago',
      '1 minute ago',
      '1 minute ago',
    ],
  ],
])('%s', (_what, result, expected) => expect(result()).toEqual(expected));

test('the calendar counts the days of the phone’s own zone', () => {
  // Built from local parts, this is 7 in the morning of 5 March in whatever zone the test runs.
  jest.setSystemTime(new Date(2024, 2, 5, 7));
  // The numbers count days back: 3 is Saturday 2 March, and -3 is 8 March.
  const texts = [0, 1, -1, 3, -3, 30].map(days =>
    getLocalizedDateFormatter('en')(new Date(2024, 2, 5 - days, 7), 'calendar', {
      sameDay: '[today]',
      lastDay: () => 'yesterday',
      nextDay: '[tomorrow]',
      lastWeek: 'ddd',
      sameElse: 'll',
    }),
  );
  // 8 March counts as `nextWeek`, for which no format is given, so it is written with `sameElse`,
  // as is 4 February, 30 days back.
  expect(texts).toEqual(['today', 'yesterday', 'tomorrow', 'Sat', 'Mar 8, 2024', 'Feb 4, 2024']);
});
