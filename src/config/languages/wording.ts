import { i18n, t } from './i18n';

let decimals: { language?: string; sign: string } = { sign: '.' };

/** Digits stay Latin everywhere, as the site writes them. */
function decimalSign(): string {
  const { language } = i18n;
  if (decimals.language === language) return decimals.sign;
  let sign = '.';
  try {
    sign = new Intl.NumberFormat(`${language}-u-nu-latn`).format(0.5).replace(/\d/g, '') || sign;
  } catch {
    // An old phone may not know the language.
  }
  decimals = { language, sign };
  return sign;
}

/** A number as the member's language writes it, with the decimals that it comes with: "4,3". */
export const numberText = (value: number | string): string => String(value).replaceAll('.', decimalSign);

/** "75%", "75 %". */
export const percentText = (value: number | string): string =>
  t('common:percent', { value: numberText(value) });

type SizeUnit = 'bytes' | 'KB' | 'MB' | 'GB' | 'TB';

/** "2.5 MB", "2,5 Mo". */
export const sizeText = (value: number | string, unit: SizeUnit): string =>
  t(`common:size_${unit}`, { value: numberText(value) });

/** A size that the site has written in English: "20 KB" is "20 Ko". Others stay as they are. */
export function siteSizeText(size: string): string {
  const [, value = '', unit] = /^([\d.]+) ?(bytes|[KMGT]B)$/.exec(size) ?? [];
  return unit ? sizeText(value, unit as SizeUnit) : size;
}

/** Names in a row: "Ana, Ben". */
export const listText = (items: readonly string[]): string => items.join(t('common:listSeparator'));

/** A name that stands by itself in front of the next one: "Boats,". */
export const beforeNext = (name: string): string => t('common:beforeNext', { name });

/** "and" between two names. The Arabic word is written onto the next one. */
export const between = (word: string): string => (word === 'و' ? ` ${word}` : ` ${word} `);

/** What stands before a value, with the blank that follows: "Time: ", "Durée : ". */
export const withColon = (label: string): string => t('common:withColon', { label });
