/*
 * Puts an icon, or a spinner while loading, into a touchable that the caller may replace, with
 * optional text after it. The touchable gets the press handling and the outer styles; an inner
 * view, animated if the caller passes a style for it, holds the content. Without a handler or
 * while loading, the button is disabled by default.
 */
import type { ComponentType, ReactNode } from 'react';
import {
  ActivityIndicator,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { Animated, type AnimatedStyle } from '@/platform/animation';
import type { GlyphName } from '@/ui/icons/glyphs/names';

import { Icon, type IconProps, type IconRecord } from '../icons/Icon';
import { AppTouchableOpacity, type TouchableProps } from './AppTouchableOpacity';

interface Props extends Omit<TouchableProps, 'style' | 'children' | 'onPress'> {
  icon?: IconRecord | null;
  fontIconName?: GlyphName;
  size?: number;
  tintColor?: string;
  resizeMode?: IconProps['resizeMode'];
  rtlStyleFix?: IconProps['rtlStyleFix'];
  style?: StyleProp<ImageStyle>; // of the icon
  pressHandler?: () => void;
  loading?: boolean;
  touchableStyle?: StyleProp<ViewStyle>;
  /**
   * False draws the underlay too, since the code tests for a boolean; leave the prop out to have
   * none.
   */
  withUnderlay?: boolean; // given at all, there is one
  underlayTheme?: 'dark' | 'light';
  animatedProps?: StyleProp<AnimatedStyle<ViewStyle>>; // style of what is inside
  renderText?: () => ReactNode;
  TouchableComponent?: ComponentType<TouchableProps>;
  fixAlign?: boolean;
  fixAlignLeft?: boolean;
  fixAlignRight?: boolean;
}

/**
 * Used when the caller gives no underlayColor.
 */
const underlays = { dark: 'rgba(0,0,0,0.7)', light: 'rgba(255,255,255,0.9)' };

export function IconButton({
  icon,
  fontIconName,
  size,
  tintColor,
  resizeMode,
  rtlStyleFix,
  style,
  pressHandler,
  loading = false,
  touchableStyle,
  withUnderlay,
  underlayTheme = 'dark',
  underlayColor,
  renderText,
  animatedProps,
  TouchableComponent = AppTouchableOpacity,
  fixAlign,
  fixAlignLeft,
  fixAlignRight,
  ...rest
}: Props) {
  // Built once for the plain and the animated wrapper. Loading replaces just the icon; what
  // renderText returns stays visible.
  const content = (
    <>
      {loading ? (
        <ActivityIndicator size="small" color={tintColor} />
      ) : (
        <Icon
          icon={icon}
          fontIconName={fontIconName}
          size={size}
          tintColor={tintColor}
          resizeMode={resizeMode}
          rtlStyleFix={rtlStyleFix}
          styles={style}
        />
      )}
      {renderText?.()}
    </>
  );
  // The order matters twice. The underlay's 32 by 32 circle and the start margin come after
  // touchableStyle and win over it: the margin is -10 for fixAlign, else 20 for fixAlignLeft, else
  // 0. The remaining props come last, so a disabled passed by the caller replaces the computed
  // one, even while loading. The handler is wrapped so that it gets no press event.
  return (
    <TouchableComponent
      activeOpacity={1}
      disabled={!pressHandler || loading}
      onPress={pressHandler && (() => pressHandler())}
      underlayColor={underlayColor}
      hitSlop={4}
      style={[
        styles.touchable,
        touchableStyle,
        typeof withUnderlay === 'boolean' && [
          styles.underlay,
          { backgroundColor: underlayColor ?? underlays[underlayTheme] },
        ],
        renderText && styles.row,
        { marginStart: fixAlign ? -10 : fixAlignLeft ? 20 : 0 },
        fixAlignRight && styles.alignEnd,
      ]}
      {...rest}
    >
      {animatedProps ? (
        <Animated.View style={[styles.content, animatedProps]}>{content}</Animated.View>
      ) : (
        <View style={styles.content}>{content}</View>
      )}
    </TouchableComponent>
  );
}

const styles = StyleSheet.create({
  touchable: { padding: 5 },
  underlay: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row' },
  alignEnd: { marginEnd: -10 },
  content: { flexDirection: 'row', alignItems: 'center' },
});
