import { SectionList } from 'react-native';
import Animated from 'react-native-reanimated';

export const AnimatedSectionList = Animated.createAnimatedComponent(SectionList);
