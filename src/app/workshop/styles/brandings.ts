import { staticConfig } from '@/config/build/staticConfig';
import type { BrandingStyles } from '@/config/build/types';

const standard = staticConfig.styles;
const withColors = (colors: BrandingStyles['colors']): BrandingStyles => ({
  ...standard,
  colors: { ...standard.colors, ...colors },
});

/** Sites as different as they come. */
export const brandings: Readonly<Record<string, BrandingStyles>> = {
  Standard: standard,
  Night: withColors({
    bodyBg: '#101418',
    bodyFrontBg: '#1b2127',
    borderColor: '#37414b',
    primaryColor: '#6cb8ff',
    headerBg: '#161b20',
    headerColor: '#f2f5f7',
    headerIconColor: '#6cb8ff',
    bottomTabsBg: '#161b20',
    bottomTabsColor: '#a7b3be',
    bottomTabsActiveColor: '#6cb8ff',
    primaryButtonBg: '#6cb8ff',
    primaryButtonColor: '#0b1a28',
    secondaryButtonBg: '#2a333c',
    secondaryButtonColor: '#cfe6fb',
    textColor: '#e3e9ee',
    headingsColor: '#ffffff',
    descTextColor: '#b4bfc9',
    descLightTextColor: '#8d9aa6',
    androidStatusBgColor: '#161b20',
  }),
  Garden: {
    ...withColors({
      bodyBg: '#f4f7ee',
      primaryColor: '#2f6b3a',
      headerBg: '#2f6b3a',
      headerColor: '#ffffff',
      headerIconColor: '#f7e8a4',
      primaryButtonBg: '#2f6b3a',
      secondaryButtonBg: '#e2ecd3',
      secondaryButtonColor: '#2f6b3a',
      textColor: '#27311f',
      headingsColor: '#1c2616',
    }),
    typography: {
      ...standard.typography,
      bodyText: { family: 'Georgia', scale: 105 },
      appHeadings: { family: 'Georgia', scale: 115 },
    },
  },
};
