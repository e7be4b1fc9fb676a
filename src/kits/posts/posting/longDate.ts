import { formatDate } from '@/common/dates';

/**
 * Reads a long date and time as the app writes them, in the phone's zone: "March 5, 2025 3:07 PM". Readers that follow a
 * pattern stumble over inflected months and words for the time of day; writing the few dates that the numbers allow doesn't.
 */
export function readLongDate(text: string, language: string | null | undefined): Date | undefined {
  const write = formatDate(language, false, 'LLL', false, true);
  const numbers = (text.match(/\d+/g) ?? []).map(Number);
  const [hour = NaN, minute = NaN] = numbers.splice(-2);
  const year = numbers.find(number => number > 999) ?? NaN;
  const days = numbers.filter(number => number !== year);
  for (let month = 0; month < 12; month++)
    for (const day of days)
      for (const hours of [hour, (hour + 12) % 24]) {
        const date = new Date(year, month, day, hours, minute);
        if (write(date) === text) return date;
      }
  return undefined;
}
