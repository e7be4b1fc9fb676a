import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Phones put a screen reader back by themselves. */
export const useFocusReturn = (_screen: RefObject<View | null>, _isShown: boolean): void => undefined;
