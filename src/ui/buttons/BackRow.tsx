import { Pressable, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { barTextScale, TOUCH_SIZE } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { Animated } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';

import { Icon } from '../icons/Icon';

interface Props {
  onPress(): void;
  color?: string;
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  textMaxWidth?: number;
  style?: StyleProp<ViewStyle>;
}

const icon = { fontIconName: 'angle-left', weight: 400 };
const calm = 500; // ms after a press in which nobody goes back again

const pressed = new WeakMap<object, number>(); // screen: time of its last step back

/** Tells whether a press may go back: each screen does once, however often its header is drawn. */
export function mayGoBack(navigation: object): boolean {
  const now = Date.now();
  const isFree = now - (pressed.get(navigation) ?? 0) >= calm;
  if (isFree) pressed.set(navigation, now);
  return isFree;
}

/** The member has stayed: the next press is a new wish to go. */
export const mayGoBackAgain = (navigation: object) => pressed.delete(navigation);

/** The arrow of a header's left part, with or without words. */
export function BackRow({ onPress, color, text, textStyle, textMaxWidth, style }: Props) {
  const { global } = useTheme();
  const maxWidth = useWindowWidth() / 5;
  return (
    <Pressable
      role="button"
      accessibilityLabel={text || t('common:back')}
      testID="back_button"
      hitSlop={10}
      onPress={onPress}
      style={[styles.row, style]}
    >
      <Icon icon={icon} tintColor={color} />
      {text ? (
        <Animated.Text
          numberOfLines={1}
          maxFontSizeMultiplier={barTextScale}
          style={[global.headerTextButton, { color, maxWidth: textMaxWidth ?? maxWidth }, textStyle]}
        >
          {text}
        </Animated.Text>
      ) : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minWidth: TOUCH_SIZE, minHeight: TOUCH_SIZE, flexDirection: 'row', alignItems: 'center' },
});
