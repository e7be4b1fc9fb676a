/*
 * A link-coloured label with an icon after it, pressed as one button; it is at least 44 high for
 * the finger and, through alignSelf, only as wide as its content.
 */
import { StyleSheet, Text } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  label: string;
  icon: string;
  onPress(): void;
}

export function MoreButton({ label, icon, onPress }: Props) {
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity onPress={onPress} style={styles.button}>
      <Text style={global.link}>{label}</Text>
      <Icon fontIconName={icon} weight={400} size={20} tintColor={colors.linkColor} />
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 2, minHeight: 44 },
});
