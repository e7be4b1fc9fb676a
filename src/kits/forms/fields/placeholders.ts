import dayjs from 'dayjs';

import type { Translate } from '@/common/text';

import type { FormField } from './formField';

export const getInputPlaceholder = (item: string, kind?: 'select', t?: Translate): string =>
  t ? t(kind === 'select' ? 'common:select' : 'common:enter', { item }) : item;

/** First and last day that a date field takes: those of the years on offer, of which the latest comes first. */
export function getMinMaxDateSelection({ options }: Pick<FormField, 'options'>, format?: string) {
  const years = options && 'year' in options ? options.year : undefined;
  const [latest, earliest] = [years?.[0], years?.at(-1)];
  if (!latest || !earliest) return { minDate: undefined, maxDate: undefined };
  const day = (year: string, month: number, date: number) =>
    dayjs(new Date(Number(year), month, date)).format(format);
  return { minDate: day(earliest.name, 0, 1), maxDate: day(latest.name, 11, 31) };
}

export const getSocialPlaceholder = (network: string, t: Translate): string =>
  t('profile:enterSocialUrl', { url: network.toLowerCase() });
