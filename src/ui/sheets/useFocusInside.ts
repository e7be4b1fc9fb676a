import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Phones keep a screen reader inside by themselves (`aria-modal`). */
export const useFocusInside = (_view: RefObject<View | null>) => undefined;
