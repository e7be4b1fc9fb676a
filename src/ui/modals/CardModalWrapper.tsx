/*
 * Slides a card between a place below the window and its resting place as `modalState` changes.
 * The card stays mounted while closed, so its modal role and its hold on the focus are tied to the
 * open state instead of to mounting.
 */
import { type ReactNode, type RefObject, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';

import { BARHEIGHT, isAndroidEdgeToEdge, STATUS_BAR_HEIGHT } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { Animated, useAnimatedStyle, useSharedValue, withSpring } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';

import { useFocusInside } from '../sheets/useFocusInside';
import { ModalBgState } from './modalBgState';

/** How far below its full height the card stops. */
const rest = BARHEIGHT + (isAndroidEdgeToEdge ? 2 * STATUS_BAR_HEIGHT : 0);

/**
 * A hook can't be called conditionally, so it sits in a component that is mounted only while the
 * card is open.
 */
function KeepFocus({ card }: { card: RefObject<View | null> }) {
  useFocusInside(card);
  return null;
}

/** A card that springs up from below, over a screen in a `CardModalBG`. */
export function CardModalWrapper({
  modalState,
  style,
  children,
}: {
  modalState?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}) {
  const { bodyFrontBg: backgroundColor } = useTheme().colors;
  const card = useRef<View>(null);
  const isOpen = modalState === ModalBgState.open;
  const height = useWindowHeight();
  // One window height down, so the card is out of sight when first drawn, even if it is to open at
  // once.
  const offset = useSharedValue(height);
  useEffect(() => {
    // A state other than open or closed moves nothing. `height` is a dependency because a closed
    // card must follow the window: if that grew from 700 to 900, an offset of 700 would leave 200
    // points in view.
    if (modalState === ModalBgState.open) offset.set(withSpring(rest));
    else if (modalState === ModalBgState.closed) offset.set(withSpring(height));
  }, [modalState, offset, height]);
  const springing = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));
  return (
    <Animated.View
      ref={card}
      role="dialog"
      aria-modal={isOpen}
      tabIndex={-1}
      style={[styles.card, { backgroundColor }, springing, style]}
    >
      {children}
      {isOpen ? <KeepFocus card={card} /> : null}
    </Animated.View>
  );
}

/**
 * The card is as tall as its container but stops `rest` lower, so that much hangs below the edge;
 * the same bottom padding keeps the content above it.
 */
const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    width: '100%',
    height: '100%',
    zIndex: 100,
    overflow: 'hidden',
    borderTopStartRadius: 10,
    borderTopEndRadius: 10,
    paddingBottom: rest,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
