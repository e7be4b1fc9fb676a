/*
 * Shows an optional subtitle, a large title and an action at its side, and fades the whole block
 * by the list's scroll position. The title goes through HookComponent, which gets both the
 * component registered by external code and the default one, with the same props for either. The
 * action sits in an AuthWrapper, so guests see a user button in its place, even when there is no
 * renderAction.
 */
import { type ComponentProps, memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { capitalizeString } from '@/common/text';
import { barTextScale, GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import {
  Animated,
  type AnimatedStyle,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  withTiming,
} from '@/platform/animation';
import { languages } from '@/platform/languages';
import { useTheme } from '@/store/useTheme';

import { AuthWrapper } from '../guests/AuthWrapper';
import { SCROLL_RANGE } from '../scroll';
import { wholeLineScale } from '../wholeWords';

interface TitleProps {
  title: string;
  subtitle?: string;
  global: GlobalStyles;
  titleStyle: StyleProp<TextStyle>;
}

const titleSize = 34; // points, before the member's letters grow

export const HeaderScreenTitleComponent = ({ title, global, titleStyle }: TitleProps) => {
  // The window's width without the gutters on both sides. With the title and its size it sets the
  // limit up to which the member's text setting may enlarge the single line.
  const room = useWindowWidth() - 2 * GUTTER;
  return (
    <Text
      role="heading"
      numberOfLines={1}
      maxFontSizeMultiplier={wholeLineScale(title, room, titleSize, barTextScale)}
      style={[
        global.iosStyleScreenTitle,
        styles.title,
        titleStyle,
        !languages.isRTL() && styles.ltr,
        styles.fill,
      ]}
    >
      {title}
    </Text>
  );
};

interface Props {
  title: string;
  subTitle?: string;
  /**
   * Should be the same function from render to render: a new one redraws the block each time. A
   * change of style, titleStyle, scrollY or authWrapperProps alone isn't taken up, since the memo
   * doesn't compare them.
   */
  renderAction?(): ReactNode;
  scrollY: Readonly<SharedValue<number>>;
  style?: StyleProp<AnimatedStyle<ViewStyle>>;
  titleStyle?: StyleProp<TextStyle>;
  authWrapperProps?: ComponentProps<typeof AuthWrapper>;
}

const fade = { duration: 300, easing: Easing.linear }; // ms
/**
 * One shared object, so that a missing titleStyle doesn't give the title a new prop on every
 * render.
 */
const none = {};

function ListHeaderBlock({ title, subTitle, renderAction, scrollY, ...props }: Props) {
  const { global } = useTheme();
  // The opacity doesn't follow the finger: crossing SCROLL_RANGE starts a fade of its own to 0 or
  // back to 1. It is last in the style list, so it wins over an opacity in the given style.
  const fading = useAnimatedStyle(() => ({
    opacity: withTiming(scrollY.value < SCROLL_RANGE ? 1 : 0, fade),
  }));
  return (
    <Animated.View style={[props.style, fading]}>
      {subTitle ? <Text style={global.iosStyleScreenSubtitle}>{capitalizeString(subTitle)}</Text> : null}
      <View style={[global.row, styles.row]}>
        <HookComponent
          Custom={getExternalCodeSetup().indexScreenApiHooks.AnimatedListHeaderTitleComponent}
          Default={HeaderScreenTitleComponent}
          title={title}
          subtitle={subTitle}
          global={global}
          titleStyle={props.titleStyle ?? none}
        />
        <AuthWrapper actionOnGuestLogin="showUserIconPressAuthScreen" {...props.authWrapperProps}>
          {renderAction?.()}
        </AuthWrapper>
      </View>
    </Animated.View>
  );
}

/** The large title above a list; it fades as soon as the list has moved. */
export const AnimatedListHeader = memo(
  ListHeaderBlock,
  (before, now) =>
    before.title === now.title &&
    before.subTitle === now.subTitle &&
    before.renderAction === now.renderAction,
);

/**
 * For ltr the box starts 5 points earlier and is padded by the same 5, so the letters stay in
 * place with spare room before them.
 */
const styles = StyleSheet.create({
  row: { justifyContent: 'space-between', alignItems: 'center' },
  title: { alignSelf: 'stretch', textAlignVertical: 'bottom' },
  ltr: { paddingStart: 5, start: -5 },
  fill: { flex: 1 },
});
