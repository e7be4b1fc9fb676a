import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { isInPortraitMode } from '@/common/orientation';
import { DEVICE_HEIGHT } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { Animated, type AnimatedStyle } from '@/platform/animation';

import { AuthWrapper, type GuestAction } from '../guests/AuthWrapper';
import { useOrientation } from '../sharedHooks/useOrientation';

interface Props {
  global: GlobalStyles;
  headerLeft?: ReactNode;
  headerTitle?: ReactNode;
  headerRight?: ReactNode;
  headerBgColor?: string;
  style?: StyleProp<AnimatedStyle<ViewStyle>>;
  innerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<ViewStyle>;
  headerLeftStyle?: StyleProp<ViewStyle>;
  headerRightStyle?: StyleProp<ViewStyle>;
  expended?: boolean; // as showHeaderRightAlways
  showHeaderRightAlways?: boolean; // also to guests
  headerRightAuthWrapperProps?: { actionOnGuestLogin?: GuestAction; handledOnPressHandler?: () => void };
  rotateHeaderOnOrientationChange?: boolean;
}

/** As wide as the screen is after the phone has been turned. */
function RotatingRow({ style, children }: { style: Props['style']; children?: ReactNode }) {
  const { orientation } = useOrientation(false);
  const width = isInPortraitMode(orientation) ? undefined : DEVICE_HEIGHT;
  return <Animated.View style={[style, width !== undefined && { width }]}>{children}</Animated.View>;
}

/** The row at the top of a screen: left part, title, right part. */
export function Header(props: Props) {
  const { global, headerBgColor = 'transparent', rotateHeaderOnOrientationChange } = props;
  const Row = rotateHeaderOnOrientationChange ? RotatingRow : Animated.View;
  const isForAll = props.expended || props.showHeaderRightAlways;
  return (
    <Row style={[global.row, global.fakeHeader, styles.row, { backgroundColor: headerBgColor }, props.style]}>
      <View style={[styles.inner, props.innerStyle]}>
        <View style={[global.headerButtonLeft, props.headerLeftStyle]}>{props.headerLeft}</View>
        <View style={[global.headerCustomTitle, props.titleStyle]}>{props.headerTitle}</View>
        <View style={[global.headerButtonRight, props.headerRightStyle]}>
          <AuthWrapper actionOnGuestLogin={isForAll ? null : 'hide'} {...props.headerRightAuthWrapperProps}>
            {props.headerRight}
          </AuthWrapper>
        </View>
      </View>
    </Row>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', paddingHorizontal: 10, overflow: 'hidden' },
  inner: { flex: 1, height: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});
