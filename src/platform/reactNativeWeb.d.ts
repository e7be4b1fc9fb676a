declare module 'react-native-web/dist/exports/createElement' {
  import type { ReactElement } from 'react';

  /** Draws an HTML element with the toolkit's styles. */
  const createElement: (
    type: string,
    props: Record<string, unknown>,
    options?: { writingDirection: 'ltr' | 'rtl' },
  ) => ReactElement;
  export default createElement;
}

declare module 'react-native-web/dist/exports/useLocaleContext' {
  const useLocaleContext: () => { direction: 'ltr' | 'rtl' };
  export default useLocaleContext;
}
