/*
 * Wraps a list row so that a placeholder can stand in for it. The row's kind is chosen first, then
 * the component, and `showLoader` decides at each render which of the two is drawn.
 */
import type { ComponentType } from 'react';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { listParts } from '@/ui/lists/listParts';

/** Rows that have a placeholder. */
export const LoadingItemType = Object.freeze({ message: 'message' } as const);

interface LoaderProps {
  colors: ThemeColors;
  global: GlobalStyles;
  navigation?: object;
  showLoader?: boolean;
  loaderDelay?: number; // ms
}

/** Shows a faded row until the real one has its data. */
export const withFadingLoader =
  (type: string) =>
  <P extends object>(
    Row: ComponentType<P & Pick<LoaderProps, 'colors' | 'global'>>,
  ): ComponentType<P & LoaderProps> =>
    function WithFadingLoader({ showLoader, loaderDelay, navigation, ...rest }: P & LoaderProps) {
      // `showLoader`, `loaderDelay` and `navigation` have been taken out by now, so the row gets
      // none of them.
      if (!showLoader) return <Row {...(rest as unknown as P & Pick<LoaderProps, 'colors' | 'global'>)} />;
      // Looked up while rendering, not on import, so the placeholder is whichever one `listParts`
      // holds at that moment.
      const { FadingMessageItem } = listParts;
      // Another kind of row, or a missing placeholder, leaves the place empty while loading.
      if (type !== LoadingItemType.message || !FadingMessageItem) return null;
      const { colors, global } = rest as Pick<LoaderProps, 'colors' | 'global'>;
      return (
        <FadingMessageItem colors={colors} global={global} navigation={navigation} delay={loaderDelay} />
      );
    };
