export {
  default as Animated,
  cancelAnimation,
  Easing,
  Extrapolation,
  interpolate,
  interpolateColor,
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useDerivedValue,
  useFrameCallback,
  useScrollOffset,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
export type { AnimatedStyle, SharedValue } from 'react-native-reanimated';
export { scheduleOnRN } from 'react-native-worklets';
