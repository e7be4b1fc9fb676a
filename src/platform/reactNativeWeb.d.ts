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
