import type { RefObject } from 'react';
import type { View } from 'react-native';

import { useCoverOverPage } from './CoveredPage';

/** iPhones keep a screen reader inside by themselves (`aria-modal`), Android only if nothing else can be read. */
export const useFocusInside = (_view: RefObject<View | null>) => useCoverOverPage();
