/*
 * Draws a bar with one button at full reach of its props: label, state and handler go on to
 * AppButton unchanged, and the theme gives the colours.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';

interface Props {
  label: string;
  disabled?: boolean;
  loading?: boolean;
  onPress(): void;
}

/** The one thing to do on a screen, always in reach. */
export function ScreenButtonFooter(props: Props) {
  const { global, colors } = useTheme();
  // The space below the button is the corrected inset, but at least 12: an inset corrected to 0
  // gives 12, one corrected to 20 gives 20.
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      style={[
        styles.bar,
        {
          paddingBottom: Math.max(12, correctBottomSafeArea(bottom)),
          borderColor: colors.borderColor,
          backgroundColor: colors.bodyFrontBg,
        },
      ]}
    >
      <AppButton {...props} global={global} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { borderTopWidth: StyleSheet.hairlineWidth, paddingTop: 12, paddingHorizontal: 16 },
  button: { minHeight: 46, borderRadius: 12 },
});
