declare module 'react-native-web' {
  import type { ReactElement } from 'react';

  /** Draws an HTML element with the toolkit's styles. */
  export const unstable_createElement: (
    type: string,
    props: Record<string, unknown>,
    options?: { writingDirection: 'ltr' | 'rtl' },
  ) => ReactElement;
  export const useLocaleContext: () => { direction: 'ltr' | 'rtl' };
}

declare module 'react-native-web/dist/exports/StyleSheet/preprocess' {
  const preprocess: (style: Record<string, unknown>) => Record<string, unknown>;
  export default preprocess;
}

declare module 'react-native-web/dist/exports/StyleSheet/compiler/createReactDOMStyle' {
  const createReactDOMStyle: (style: Record<string, unknown>, isInline: boolean) => Record<string, string>;
  export default createReactDOMStyle;
}
