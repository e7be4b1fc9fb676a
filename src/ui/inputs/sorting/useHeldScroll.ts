import type { RefObject } from 'react';
import type { View } from 'react-native';

/** On phones a drag keeps its finger by itself. */
export const useHeldScroll = (_view: RefObject<View | null>, _isHeld: () => boolean) => undefined;
