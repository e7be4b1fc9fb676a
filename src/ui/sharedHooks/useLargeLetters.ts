import { labelTextScale } from '@/config/theme/dimensions';
import { useTextScale } from '@/config/theme/windowSize';

/** Whether the member reads in letters so large that two texts side by side would be cut to a few of them each. */
export const useLargeLetters = (): boolean => useTextScale() >= labelTextScale;
