/*
 * Turns what Apple and Google say about subscription periods into one Period shape, and that into
 * translated text. Apple gives a number and a unit in separate fields, Google a code such as "P1M"
 * inside the pricing phases that the offers module picks. Periods then pass through
 * getIAPDurationText, or through getIntroductoryText for the first weeks or months, and an
 * unusable period ends as an empty text or null.
 */
import type { Translate } from '@/common/text';
import { device } from '@/platform/device';

import type { StoreProduct } from '../data/products';
import {
  getFirstPricingPhases,
  getOfferBilingPeriod,
  getPricingPhase,
  getSubscriptionBilingPeriod,
} from './offers';

export interface Period {
  number: number;
  unit: string | undefined;
}

/** The same length in two forms: by itself, and inside a sentence. */
export interface DurationText {
  standalone: string;
  embedded: string;
}

export const IAPDurationUnitsIOS = { day: 'DAY', week: 'WEEK', month: 'MONTH', year: 'YEAR' } as const;
/**
 * Lower case, as parseAndroidPeriodAndroid returns its units, while Apple's are in capitals. A
 * unit in the other store's spelling finds no text.
 */
export const IAPDurationUnitsAndroid = { day: 'day', week: 'week', month: 'month', year: 'year' } as const;

const unitNames = ['Day', 'Week', 'Month', 'Year'] as const;

const unitsByLetter: Readonly<Record<string, string>> = { D: 'day', W: 'week', M: 'month', Y: 'year' };

/**
 * On Android this is the first phase that isn't free, so undefined for an offer with free phases
 * only.
 */
export const getPrice = (entry: StoreProduct): string | undefined =>
  device.os === 'ios' ? entry.localizedPrice : getPricingPhase(entry)?.formattedPrice;

export function hasTrial(entry: StoreProduct | null | undefined): boolean {
  if (device.os === 'ios') return entry?.introductoryPricePaymentModeIOS === 'FREETRIAL';
  return getFirstPricingPhases(entry) === 'Free';
}

/** "P3M" is three months. */
export function parseAndroidPeriodAndroid(period: string | undefined): Period {
  // Zero is the mark of a missing period: getIntroductoryText takes it for "no text".
  if (!period) return { number: 0, unit: 'month' };
  return { number: parseInt(period.slice(1, -1), 10), unit: unitsByLetter[period.slice(-1)] };
}

/** How often a subscription is paid. */
export function getPaymentPeriod(entry: StoreProduct): Period | undefined {
  const { subscriptionPeriodNumberIOS: count, subscriptionPeriodUnitIOS: unit } = entry;
  // Apple's "0" is a string and therefore truthy, so it has to be ruled out by itself.
  if (unit && count && count !== '0') {
    const number = parseInt(count, 10);
    // Seven days are shown as one week: "7" and "DAY" become 1 and "WEEK", which reads "every
    // week".
    return number === 7 && unit === IAPDurationUnitsIOS.day
      ? { number: 1, unit: IAPDurationUnitsIOS.week }
      : { number, unit };
  }
  const period = device.os === 'android' ? getSubscriptionBilingPeriod(entry) : undefined;
  // The shortest code with a number in it has three characters, such as "P1M".
  return period && period.length > 2 ? parseAndroidPeriodAndroid(period) : undefined;
}

/** Empty for what has no period, and for units that the phone's store doesn't know. */
export function getIAPDurationText({
  t,
  unit,
  number,
}: { t: Translate } & Partial<Period>): DurationText | '' {
  const units = device.os === 'ios' ? IAPDurationUnitsIOS : IAPDurationUnitsAndroid;
  const name = unitNames.find(each => units[each.toLowerCase() as Lowercase<typeof each>] === unit);
  if (!name) return '';
  const key = `inAppPurchases:duration${name}` as const;
  const suffix = device.os === 'ios' ? 'IOS' : 'Android';
  const values = name === 'Year' ? {} : { count: number };
  return { standalone: t(`${key}${suffix}`, values), embedded: t(`${key}Embedded${suffix}`, values) };
}

export const getPaymentDuration = (entry: StoreProduct, t: Translate): DurationText | '' =>
  getIAPDurationText({ t, ...getPaymentPeriod(entry) });

/** How long the first, cheaper period lasts. */
export function getIntroductoryText(entry: StoreProduct, t: Translate): string | null {
  // A missing count on iOS becomes NaN and a missing free phase on Android becomes 0; both are
  // falsy, so the text is null.
  const { number, unit } =
    device.os === 'ios'
      ? {
          number: parseInt(entry.introductoryPriceNumberOfPeriodsIOS ?? '', 10),
          unit: entry.introductoryPriceSubscriptionPeriodIOS,
        }
      : parseAndroidPeriodAndroid(getOfferBilingPeriod(entry));
  // Capitals make "week" from Android and "WEEK" from Apple end in the same translation key.
  const name = Object.values(IAPDurationUnitsIOS).find(each => each === unit?.toUpperCase());
  return number && name ? t(`inAppPurchases:introductory${name}`, { count: number }) : null;
}
