const unitSeconds: Readonly<Record<string, number>> = {
  minutes: 60,
  hours: 3600,
  days: 86_400,
  weeks: 604_800,
};

export const timeToSeconds = (time: number | string, type: string): number =>
  (Number.parseInt(String(time), 10) || 0) * (unitSeconds[type] ?? 1);

const pad = (count: number) => (count < 10 ? `0${count}` : String(count));

/** What is left, in the units that suit the limit. */
export function timeText(left: number /* seconds */, type: string): string {
  if (type === 'seconds') return `${pad(left)}s`;
  const hasDays = type === 'weeks' || type === 'days';
  const hasHours = hasDays || type === 'hours';
  const rest = hasDays ? left % 86_400 : left;
  const days = hasDays ? `${pad(Math.floor(left / 86_400))}d ` : '';
  const hours = hasHours ? `${pad(Math.floor(rest / 3600))}h ` : '';
  const minutes = pad(Math.floor((hasHours ? rest % 3600 : rest) / 60));
  return `${days}${hours}${minutes}m ${pad(left % 60)} s`;
}
