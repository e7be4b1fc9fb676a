declare module 'react-native-web/dist/exports/createElement' {
  import type { ReactElement } from 'react';

  /** Draws an HTML element with the toolkit's styles. */
  const createElement: (type: string, props: Record<string, unknown>) => ReactElement;
  export default createElement;
}
