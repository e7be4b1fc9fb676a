import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { isColorDark } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { textRTLStyleFix } from '@/config/theme/rtl';
import { device } from '@/platform/device';
import { useTheme } from '@/store/useTheme';

import { Icon, type IconRecord } from '../icons/Icon';

export interface InputHandle {
  focus(): void;
  blur(): void;
  isFocused(): boolean;
  clear(): void;
}

export interface AppInputProps extends TextInputProps {
  ref?: Ref<InputHandle>;
  labelStyle?: StyleProp<TextStyle>;
  inputWrapStyle?: StyleProp<ViewStyle>;
  focusColor?: string; // of the bottom border
  blurColor?: string;
  bodyColor?: string; // behind the label
  icon?: IconRecord; // before the text, in place of the floating label
  tintColor?: string;
  eyeTintColor?: string;
  secureToggle?: boolean;
  fluidHeight?: boolean;
  calcFontSize?: (size: number) => number;
  disableLabelAnimation?: boolean;
  enableLocalValueState?: boolean;
  getInputRef?: (input: TextInput | null) => void;
  onTextFocus?: NonNullable<TextInputProps['onFocus']>;
}

const LABEL_HEIGHT = 22;
const same = (size: number) => size;

function EyeButton({ isHidden, onPress, color }: { isHidden: boolean; onPress(): void; color?: string }) {
  return (
    <Pressable
      role="button"
      accessibilityLabel={t(isHidden ? 'login:showPassword' : 'login:hidePassword')}
      onPress={onPress}
      style={({ pressed }) => [styles.eye, pressed && styles.pressed]}
    >
      <Icon
        icon={{ fontIconName: isHidden ? 'eye' : 'eye-slash', weight: 400 }}
        size={22}
        tintColor={color}
      />
    </Pressable>
  );
}

/** A text field. Its label rests inside while the field is empty and floats above the text. */
export function AppInput(props: AppInputProps) {
  const {
    ref,
    placeholder,
    labelStyle,
    inputWrapStyle,
    style,
    focusColor,
    blurColor,
    bodyColor = '#ffffff',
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
  const { value, defaultValue, editable, numberOfLines, placeholderTextColor } = native;
  const { colors } = useTheme();
  const input = useRef<TextInput | null>(null);
  const [borderColor, setBorderColor] = useState(blurColor);
  const [isHidden, setHidden] = useState(secureTextEntry);
  const floating = useSharedValue(value ? 1 : 0);
  const hasLabel = !icon && !disableLabelAnimation;

  useImperativeHandle(ref, () => ({
    focus: () => void (editable !== false && input.current?.focus()),
    blur: () => input.current?.blur(),
    isFocused: () => input.current?.isFocused() ?? false,
    clear: () => input.current?.clear(),
  }));

  const moveLabel = (target: 0 | 1) => {
    if (floating.value !== target) floating.value = withTiming(target, { duration: 150 });
  };
  const focus: TextInputProps['onFocus'] = event => {
    setBorderColor(focusColor);
    moveLabel(1);
    onTextFocus?.(event);
  };
  const blur = () => {
    setBorderColor(blurColor);
    if (!defaultValue && (enableLocalValueState || !value)) moveLabel(0);
  };

  const [resting, floated] = [calcFontSize(16), calcFontSize(12)];
  const labelBox = useAnimatedStyle(() => ({
    top: -LABEL_HEIGHT * floating.value,
    zIndex: floating.value === 0 ? 1 : 2,
  }));
  const labelText = useAnimatedStyle(() => ({ fontSize: floating.value * (floated - resting) + resting }));
  const lines = numberOfLines ? 40 + 19 * numberOfLines : 54;
  const placeholderColor = isColorDark(colors.bodyBg)
    ? colors.searchPlaceholderLightColor
    : colors.searchPlaceholderColor;

  return (
    <View
      style={[
        icon ? styles.iconRow : [styles.wrapper, { borderBottomColor: borderColor }],
        !icon && (fluidHeight ? styles.fluid : { height: lines }),
        inputWrapStyle,
      ]}
    >
      {icon ? <Icon icon={icon} size={25} tintColor={tintColor} styles={styles.icon} /> : null}
      {hasLabel ? (
        <Animated.View style={[styles.labelBox, { backgroundColor: bodyColor }, labelBox]}>
          <Animated.Text
            onPress={editable === false ? undefined : () => input.current?.focus()}
            style={[{ color: placeholderTextColor }, labelStyle, labelText]}
          >
            {placeholder}
          </Animated.Text>
        </Animated.View>
      ) : null}
      <TextInput
        autoComplete="off"
        accessibilityLabel={placeholder}
        onFocus={focus}
        onBlur={blur}
        {...native}
        placeholderTextColor={placeholderTextColor ?? placeholderColor}
        ref={attached => {
          input.current = attached;
          getInputRef?.(attached);
        }}
        multiline={multiline}
        secureTextEntry={isHidden}
        placeholder={hasLabel ? '' : placeholder}
        style={[
          icon ? styles.inRow : styles.input,
          !icon && !multiline && styles.oneLine,
          secureToggle && styles.besideEye,
          device.os === 'android' && isHidden && Boolean(value) && styles.dots,
          textRTLStyleFix({ textAlign: 'right' }),
          style,
        ]}
      />
      {secureToggle ? (
        <EyeButton isHidden={isHidden} onPress={() => setHidden(!isHidden)} color={eyeTintColor} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  wrapper: { borderBottomWidth: 1 },
  fluid: { flex: 1 },
  iconRow: { flexDirection: 'row', alignItems: 'flex-end' },
  icon: { width: 25, height: 25, marginBottom: 11 },
  labelBox: {
    position: 'absolute',
    start: 0,
    end: 0,
    height: LABEL_HEIGHT + 30,
    paddingStart: 10,
    paddingTop: 20,
  },
  input: { flex: 1, zIndex: 2, paddingStart: 10, paddingTop: 20, paddingBottom: 13, outlineWidth: 0 },
  inRow: { flex: 1, height: 48, outlineWidth: 0 },
  oneLine: { height: 55 },
  besideEye: { paddingEnd: 40 },
  dots: { fontFamily: 'sans-serif', letterSpacing: 5 },
  eye: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    zIndex: 3,
    width: 44,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
});
