/*
 * Draws a button in a bar with a border above it and hands its props on unchanged. The space below
 * is 12 plus the corrected safe area, so the button stays clear of the screen's lower edge.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';

interface Props {
  label: string;
  isSecondary?: boolean;
  disabled?: boolean;
  onPress(): void;
}

/** What a screen is for, always in reach of the thumb. */
export function BottomButton(props: Props) {
  const { global } = useTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[global.topBorder, styles.bar, { paddingBottom: 12 + correctBottomSafeArea(bottom) }]}>
      <AppButton global={global} {...props} />
    </View>
  );
}

const styles = StyleSheet.create({ bar: { paddingTop: 12, paddingHorizontal: GUTTER } });
