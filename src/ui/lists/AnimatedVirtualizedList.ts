import { VirtualizedList } from 'react-native';
import Animated from 'react-native-reanimated';

/** The toolkit's list, which also takes animated values and scroll handlers. */
export const AnimatedVirtualizedList = Animated.createAnimatedComponent(VirtualizedList);
