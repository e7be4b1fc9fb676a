import type { ViewStyle } from 'react-native';

import { isTabletOrIPad } from '@/platform/device';

/** Where the sign-in's pages have their content: so many points from the sides of a phone. */
export const doorColumn = (side: number): ViewStyle => ({
  flexGrow: 1,
  width: '100%',
  maxWidth: 680,
  alignSelf: 'center',
  paddingHorizontal: isTabletOrIPad() ? 110 : side,
});
