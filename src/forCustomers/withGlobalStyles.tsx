/*
 * Two wrappers that hand theme values to components as props. `withGlobalStyles` gives a fixed
 * selection of what `useTheme` returns, while `withColors` gives only the colours, taken from
 * `useColors`. In both, the values given here win over the caller's props of the same name.
 */
import type { ComponentType } from 'react';

import type { GlobalStyle, ThemeColors } from '@/config/theme/globalStyle';
import { useColors } from '@/navigation/screenProps';
import { useTheme } from '@/store/useTheme';

/**
 * To hand over another part of the theme, add its name here and in the object below.
 */
type Given = Pick<
  GlobalStyle,
  | 'global'
  | '_globalStyles'
  | 'colors'
  | 'htmlStyles'
  | 'htmlStylesCss'
  | 'typography'
  | 'htmlAdjustedCss'
  | 'htmlContentCss'
  | 'tagsStyles'
  | 'calcFontSize'
  | 'baseFontStyle'
>;

/** For components of a customer's code; the app's own use `useTheme`. */
export function withGlobalStyles<P extends object>(Component: ComponentType<P & Given>): ComponentType<P> {
  return function WithGlobalStyles(props: P) {
    const theme = useTheme();
    // Copied name by name, so that other parts of the theme don't reach the component as stray
    // props. The annotation makes the compiler refuse a name that `Given` lacks.
    const given: Given = {
      global: theme.global,
      _globalStyles: theme._globalStyles,
      colors: theme.colors,
      htmlStyles: theme.htmlStyles,
      htmlStylesCss: theme.htmlStylesCss,
      typography: theme.typography,
      htmlAdjustedCss: theme.htmlAdjustedCss,
      htmlContentCss: theme.htmlContentCss,
      tagsStyles: theme.tagsStyles,
      calcFontSize: theme.calcFontSize,
      baseFontStyle: theme.baseFontStyle,
    };
    // Spread last, so a caller can't override a style through props.
    return <Component {...props} {...given} />;
  };
}

/** The colours of the screen take the place of any that the caller gives. */
export function withColors<P extends object>(
  Component: ComponentType<P & { colors: ThemeColors }>,
): ComponentType<P> {
  // The hook is called on every render, without a condition, as React requires.
  return function WithColors(props: P) {
    return <Component {...props} colors={useColors()} />;
  };
}
