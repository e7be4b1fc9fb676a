/*
 * Derives several brandings from the configured one, changing colours and, for one of them, fonts
 * as well.
 */
import { staticConfig } from '@/config/build/staticConfig';
import type { BrandingStyles } from '@/config/build/types';
import { sampleBrands } from '@/config/theme/sampleBrands';

const standard = staticConfig.styles;
/**
 * The later spread wins: given colours replace the standard ones, and those not given stay
 * standard.
 */
const withColors = (colors: BrandingStyles['colors']): BrandingStyles => ({
  ...standard,
  colors: { ...standard.colors, ...colors },
});

/** Sites as different as they come. */
export const brandings: Readonly<Record<string, BrandingStyles>> = {
  Standard: standard,
  Dark: withColors(sampleBrands.dark),
  Loud: {
    ...withColors(sampleBrands.loud),
    typography: {
      ...standard.typography,
      bodyText: { family: 'Georgia', scale: 105 },
      appHeadings: { family: 'Georgia', scale: 115 },
    },
  },
  Pale: withColors(sampleBrands.pale),
};
