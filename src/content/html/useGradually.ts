import { useDeferredValue, useMemo } from 'react';

import { truncateHtml } from '@/common/html';

const mostElements = 2000; // drawn in one go
const firstLetters = 1500; // more than a screen

const isHeavy = (html: string) =>
  html.length > mostElements * 4 && html.split(/<\w/, mostElements + 1).length > mostElements;

/** Of a text with thousands of marks or cells the beginning comes at once, the rest while the page answers already. */
export function useGradually(html: string): string {
  const beginning = useMemo(() => (isHeavy(html) ? truncateHtml(html, firstLetters) : html), [html]);
  const shown = useDeferredValue(html, beginning);
  return beginning === html ? html : shown;
}
