import { Text, type TextProps } from 'react-native';

import { useLines } from './sharedHooks/useLines';

/** A text that may be cut off: `lines` holds for normal letters. */
export const ShortText = ({ lines, ...props }: TextProps & { lines: number }) => (
  <Text {...props} numberOfLines={useLines(lines)} />
);
