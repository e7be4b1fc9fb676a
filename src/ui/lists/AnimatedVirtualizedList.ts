import { VirtualizedList } from 'react-native';

import { Animated } from '@/platform/animation';

/** The toolkit's list, which also takes animated values and scroll handlers. */
export const AnimatedVirtualizedList = Animated.createAnimatedComponent(VirtualizedList);
