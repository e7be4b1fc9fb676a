/*
 * Lays out a screen's top row and keeps the title centred between two side parts of unequal width.
 * The side parts report their widths on layout, the hook keeps them in state, and from them come
 * the title's margins and a spacer on the narrower side. What stands at the right goes through
 * AuthWrapper, which decides what guests get.
 */
import { type ReactNode, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { GlobalStyles } from '@/config/theme/globalStyle';
import { Animated, type AnimatedStyle } from '@/platform/animation';

import { AuthWrapper, type GuestAction } from '../guests/AuthWrapper';

interface Props {
  global: GlobalStyles;
  headerLeft?: ReactNode;
  headerTitle?: ReactNode;
  headerRight?: ReactNode;
  headerBgColor?: string; // of the header's own by default, on which its icons can be read
  style?: StyleProp<AnimatedStyle<ViewStyle>>;
  innerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<ViewStyle>;
  headerLeftStyle?: StyleProp<ViewStyle>;
  headerRightStyle?: StyleProp<ViewStyle>;
  expended?: boolean; // as showHeaderRightAlways
  showHeaderRightAlways?: boolean; // also to guests
  headerRightAuthWrapperProps?: { actionOnGuestLogin?: GuestAction; handledOnPressHandler?: () => void };
}

const buttonWidth = 48;
const gap = 8;

/** Keeps the title clear of what stands beside it: in the middle, as long as it fits there. */
function useTitlePlace() {
  // Both sides start at the least width, so a title between small buttons needs no second render.
  const [{ left, right }, setWidths] = useState({ left: buttonWidth, right: buttonWidth });
  const measure =
    (side: 'left' | 'right') =>
    ({ nativeEvent }: LayoutChangeEvent) => {
      // Rounding up keeps fractions of a point from cutting into the title: 90.2 counts as 91,
      // while 33.4 counts as 48.
      const width = Math.max(buttonWidth, Math.ceil(nativeEvent.layout.width));
      // Returning the same object for an unchanged width lets React skip the render, so layout
      // events cannot feed a loop.
      setWidths(before => (before[side] === width ? before : { ...before, [side]: width }));
    };
  const place: ViewStyle = {
    flexShrink: 1,
    maxWidth: '100%',
    marginStart: gap + left,
    marginEnd: gap + right,
  };
  // With left 48 and right 90 the margins are 56 and 98. A spacer of 42 before the title makes it
  // 98 on both sides, which centres it. Equal widths need no spacer.
  const balance = <View style={[styles.balance, { width: Math.abs(left - right) }]} />;
  return { measure, place, before: left < right && balance, after: left > right && balance };
}

/** The row at the top of a screen: left part, title, right part. */
export function Header(props: Props) {
  const { global, headerBgColor } = props;
  const isForAll = props.expended || props.showHeaderRightAlways;
  const { measure, place, before, after } = useTitlePlace();
  // Without a title there is nothing to keep clear, so the sides go unmeasured.
  const onLayoutOf = (side: 'left' | 'right') => (props.headerTitle ? measure(side) : undefined);
  return (
    <Animated.View
      style={[
        global.row,
        global.fakeHeader,
        styles.row,
        headerBgColor !== undefined && { backgroundColor: headerBgColor },
        props.style,
      ]}
    >
      <View style={[styles.inner, props.innerStyle]}>
        <View onLayout={onLayoutOf('left')} style={[global.headerButtonLeft, props.headerLeftStyle]}>
          {props.headerLeft}
        </View>
        {before}
        <View style={[global.headerCustomTitle, props.titleStyle, place]}>{props.headerTitle}</View>
        {after}
        <View onLayout={onLayoutOf('right')} style={[global.headerButtonRight, props.headerRightStyle]}>
          <AuthWrapper actionOnGuestLogin={isForAll ? null : 'hide'} {...props.headerRightAuthWrapperProps}>
            {props.headerRight}
          </AuthWrapper>
        </View>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', paddingHorizontal: 10, overflow: 'hidden' },
  inner: { flex: 1, height: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  balance: { flexShrink: 1_000_000, pointerEvents: 'none' }, // A title that needs the room gets all of it.
});
