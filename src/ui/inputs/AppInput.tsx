/*
 * Draws a text field with either a floating label or an icon, and an optional button that shows or
 * hides a secret. The caller owns the text; kept here are the focus, whether a secret is hidden,
 * and how far the label has risen. Focus raises the label, a text that arrives by itself lifts it
 * at once, and leaving an empty field lowers it. One factor, `scale`, stretches heights, paddings
 * and the label's way together, so that enlarged texts still fit.
 */
import { type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';
import {
  PixelRatio,
  Pressable,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { t } from '@/config/languages/i18n';
import { textRTLStyleFix } from '@/config/theme/rtl';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { device } from '@/platform/device';
import { useTheme } from '@/store/useTheme';

import { Icon, type IconRecord } from '../icons/Icon';
import { useLatest } from '../sharedHooks/useLatest';
import { useHintScale } from './useHintScale';

/**
 * What `ref` receives in place of the phone's input. Who needs the `TextInput` itself gets it
 * through `getInputRef`.
 */
export interface InputHandle {
  focus(): void;
  blur(): void;
  isFocused(): boolean;
  clear(): void;
}

/** What isn't named here goes to the phone's own input; its `onFocus` and `onBlur` take the place of ours. */
export interface AppInputProps extends TextInputProps {
  ref?: Ref<InputHandle>;
  labelStyle?: StyleProp<TextStyle>;
  inputWrapStyle?: StyleProp<ViewStyle>;
  focusColor?: string; // of the border
  blurColor?: string;
  bodyColor?: string; // behind the label
  icon?: IconRecord; // before the text, in place of the floating label
  tintColor?: string;
  eyeTintColor?: string;
  secureToggle?: boolean;
  /**
   * Lets the wrapper take the room its parent has instead of a computed height; without effect
   * beside an `icon`, where the wrapper has no height of its own.
   */
  fluidHeight?: boolean;
  calcFontSize?: (size: number) => number;
  disableLabelAnimation?: boolean;
  enableLocalValueState?: boolean; // the caller doesn't hand the text back as `value`
  getInputRef?: (input: TextInput | null) => void;
  onTextFocus?: NonNullable<TextInputProps['onFocus']>;
}

/**
 * How far the label rises, in points, at a `scale` of 1.
 */
const LABEL_HEIGHT = 22;
/**
 * Named by the state of the text, while the glyph shows what a press would do: a hidden text has
 * the open eye.
 */
const eyeGlyph = {
  hidden: { fontIconName: 'eye', weight: 400 },
  shown: { fontIconName: 'eye-slash', weight: 400 },
};
/**
 * Stands in for a missing `calcFontSize`, so sizes stay as they are.
 */
const same = (size: number) => size;

interface EyeProps {
  isHidden: boolean;
  onPress(): void;
  color?: string;
  height: number;
}

/**
 * The spoken label names the action, not the state, and changes along with the glyph.
 */
function EyeButton({ isHidden, onPress, color, height }: EyeProps) {
  return (
    <Pressable
      role="button"
      aria-label={t(isHidden ? 'login:showPassword' : 'login:hidePassword')}
      hitSlop={{ left: 5, right: 5 }}
      onPress={onPress}
      style={({ pressed }) => [styles.eye, { height }, pressed && styles.pressed]}
    >
      <Icon icon={isHidden ? eyeGlyph.hidden : eyeGlyph.shown} size={22} tintColor={color} />
    </Pressable>
  );
}

/** The label rests inside the empty field and floats above the text from the first focus on. */
function useFloatingLabel(hasText: boolean, calcFontSize: (size: number) => number, scale: number) {
  // 0 is at rest, 1 is floated. A field that starts with a text starts at 1, so its label doesn't
  // travel on the first drawing.
  const progress = useSharedValue(hasText ? 1 : 0);
  const [resting, floated] = [calcFontSize(16), calcFontSize(12)];
  // With `calcFontSize(16)` giving 18 and a phone factor of 1.2, `scale` is 1.125 * 1.2 = 1.35 and
  // the label rises 29.7 points.
  const way = LABEL_HEIGHT * scale;
  const move = (target: 0 | 1) => {
    if (progress.get() !== target) progress.set(withTiming(target, { duration: 150 }));
  };
  // A text can come without a focus: the phone fills in a password, or the site answers late.
  useEffect(() => {
    // Jumps without an animation, and merely upwards: a text that is emptied leaves the label
    // floating until the field loses focus.
    if (hasText && progress.get() === 0) progress.set(1);
  }, [hasText, progress]);
  // At rest the label lies beneath the input, whose `zIndex` is 2, and is lifted to the same level
  // as soon as it moves.
  const boxStyle = useAnimatedStyle(() => ({
    top: -way * progress.get(),
    zIndex: progress.get() === 0 ? 1 : 2,
  }));
  // Goes in a straight line between the two sizes: with 16 and 12, halfway up gives 0.5 * (12 -
  // 16) + 16 = 14.
  const textStyle = useAnimatedStyle(() => ({
    fontSize: progress.get() * (floated - resting) + resting,
  }));
  return { move, boxStyle, textStyle };
}

/** The app's text field. */
export function AppInput(props: AppInputProps) {
  const {
    ref,
    placeholder,
    labelStyle,
    inputWrapStyle,
    style,
    focusColor,
    blurColor,
    icon,
    tintColor,
    eyeTintColor = tintColor,
    secureTextEntry = false,
    secureToggle = false,
    multiline = false,
    fluidHeight = false,
    calcFontSize = same,
    disableLabelAnimation,
    enableLocalValueState,
    getInputRef,
    onTextFocus,
    ...native
  } = props;
  // Read here, yet still part of `native`, so the phone's input receives them as well.
  const { value, defaultValue, editable, numberOfLines, placeholderTextColor } = native;
  const { colors } = useTheme();
  const bodyColor = props.bodyColor ?? colors.bodyFrontBg;
  const [isFocused, setFocused] = useState(false);
  // `secureTextEntry` counts at the first drawing; from then on the eye button decides.
  const [isHidden, setHidden] = useState(secureTextEntry);
  // Without a floating label the placeholder goes to the phone's input, which otherwise gets an
  // empty one so that the hint isn't drawn twice.
  const hasLabel = !icon && !disableLabelAnimation;

  const input = useRef<TextInput | null>(null);
  const tellInput = useLatest(getInputRef);
  // React calls a changed ref function with null and then with the input again. Keeping this one
  // the same avoids that on each drawing, even if the caller writes `getInputRef` inline.
  const attach = useCallback(
    (attached: TextInput | null) => {
      input.current = attached;
      tellInput.current?.(attached);
    },
    [tellInput],
  );
  // Shared by the handle and a press on the label. A missing `editable` counts as true, as it does
  // for the phone's input.
  const focusInput = () => {
    if (editable !== false) input.current?.focus();
  };
  // Without a list of dependencies the handle is made anew with each drawing, so `focus` goes by
  // the current `editable`.
  useImperativeHandle(ref, () => ({
    focus: focusInput,
    blur: () => input.current?.blur(),
    isFocused: () => input.current?.isFocused() ?? false,
    clear: () => input.current?.clear(),
  }));

  // The field grows with the texts: with the branding's, and with those of the phone.
  const scale = Math.max(1, (calcFontSize(16) / 16) * PixelRatio.getFontScale());
  const label = useFloatingLabel(Boolean(value), calcFontSize, scale);
  const focus: TextInputProps['onFocus'] = event => {
    setFocused(true);
    label.move(1);
    onTextFocus?.(event);
  };
  // With a `defaultValue` the label stays up once raised: `value` may be empty then although the
  // field shows a text.
  const blur = () => {
    setFocused(false);
    if (!defaultValue && (enableLocalValueState || !value)) label.move(0);
  };

  // Three lines give 40 + 57 = 97 points, no number of lines gives 54, each times `scale`. As
  // `scale` is at least 1, small phone texts don't make the field lower.
  const height = (numberOfLines ? 40 + 19 * numberOfLines : 54) * scale;
  // Stays at 48 up to a `scale` of 2; at 2.5 it is 60. The icon is centred in this height and the
  // eye button takes it over.
  const rowHeight = Math.max(48, 24 * scale); // as high as other fields, which grow once a line needs it
  const inner = { paddingTop: 20 * scale, paddingBottom: 13 * scale };

  // Width that the hint can't use: 33 is the icon's 25 plus the 8 of padding in `inRow`, and 52 is
  // the padding in `besideEye`. A change to those styles belongs here too.
  const besideHint = (icon ? 33 : 0) + (secureToggle ? 52 : 0);
  // Spread after `native` on the input, so what it returns wins over the caller's props of the
  // same name.
  const readable = useHintScale({ ...native, placeholder, multiline }, style, besideHint);

  return (
    <View
      style={[
        icon
          ? styles.iconRow
          : [
              styles.wrapper,
              { borderBottomColor: isFocused ? focusColor : blurColor },
              fluidHeight ? styles.fluid : { height },
            ],
        inputWrapStyle,
        isFocused && Boolean(focusColor) && { borderColor: focusColor },
      ]}
    >
      {icon ? (
        <Icon
          icon={icon}
          size={25}
          tintColor={tintColor}
          styles={[styles.icon, { marginBottom: (rowHeight - 25) / 2 }]}
        />
      ) : null}
      {hasLabel ? (
        <Animated.View
          aria-hidden
          style={[
            styles.labelBox,
            { marginTop: inner.paddingTop, backgroundColor: bodyColor },
            label.boxStyle,
          ]}
        >
          <Pressable tabIndex={-1} onPress={focusInput}>
            <Animated.Text
              numberOfLines={1}
              style={[labelStyle, placeholderTextColor && { color: placeholderTextColor }, label.textStyle]}
            >
              {placeholder}
            </Animated.Text>
          </Pressable>
        </Animated.View>
      ) : null}
      <TextInput
        autoComplete="off"
        aria-label={placeholder}
        onFocus={focus}
        onBlur={blur}
        {...native}
        {...readable}
        ref={attach}
        placeholder={hasLabel ? '' : placeholder}
        placeholderTextColor={placeholderTextColor ?? colors.placeholderColor}
        multiline={multiline}
        secureTextEntry={isHidden}
        style={[
          icon ? [styles.inRow, { height: rowHeight }] : [styles.input, inner],
          !icon && !multiline && { height: 55 * scale },
          secureToggle && styles.besideEye,
          textRTLStyleFix({ textAlign: 'right' }),
          style,
          // Many fonts draw the dots of a secret hardly visible.
          device.os === 'android' && isHidden && Boolean(value) && styles.dots,
        ]}
      />
      {secureToggle ? (
        <EyeButton
          isHidden={isHidden}
          onPress={() => setHidden(!isHidden)}
          color={eyeTintColor}
          height={rowHeight}
        />
      ) : null}
    </View>
  );
}

/**
 * The eye has the highest `zIndex`, as the input spans the full width beneath it and would take
 * its presses. It reaches 16 + 35 = 51 points in from the end, and `besideEye` keeps the text 52
 * away.
 */
const styles = StyleSheet.create({
  wrapper: { borderBottomWidth: 1 },
  fluid: { flex: 1 },
  iconRow: { flexDirection: 'row', alignItems: 'flex-end' },
  icon: { width: 25, minHeight: 25 },
  labelBox: { position: 'absolute', start: 0, end: 0, paddingStart: 10 },
  input: { flex: 1, zIndex: 2, paddingStart: 10, outlineStyle: 'solid', outlineWidth: 0 },
  inRow: { flex: 1, minWidth: 0, paddingStart: 8, outlineStyle: 'solid', outlineWidth: 0 },
  besideEye: { paddingEnd: 52 },
  dots: { fontFamily: 'sans-serif', letterSpacing: 5 },
  eye: {
    position: 'absolute',
    end: 16,
    bottom: 0,
    zIndex: 3,
    width: 35,
    maxHeight: '100%', // a box of its own may be lower than a row
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
});
