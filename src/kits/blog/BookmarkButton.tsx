/*
 * Shows a bookmark button that changes at once on a press and follows the caller's value
 * afterwards. BookmarkButton holds the state, the bounce and the lock, and passes finished props
 * to Bookmark or to the component that a customer registered under hookApi. A press marks itself
 * in a ref, flips the state and calls onPress; the effect that follows the state change then
 * starts the bounce. The lock is shared by all buttons of the module.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { FXIconVariants } from '@/common/iconVariants';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import {
  type AnimatedStyle,
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from '@/platform/animation';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import type { GlyphName } from '@/ui/icons/glyphs/names';

interface Props {
  item: { id: Id };
  itemName?: string; // for readers, where several stand in a list
  /**
   * Missing counts as not saved.
   */
  is_bookmarked?: boolean;
  onPress?(): void;
  /**
   * Without isFocused the screen counts as focused.
   */
  navigation: { isFocused?(): boolean };
  disableBouncingAnimation?: boolean;
  inActiveColor?: string;
  activeColor?: string;
  size?: number;
  withUnderlay?: boolean;
  underlayTheme?: 'dark' | 'light';
  fixAlignRight?: boolean;
  hookApi?: 'blogApi' | 'blogSingleApi';
}

/**
 * What Bookmark and a customer's component both receive, so a change here reaches code beyond this
 * module.
 */
interface DrawnProps {
  global: GlobalStyles;
  styles: { bookmarkContainer: ViewStyle };
  onPress(): void;
  hitSlop: { top: number; bottom: number; left: number; right: number };
  animatedStyle: AnimatedStyle<ViewStyle>;
  fixAlignRight?: boolean;
  itemName?: string;
  bookmarked: boolean;
  fontIconName: GlyphName;
  fontIconVariant: (typeof FXIconVariants)[keyof typeof FXIconVariants];
  tintColor: string;
  withUnderlay?: boolean;
  underlayTheme: 'dark' | 'light';
  size: number;
  navigation: Props['navigation'];
}

/**
 * The spoken label names what a press will do, not the present state: a saved item reads as the
 * one to remove.
 */
export const Bookmark = (props: DrawnProps) => (
  <View style={props.styles.bookmarkContainer}>
    <IconButton
      accessibilityLabel={[t(props.bookmarked ? 'bookmark:remove' : 'bookmark:add'), props.itemName]
        .filter(Boolean)
        .join(', ')}
      icon={{ fontIconName: props.fontIconName, fontIconVariant: props.fontIconVariant }}
      tintColor={props.tintColor}
      size={props.size}
      activeOpacity={0.5}
      hitSlop={props.hitSlop}
      pressHandler={props.onPress}
      animatedProps={props.animatedStyle}
      fixAlignRight={props.fixAlignRight}
      withUnderlay={props.withUnderlay}
      underlayTheme={props.underlayTheme}
      touchableStyle={styles.touchable}
    />
  </View>
);

/**
 * Ends before the bounce does, which takes 2 × 250 = 500 ms.
 */
const lockTime = 400; // ms
/**
 * Time for one half of the bounce, up or down.
 */
const bounce = { duration: 250 };
const hitSlop = { top: 5, bottom: 5, left: 5, right: 5 };
/**
 * Bookmark reads bookmarkContainer from its props, so the key must exist even though it is empty.
 */
const drawnStyles = { bookmarkContainer: {} };

/** The item that was pressed last: its buttons on all screens rest for a moment. */
let locked: Props['item']['id'] | null = null;

/** Keeps an item among the saved ones. It shows the new state at once; the caller does the work. */
export function BookmarkButton(props: Props) {
  const { item, is_bookmarked: given = false, navigation, disableBouncingAnimation = false } = props;
  const { global, colors } = useTheme();
  const [bookmarked, setBookmarked] = useState(given);
  // The value given last time. Comparing against it, and not against bookmarked, keeps a press
  // visible while the caller still gives the old value. If that becomes true and then false again
  // after a failure, the button follows both times.
  const [before, setBefore] = useState(given);
  if (before !== given) {
    setBefore(given);
    setBookmarked(given);
  }

  const scale = useSharedValue(1);
  // Tells a change made by a press here from one that came through the props, which shouldn't
  // bounce.
  const isPressed = useRef(false);
  // Runs on mount too, where the ref is still false and nothing moves. It clears the ref each
  // time, so that one press can't make a later change bounce.
  useEffect(() => {
    if (isPressed.current && navigation.isFocused?.() !== false)
      scale.set(withSequence(withTiming(2, bounce), withTiming(1, bounce)));
    isPressed.current = false;
  }, [bookmarked, navigation, scale]);
  // At rest the value is 1: full opacity and usual size. At 1.5 it gives 0.75 and 1.25, at the
  // peak of 2 it gives 0.5 and 1.5.
  const animatedStyle = useAnimatedStyle(() => ({
    opacity: interpolate(scale.value, [1, 2], [1, 0.5], Extrapolation.CLAMP),
    transform: [{ scale: interpolate(scale.value, [0, 1, 2], [0.5, 1, 1.5], Extrapolation.CLAMP) }],
  }));

  const press = () => {
    if (locked !== item.id) {
      // Set before the state changes, because the effect reads it after the next render.
      isPressed.current = !disableBouncingAnimation;
      setBookmarked(!bookmarked);
      props.onPress?.();
    }
    // Without the animation no lock is set, so presses in quick succession all count.
    if (disableBouncingAnimation) return;
    locked = item.id;
    setTimeout(() => {
      locked = null;
    }, lockTime);
  };
  // The variant and the colour both follow bookmarked, so they turn in the same render as the
  // press.
  return (
    <HookComponent
      Custom={getHookApiByName(props.hookApi)?.BookmarkComponent}
      Default={Bookmark}
      global={global}
      styles={drawnStyles}
      onPress={press}
      hitSlop={hitSlop}
      animatedStyle={animatedStyle}
      fixAlignRight={props.fixAlignRight}
      itemName={props.itemName}
      bookmarked={bookmarked}
      fontIconName="bookmark"
      fontIconVariant={bookmarked ? FXIconVariants.filled : FXIconVariants.lined}
      tintColor={
        bookmarked ? (props.activeColor ?? colors.linkColor) : (props.inActiveColor ?? colors.textIconColor)
      }
      withUnderlay={props.withUnderlay || undefined}
      underlayTheme={props.underlayTheme ?? 'light'}
      size={props.size ?? 20}
      navigation={navigation}
    />
  );
}

/**
 * An icon of 20 gets a box of at least 34, and the hitSlop of 5 on each side brings the area to
 * 44.
 */
const styles = StyleSheet.create({
  touchable: { minWidth: 34, minHeight: 34, alignItems: 'center', justifyContent: 'center' },
});
