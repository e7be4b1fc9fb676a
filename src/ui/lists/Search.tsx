/*
 * Draws a text field with a magnifier, a button that clears it, room for an advanced search, and a
 * cancel label that slides in from the side. Text and focus are kept by `useSearchField`, which
 * also stands between the typed text and the owner's search term. Focus on the field or on the
 * cancel label sets one animated value, from which the widths, opacities and the shift are
 * derived. A shared height from outside can fold the field away, its content fading first.
 */
import { type ReactNode, type Ref, useEffect, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import type { Translate } from '@/common/text';
import { barTextScale } from '@/config/theme/dimensions';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { getExternalCodeSetup } from '@/hooks/registry';
import {
  Animated,
  type AnimatedStyle,
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { keyboard } from '@/platform/keyboard';
import { languages } from '@/platform/languages';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { between } from '../header/scrollMotion';
import { Icon } from '../icons/Icon';
import { CancelSearchButton } from './CancelSearchButton';
import { useSearchField } from './useSearchField';

/**
 * The field's usual height and the upper end of the fade in `useFocusMotion`; `ListSearch` opens
 * its field to the same value.
 */
export const SEARCH_HEIGHT = 36;

export interface SearchProps {
  searchTerm?: string; // as the owner has it
  setSearchTerm(text: string): void; // 300 ms after the last change
  inputProps?: TextInputProps & { searchOpenedCallback?(): void; searchClosedCallback?(): void };
  containerStyle?: StyleProp<AnimatedStyle<ViewStyle>>;
  renderAdvancedSearch?: (() => ReactNode) | null;
  colors: ThemeColors;
  t: Translate;
  lightStyle?: boolean; // for a dark ground
  innerRef?: Ref<TextInput>;
  onDone?(): void;
  animatedHeight?: SharedValue<number>;
  autoFocus?: boolean;
  dismissKeyboardOnCancel?: boolean;
  cancelSearchTextStyle?: StyleProp<TextStyle>;
  searchToggled?: boolean;
}

const glyph = { fontIconName: 'search', weight: 400 };

/**
 * Colours from the external setup win over the theme for text and placeholder, whatever the
 * ground. The ground itself comes from the theme alone.
 */
function searchColors(colors: ThemeColors, isLight: boolean | undefined) {
  const custom = getExternalCodeSetup().cssApi.customColors;
  return {
    text: custom.searchColor ?? (isLight ? colors.lightSearchColor : colors.searchColor),
    placeholder:
      custom.searchPlaceholderColor ??
      (isLight ? colors.searchPlaceholderLightColor : colors.searchPlaceholderColor),
    ground: isLight ? colors.lightSearchBg : colors.searchBgColor,
  };
}

/** The field narrows while it has the focus, and the cancel label slides in beside it. */
function useFocusMotion(isFocused: boolean, labelWidth: number, height: SharedValue<number> | undefined) {
  const active = useSharedValue(0);
  // Runs from wherever the value stands, so a quick change of focus turns the motion round without
  // a jump.
  useEffect(() => {
    active.set(withTiming(isFocused ? 1 : 0, { duration: 400, easing: Easing.inOut(Easing.ease) }));
  }, [isFocused, active]);
  // A `translateX` isn't mirrored for right-to-left languages as `start` and `end` are, so its
  // sign has to be turned by hand.
  const side = languages.isRTL() ? -1 : 1;
  // With a label 100 wide, the spacer grows from 0 to 110 and narrows the field by as much. The
  // label starts 140 points outside, is at 50 when the value reaches 0.8 and rests at 0, becoming
  // visible only from the half on. The advanced search has faded by 0.3 and given up its 20 points
  // by 0.5, before the label shows. Under a shared height the content is at half opacity at 33.5
  // points and gone at 31; at exactly 0 it counts as opaque, but the box then has no height to
  // show it.
  return {
    box: useAnimatedStyle(() => ({ height: height ? height.value : SEARCH_HEIGHT })),
    room: useAnimatedStyle(() => ({ width: between(active.value, [0, 1], [0, labelWidth + 10]) })),
    content: useAnimatedStyle(() => ({
      opacity: height?.value ? interpolate(height.value, [31, SEARCH_HEIGHT], [0, 1]) : 1,
    })),
    advanced: useAnimatedStyle(() => ({
      opacity: between(active.value, [0, 0.3], [1, 0]),
      width: between(active.value, [0, 0.5], [20, 0]),
    })),
    label: useAnimatedStyle(() => ({
      opacity: between(active.value, [0.5, 1], [0, 1]),
      transform: [
        { translateX: side * between(active.value, [0, 0.8, 1], [labelWidth + 40, labelWidth / 2, 0]) },
      ],
    })),
  };
}

/** The app's search field. */
export function Search(props: SearchProps) {
  const { searchTerm, inputProps = {}, colors, t, animatedHeight, renderAdvancedSearch } = props;
  // Focus handlers and callbacks are taken out so that the rest can be spread onto the input
  // without getting round the guards there.
  const { searchOpenedCallback, searchClosedCallback, onFocus, onBlur, ...input } = inputProps;
  const { global } = useTheme();
  const field = useSearchField({
    searchTerm,
    setSearchTerm: props.setSearchTerm,
    searchToggled: props.searchToggled,
    searchOpenedCallback,
    searchClosedCallback,
  });
  // A first guess, until the label has been measured; longer translations then set the real width,
  // and the motion follows it.
  const [labelWidth, setLabelWidth] = useState(100);
  const [isCancelFocused, setCancelFocused] = useState(false); // by the Tab key
  // Moving from the field to the cancel label with the keyboard blurs the field. Without the
  // second flag the label would slide away just as it is reached.
  const isActive = field.isFocused || isCancelFocused;
  const motion = useFocusMotion(isActive, labelWidth, animatedHeight);
  const look = searchColors(colors, props.lightStyle);
  const placeholder = input.placeholder ?? t('common:searchPlaceholder');
  // Dismisses the keyboard unless the owner passes exactly `false`, then tells the owner, and
  // empties the text last. The search stays mounted or not as `onDone` decides.
  const cancel = () => {
    if (props.dismissKeyboardOnCancel !== false) keyboard.dismiss();
    props.onDone?.();
    field.setText('');
    setCancelFocused(false); // a press has focused it
  };
  // Props on the input follow a fixed order: the caller's `input` replaces the defaults above it,
  // but the value, the handlers and the ref below it can't be replaced. Only the style is mixed,
  // with the caller's part last. The clear button goes by the owner's `searchTerm`, not by the
  // typed text, so it appears once the term has reached the owner.
  return (
    <Animated.View style={[styles.row, clipped, props.containerStyle]}>
      <Animated.View style={[styles.box, { backgroundColor: look.ground }, motion.box]}>
        <Animated.View style={[styles.glyph, motion.content]}>
          <Icon icon={glyph} size={17} tintColor={look.placeholder} />
        </Animated.View>
        <Animated.View style={[styles.field, motion.content]}>
          <TextInput
            aria-label={placeholder}
            autoCapitalize="none"
            autoCorrect
            returnKeyType="done"
            underlineColorAndroid="transparent"
            placeholderTextColor={look.placeholder}
            {...input}
            ref={props.innerRef}
            value={field.text}
            onChangeText={text => {
              field.setText(text);
              // A handler from the caller is called besides the field's own, with each change as
              // it is typed.
              input.onChangeText?.(text);
            }}
            onFocus={event => {
              // The flag is read before it is set, so a repeated focus event doesn't reach the
              // caller a second time.
              if (!field.isFocused) onFocus?.(event);
              field.setFocused(true);
            }}
            onBlur={event => {
              // The same guard for blur: it is passed on only if a focus came before.
              if (field.isFocused) onBlur?.(event);
              field.setFocused(false);
            }}
            placeholder={placeholder}
            maxFontSizeMultiplier={barTextScale}
            autoFocus={props.autoFocus}
            style={[global.searchBarText, styles.input, { color: look.text }, input.style]}
          />
        </Animated.View>
        {searchTerm ? (
          <CancelSearchButton size={9} color={look.placeholder} onPress={() => field.setText('')} />
        ) : null}
        {typeof renderAdvancedSearch === 'function' ? (
          <Animated.View style={[styles.advanced, motion.advanced]}>{renderAdvancedSearch()}</Animated.View>
        ) : null}
      </Animated.View>
      <Animated.View style={motion.room} />
      <Animated.View
        aria-hidden={!isActive}
        onLayout={event => setLabelWidth(event.nativeEvent.layout.width)}
        style={[styles.cancel, motion.label]}
      >
        <AppTouchableOpacity
          tabIndex={isActive ? 0 : -1}
          hitSlop={20}
          onFocus={() => setCancelFocused(true)}
          onBlur={() => setCancelFocused(false)}
          onPress={cancel}
        >
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={barTextScale}
            style={[global.cancelSearch, props.cancelSearchTextStyle]}
          >
            {t('common:cancelSearch')}
          </Text>
        </AppTouchableOpacity>
      </Animated.View>
    </Animated.View>
  );
}

/** Browsers would scroll the page sideways to the focused label, which comes from outside. Phones know no such style. */
const clipped = { overflowX: 'clip' } as unknown as ViewStyle;

/**
 * The cancel label is out of the layout and takes no space; the animated spacer beside the box
 * makes room for it. The input's text starts at 33, clear of the glyph, which ends at 9 + 17 = 26.
 * `minWidth: 0` lets the input shrink below its natural width in browsers.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
    borderRadius: 10,
    paddingEnd: 10,
  },
  glyph: { position: 'absolute', start: 9, width: 17, height: 16, justifyContent: 'center' },
  field: { flex: 1, alignSelf: 'stretch' }, // the glass lies below it: a tap there is one on the field
  input: { minWidth: 0, paddingStart: 33, outlineStyle: 'solid', outlineWidth: 0 },
  advanced: { marginStart: 5 },
  cancel: { position: 'absolute', end: 0 },
});
