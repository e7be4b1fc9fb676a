import type { TextStyle } from 'react-native';

import type { BrandingStyles } from '@/config/build/types';

import { field, filter, hookApi } from '../define';

export type Colors = Readonly<Record<string, string | undefined>>;
type StyleValue = TextStyle | ((colors: Colors) => TextStyle);

/** Colours and named styles. */
export const createCssApi = () =>
  hookApi(
    {
      inputColors: field<Colors | null>(null),
      /** Changes the style sheet of the site's HTML. */
      filterContentCss: filter<(css: string, typography: BrandingStyles['typography']) => string>(),
    },
    {
      newGlobalStyles: field<Record<string, { style: StyleValue; replace?: boolean }>>({}),
      customColors: field<Colors>({}),
      auth: field<{ style?: string }>({}),
    },
    api => ({
      /** Lays the style over the app's of that name, or takes its place. */
      addGlobalStyle(name: string, style: StyleValue, replace?: boolean) {
        api.newGlobalStyles[name] = { style, replace };
      },
      /** Replaces the colours of an earlier call. */
      addCustomColors(colors: Colors) {
        api.customColors = colors;
      },
      /** "light-content" gives the sign-in screens light text. */
      setAuthStyle(style: string) {
        api.auth.style = style;
      },
    }),
  );
