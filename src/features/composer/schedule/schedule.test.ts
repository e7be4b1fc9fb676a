/*
 * Checks the rules for the day and time of a scheduled post against fixed moments, so the results
 * don't depend on when the tests run. Most rows chain a start with one pick and compare the
 * combined Date.
 */
import { combined, earliestTime, lastDay, pickDay, pickTime, startTimes } from './scheduleTimes';

/**
 * Months count from zero: 10 is November. The 30 seconds show where a date part comes from, since
 * combining replaces only hours and minutes.
 */
const noon = new Date(2025, 10, 30, 12, 20, 30);
const lateEvening = new Date(2025, 10, 30, 23, 20);
const tomorrow = new Date(2025, 11, 1, 9, 0);

// The fourth row passes tomorrow as the present, so 30 November counts as another day and keeps
// 9:00.
test.each([
  ['the next hour, without a schedule', startTimes(null, noon), new Date(2025, 10, 30, 13, 20, 30)],
  ['tomorrow, when the next hour is', startTimes(null, lateEvening), new Date(2025, 11, 1, 0, 20)],
  ['the schedule that is there', startTimes(tomorrow, noon), tomorrow],
  [
    'another day at the same time',
    pickDay(startTimes(tomorrow, noon), noon, tomorrow),
    new Date(2025, 10, 30, 9, 0, 30),
  ],
  [
    'today: the next hour again',
    pickDay(startTimes(tomorrow, noon), noon, noon),
    new Date(2025, 10, 30, 13, 20, 30),
  ],
  [
    'the next hour, for a time of today that is over or about to be',
    pickTime(startTimes(null, noon), new Date(2025, 10, 30, 13, 0), noon),
    new Date(2025, 10, 30, 13, 20, 30),
  ],
  [
    'an early time of another day',
    pickTime(startTimes(tomorrow, noon), new Date(2025, 10, 30, 7, 0), noon),
    new Date(2025, 11, 1, 7, 0),
  ],
])('a schedule starts with %s', (_name, times, expected) => expect(combined(times)).toEqual(expected));

test('today offers times from the next hour on, other days all; three months ahead at most', () => {
  expect(earliestTime({ date: noon, time: noon }, noon)).toEqual(new Date(2025, 10, 30, 13, 20, 30));
  expect(earliestTime({ date: tomorrow, time: noon }, noon)).toBeUndefined();
  // Three months after 30 November would be 30 February; 2026 has 28 days there, so the date rolls
  // over to 2 March.
  expect(lastDay(noon)).toEqual(new Date(2026, 2, 2, 12, 20, 30));
});
