import { t } from '@/config/languages/i18n';

const units = new Set(['seconds', 'minutes', 'hours', 'days', 'weeks']);

/** How long a quiz or an assignment may take; the site names the unit by its code word: "minutes", "Days". */
export function durationText(value: number | string, unit = ''): string {
  const name = unit.toLowerCase().replace(/s?$/, 's');
  return units.has(name) ? t(`course:${name}`, { count: Number(value) }) : `${value} ${unit}`.trim();
}
