import { fonts } from '@/platform/fonts';

import type { ConfigRecord } from '../build/types';
import { defaultFamilyCheck } from './typographies';

let available: readonly string[] = [];

/** Families that aren't on the phone become its own font. */
export const fontFamilyMappingFunction = (family = 'Default'): string | undefined =>
  defaultFamilyCheck(available.includes(family) ? family : 'Default');

const known = /^[1-9]00$|^bold$/;

/** For customers' code. */
export const fontWeightMappingFunction = (weight: unknown = 'normal'): string =>
  known.test(String(weight)) ? String(weight) : 'normal';

/** Asks the phone which of the configuration's fonts it has. */
export async function initializeAvailableFonts({
  styles,
}: Pick<ConfigRecord, 'styles'>): Promise<readonly string[]> {
  const families = Object.values(styles.typography).map(({ family }) => family);
  const names = [...new Set(families.filter(family => typeof family === 'string'))];
  const isInstalled = await fonts.installed(names);
  available = names.filter((_, at) => isInstalled[at]);
  return available;
}
