import type { CSSProperties } from 'react';

/** The browser's own fields, a finger wide. */
export const fieldStyle: CSSProperties = {
  boxSizing: 'border-box',
  minHeight: 44,
  paddingInline: 12,
  border: '1px solid #c4c8cf',
  borderRadius: 10,
  backgroundColor: 'transparent',
  fontFamily: 'system-ui, sans-serif',
  fontSize: 16,
};
