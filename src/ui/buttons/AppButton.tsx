/*
 * Draws a primary or secondary button from the theme's styles, with optional children before the
 * label and a spinner after it. Presses pass through the debounce of AppTouchableOpacity first and
 * then through the loading check here. The theme's fixed height is turned into a minimum, so that
 * the button can grow with its text.
 */
import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { isColorDark } from '@/common/colors';
import type { GlobalStyles } from '@/config/theme/globalStyle';

import { useLargeLetters } from '../sharedHooks/useLargeLetters';
import { AppTouchableOpacity } from './AppTouchableOpacity';

interface Props {
  global: GlobalStyles;
  onPress(): void;
  label?: string;
  children?: ReactNode;
  isSecondary?: boolean;
  loading?: boolean;
  disabled?: boolean;
  debounce?: number; // ms
  hitSlop?: number; // of small ones
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  spinnerColor?: string;
  loadingStyle?: StyleProp<ViewStyle>;
  accessible?: boolean;
  accessibilityLabel?: string;
  testID?: string;
}

/** The app's button. While it loads it ignores presses, and keeps its place for keys and readers. */
export function AppButton(props: Props) {
  const { global, label, isSecondary, loading, disabled } = props;
  const look = isSecondary ? global.buttonSecondary : global.button;
  // The primary button's background decides the spinner's color when the caller gives none: white
  // if it is dark, black if not.
  const { backgroundColor } = StyleSheet.flatten<ViewStyle>(global.button);
  // A height serves as the minimum unless a minHeight is given: 40 in the theme and 50 in the
  // caller's style make 50. The automatic height and this minimum come last in the style list, or
  // the caller's height would fix the button again.
  const { height, minHeight = height } = StyleSheet.flatten<ViewStyle>([look, props.style]);
  const isLarge = useLargeLetters();
  return (
    <AppTouchableOpacity
      onPress={() => {
        // The debounce has already counted this press. With 500 ms, one swallowed here also holds
        // back another that follows 200 ms later, even if loading has ended by then.
        if (!loading) props.onPress();
      }}
      debounce={props.debounce}
      disabled={disabled}
      hitSlop={props.hitSlop}
      accessible={props.accessible}
      accessibilityLabel={props.accessibilityLabel}
      testID={props.testID}
      aria-busy={loading}
      style={[look, styles.roomy, disabled && styles.disabled, props.style, styles.growing, { minHeight }]}
    >
      <View style={[global.buttonInner, styles.inner, isLarge && !loading && styles.stacked]}>
        {loading && label ? <View style={styles.balance} /> : null}
        {props.children}
        {label ? (
          <View style={styles.label}>
            <Text
              style={[
                styles.text,
                global.primaryButtonColorText,
                isSecondary ? global.buttonSecondaryLabel : global.primaryButtonColor,
                props.labelStyle,
              ]}
            >
              {label}
            </Text>
          </View>
        ) : null}
        {loading ? (
          <ActivityIndicator
            size="small"
            color={props.spinnerColor ?? (isColorDark(String(backgroundColor)) ? '#ffffff' : '#000')}
            style={props.loadingStyle}
          />
        ) : null}
      </View>
    </AppTouchableOpacity>
  );
}

/**
 * The balance box is as wide as a small spinner and sits on the other side of the label, which
 * thus stays centered while loading. Wrapping is off during that time, so the three stay in one
 * row.
 */
const styles = StyleSheet.create({
  roomy: { paddingVertical: 6 },
  growing: { height: 'auto' }, // long labels and large texts take more lines
  inner: { flexShrink: 1 },
  stacked: { flexWrap: 'wrap' }, // an icon stands above a label that needs the whole width
  balance: { width: 20, height: 20 },
  label: { marginHorizontal: 10, flexShrink: 1 },
  text: { textAlign: 'center' },
  disabled: { opacity: 0.5 },
});
