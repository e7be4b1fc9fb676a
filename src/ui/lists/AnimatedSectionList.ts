/*
 * Wraps the toolkit's section list so that it takes animated values.
 */
import { SectionList } from 'react-native';

import { Animated } from '@/platform/animation';

export const AnimatedSectionList = Animated.createAnimatedComponent(SectionList);
