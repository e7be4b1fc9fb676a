import { device } from '@/platform/device';

/** Roles of text; the site's branding gives each a font family and a scale. */
export const Typographies = {
  bodyText: 'bodyText',
  appHeaderTitle: 'appHeaderTitle',
  appHeadings: 'appHeadings',
  appTabBar: 'appTabBar',
  appMenus: 'appMenus',
} as const;

export type TypographyName = keyof typeof Typographies;

/** "Default" is the phone's own font. */
export const defaultFamilyCheck = (family: string): string | undefined =>
  family === 'Default' ? (device.os === 'ios' ? 'System' : undefined) : family;

/** Traditional-Chinese Noto fonts need taller lines on Android. */
export const isCJKFont = (family = ''): boolean => /Noto(Sans|Serif)TC/i.test(family);
