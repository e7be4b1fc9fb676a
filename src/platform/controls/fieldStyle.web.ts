import type { CSSProperties } from 'react';

/** The browser's own fields, a finger wide. */
export const fieldStyle: CSSProperties = {
  boxSizing: 'border-box',
  minHeight: 44,
  paddingInline: 12,
  border: '1px solid #c4c8cf',
  borderRadius: 10,
  backgroundColor: 'transparent',
  fontFamily: '-apple-system, BlinkMacSystemFont, "Segoe UI", Roboto, Helvetica, Arial, sans-serif', // as the texts beside them
  fontSize: 16,
};
