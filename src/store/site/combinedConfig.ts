import { processColor } from 'react-native';

import { contrastOf, TEXT_CONTRAST } from '@/common/colors';
import { fromPhp } from '@/common/records';
import type { BrandingStyles, ConfigRecord, Typography } from '@/config/build/types';
import type { TranslationTables } from '@/config/languages/types';
import type { BrandingRecord, SettingsRecord } from '@/records/settings';

const images = [
  'login_logo',
  'login_background_img',
  'register_background_img',
  'home_screen_logo_v1',
  'drawer_background_img',
  'splash_screen_img',
] as const;

const isAddress = (value: unknown) =>
  typeof value === 'string' && /^[a-z][\w+.-]*:\/\/[^/?#\s]+/i.test(value);
/** Navigation can't draw anything with another. */
const isColor = (value: unknown): value is string =>
  typeof value === 'string' && typeof processColor(value) === 'number';
const isTypography = (value: unknown): value is Typography =>
  typeof (value as Typography | null)?.family === 'string';

/** Entries of the site that make no sense leave the build's own in place, one by one. */
const good = <T>(entries: object | undefined, test: (value: unknown) => value is T): Record<string, T> =>
  Object.fromEntries(
    Object.entries(entries ?? {}).filter(([name, value]) => name !== '__proto__' && test(value)),
  ) as Record<string, T>;

function combinedStyles(styles: ConfigRecord['styles'], branding: BrandingRecord): ConfigRecord['styles'] {
  const { colors, typography, authStyle, gutenberg_classes: classes, ...others } = branding.styles ?? {};
  const isKnownStyle = authStyle === 'dark' || authStyle === 'light';
  const { fonts: _buildFonts, ...rest } = styles;
  return {
    ...rest,
    ...others,
    ...(classes && { gutenberg_classes: fromPhp(classes) as Record<string, string> }),
    // The site's branding is the only source of fonts.
    ...(branding.fonts && { fonts: fromPhp(branding.fonts) as NonNullable<BrandingStyles['fonts']> }),
    colors: { ...styles.colors, ...good(colors, isColor) },
    typography: { ...styles.typography, ...good(typography, isTypography) },
    ...((isKnownStyle || styles.authStyle) && {
      authStyle: isKnownStyle ? (authStyle as 'dark' | 'light') : styles.authStyle,
    }),
  };
}

const doors = [
  ['authTextColor', 'authBgColor', 'login_background_img'],
  ['regTextColor', 'regBgColor', 'register_background_img'],
] as const;

/** Sites choose the letters of their sign-in for its picture. Without one they must be read on its plain ground. */
function withoutLostLetters(
  styles: ConfigRecord['styles'],
  pictures: Pick<ConfigRecord, (typeof images)[number]>,
): ConfigRecord['styles'] {
  const { colors } = styles;
  const lost = doors.flatMap(([text, ground, picture]) =>
    pictures[picture] || contrastOf(colors[text], colors[ground] ?? colors.bodyFrontBg) >= TEXT_CONTRAST
      ? []
      : [text as string],
  );
  return {
    ...styles,
    colors: Object.fromEntries(Object.entries(colors).filter(([name]) => !lost.includes(name))),
  };
}

/** The build's configuration with the site's branding over it. */
export function getCombinedConfig<C extends ConfigRecord>(config: C, settings: SettingsRecord): C {
  try {
    const branding = settings.branding ?? {};
    const { vimeo: _vimeo, splash_spinner_color: _color, ...rest } = config;
    const pictures = Object.fromEntries(
      images.map(name => [name, isAddress(branding[name]) ? branding[name] : config[name]]),
    ) as Pick<ConfigRecord, (typeof images)[number]>;
    return {
      ...(rest as C),
      ...pictures,
      // The member's choice goes before the site's: dates are written in the language of all other texts.
      language: settings.config?.language || settings.language || config.language,
      ...(settings.vimeo && { vimeo: settings.vimeo }),
      ...(branding.splash_spinner_color && { splash_spinner_color: branding.splash_spinner_color }),
      splash_show_spinner: branding.splash_show_spinner === true,
      styles: withoutLostLetters(combinedStyles(config.styles, branding), pictures),
    };
  } catch {
    return config;
  }
}

/** The built-in texts with the site's own over them, language by language. */
export function getCombinedTranslations(
  builtIn: TranslationTables,
  languages: SettingsRecord['languages'],
): TranslationTables {
  try {
    const tables = Object.entries(fromPhp(languages)).map(([code, table]) => [
      code,
      { ...builtIn[code], ...table },
    ]);
    return { ...builtIn, ...Object.fromEntries(tables) };
  } catch {
    return builtIn;
  }
}
