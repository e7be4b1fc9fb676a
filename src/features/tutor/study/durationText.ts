import { t } from '@/config/languages/i18n';

const units = ['seconds', 'minutes', 'hours', 'days', 'weeks'] as const;

/** How long a quiz or an assignment may take; the site names the unit by its code word: "minutes", "Days". */
export function durationText(value: number | string, unit = ''): string {
  const name = units.find(each => each === unit.toLowerCase().replace(/s?$/, 's'));
  return name ? t(`course:${name}`, { count: Number(value) }) : `${value} ${unit}`.trim();
}
