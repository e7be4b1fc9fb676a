import type { TextStyle } from 'react-native';

import { isColorDark } from '@/common/colors';

/** Light letters stand on a dark ground. */
export const isLightText = ({ color }: TextStyle): boolean =>
  typeof color === 'string' && !isColorDark(color);
