import type { ViewStyle } from 'react-native';

/** Where the sign-in's pages have their content: so many points from the sides of a phone. */
export const doorColumn = (side: number): ViewStyle => ({
  flexGrow: 1,
  width: '100%',
  maxWidth: 460 + 2 * side,
  alignSelf: 'center',
  paddingHorizontal: side,
});
