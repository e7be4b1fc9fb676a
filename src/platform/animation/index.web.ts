export { Easing } from 'react-native';
export { withDelay, withRepeat, withSequence, withSpring, withTiming } from './animations.web';
export { Animated } from './components.web';
export {
  cancelAnimation,
  scheduleOnRN,
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useDerivedValue,
  useFrameCallback,
  useScrollOffset,
  useSharedValue,
} from './hooks.web';
export { Extrapolation, interpolate, interpolateColor } from './interpolation.web';
export type { SharedValue } from './values.web';
/** Where a component takes what `useAnimatedStyle` makes. */
export type AnimatedStyle<S> = S;
