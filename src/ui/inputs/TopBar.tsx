/*
 * Draws a bar with two text buttons and tells the caller through hideModal which of them was
 * pressed. It keeps no state and closes nothing itself; translations, colours and shared text
 * styles come in as props.
 */
import { Pressable, type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import type { Translate } from '@/common/text';
import { labelTextScale } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';

interface Props {
  t: Translate;
  colors: Pick<ThemeColors, 'borderColor' | 'bodyFrontBg' | 'warningColor'>;
  global: GlobalStyles;
  /**
   * Both buttons call this one function, so only the reason tells the caller whether to keep or
   * drop the choice.
   */
  hideModal(reason: 'cancel' | 'done'): void;
  /**
   * Stands in for the translated words; they are used only when this is left out.
   */
  texts?: { cancel: string; done: string };
  cancelStyle?: StyleProp<TextStyle>;
  doneStyle?: StyleProp<TextStyle>;
}

/** Cancel and Done above the choices of a sheet. */
export const TopBar = ({ t, colors, global, hideModal, texts, cancelStyle, doneStyle }: Props) => (
  <View style={[styles.bar, { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }]}>
    <Pressable role="button" hitSlop={styles.reach} onPress={() => hideModal('cancel')} style={styles.button}>
      <Text
        maxFontSizeMultiplier={labelTextScale}
        style={[global.nativeCancelText, { color: colors.warningColor }, cancelStyle]}
      >
        {texts?.cancel ?? t('common:cancel')}
      </Text>
    </Pressable>
    <Pressable role="button" hitSlop={styles.reach} onPress={() => hideModal('done')} style={styles.button}>
      <Text maxFontSizeMultiplier={labelTextScale} style={[global.nativeConfirmText, doneStyle]}>
        {texts?.done ?? t('common:done')}
      </Text>
    </Pressable>
  </View>
);

/**
 * `reach` serves as hitSlop: it widens the area that takes a press by 1 above and below without
 * changing the layout.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    minHeight: 42,
    borderTopWidth: 0.5,
    borderBottomWidth: 0.5,
  },
  button: { justifyContent: 'center', paddingHorizontal: 16 },
  reach: { top: 1, bottom: 1 },
});
