import { useWindowDimensions } from 'react-native';

import { labelTextScale } from '@/config/theme/dimensions';

/** Whether the member reads in letters so large that two texts side by side would be cut to a few of them each. */
export const useLargeLetters = (): boolean => useWindowDimensions().fontScale >= labelTextScale;
