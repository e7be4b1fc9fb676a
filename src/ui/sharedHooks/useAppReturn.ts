import { useIsFocused } from '@react-navigation/native';

import { useReturns } from './useReturns';

/** The same for whoever doesn't know whether it is in front. */
export const useAppReturn = (onReturn: () => void): void => useReturns(useIsFocused(), onReturn);
