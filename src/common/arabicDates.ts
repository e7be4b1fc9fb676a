import arabic from 'dayjs/locale/ar';

/** Two of a thing are one word, three to ten take another form than more. */
const counted = (two: string, few: string, many: string) => (count: number) =>
  count === 2 ? two : `${count} ${count > 2 && count < 11 ? few : many}`;

// The kit knows one form for all of them.
Object.assign(arabic.relativeTime, {
  mm: counted('دقيقتين', 'دقائق', 'دقيقة'),
  hh: counted('ساعتين', 'ساعات', 'ساعة'),
  dd: counted('يومين', 'أيام', 'يومًا'),
  MM: counted('شهرين', 'أشهر', 'شهرًا'),
  yy: counted('عامين', 'أعوام', 'عامًا'),
});
