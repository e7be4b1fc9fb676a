import { StyleSheet, Text } from 'react-native';

import { FX_SIGNATURE_ORANGE_COLOR, WHITE_COLOR } from '@/config/theme/fixedColors';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

interface Props {
  label: string;
  isOutlined?: boolean;
  onPress(): void;
}

/** No app is chosen yet, and so no theme: the switcher has a look of its own. */
export const SwitcherButton = ({ label, isOutlined = false, onPress }: Props) => (
  <AppTouchableOpacity onPress={onPress} style={[styles.button, !isOutlined && styles.filled]}>
    <Text style={[styles.label, isOutlined && styles.outlinedLabel]}>{label}</Text>
  </AppTouchableOpacity>
);

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1.5,
    borderRadius: 12,
    borderColor: FX_SIGNATURE_ORANGE_COLOR,
  },
  filled: { backgroundColor: FX_SIGNATURE_ORANGE_COLOR },
  label: { fontSize: 16, fontWeight: '600', color: WHITE_COLOR },
  outlinedLabel: { color: FX_SIGNATURE_ORANGE_COLOR },
});
