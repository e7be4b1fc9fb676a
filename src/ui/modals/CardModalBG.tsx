/*
 * Dims and shrinks its children when `modalState` turns to open, and restores them when it turns
 * to closed; another state leaves them as they are. An effect animates two shared values, and one
 * animated style derives opacity, scale and rounded top corners from them.
 */
import { type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { isAndroidEdgeToEdge } from '@/config/theme/dimensions';
import {
  Animated,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from '@/platform/animation';
import { device } from '@/platform/device';
import { useTheme } from '@/store/useTheme';

import { ModalBgState } from './modalBgState';

interface Props {
  modalState?: string;
  enabled?: boolean; // false keeps the look of the moment
  disableScaling?: boolean; // only dims
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

function cardScale(): number {
  if (device.os === 'ios') return device.notch ? 0.9 : 0.89;
  return isAndroidEdgeToEdge ? 0.925 : 0.95;
}
const scaleOfCard = cardScale();

/** A screen that steps back like a card while a sheet lies over it. */
export function CardModalBG({ modalState, enabled = true, disableScaling = false, style, children }: Props) {
  const { bodyFrontBg: backgroundColor } = useTheme().colors;
  const scale = useSharedValue(1);
  const opacity = useSharedValue(1);
  useEffect(() => {
    // Since `enabled` is not a dependency, switching it while a sheet is open has no effect until
    // `modalState` or `disableScaling` changes.
    if (!enabled) return;
    if (modalState === ModalBgState.open) {
      scale.set(withTiming(disableScaling ? 1 : scaleOfCard, { duration: 300 }));
      opacity.set(withSpring(0.5));
    } else if (modalState === ModalBgState.closed) {
      scale.set(withTiming(1, { duration: 300 }));
      opacity.set(withSpring(1));
    }
  }, [modalState, disableScaling]); // oxlint-disable-line react/exhaustive-deps -- `enabled` alone moves nothing
  const stepping = useAnimatedStyle(() => {
    // The corners follow the scale and need no animation of their own: with a card scale of 0.9,
    // the radius is 10 at 0.9, 5 at 0.95 and 0 at 1. With `disableScaling` from the start the
    // scale stays 1 and the corners stay square.
    const radius = interpolate(scale.value, [scaleOfCard, 1], [10, 0]);
    return {
      opacity: opacity.value,
      transform: [{ scale: scale.value }],
      borderTopLeftRadius: radius,
      borderTopRightRadius: radius,
    };
  });
  return (
    <Animated.View style={[styles.card, { backgroundColor }, stepping, style]}>{children}</Animated.View>
  );
}

const styles = StyleSheet.create({ card: { flex: 1, overflow: 'hidden' } });
