import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { Icon } from '../icons/Icon';

interface Props {
  label?: string; // of the grip, for screen readers
  isPicked?: boolean;
  onPress?(): void; // without it the grip is only a picture
  children: ReactNode;
}

/** What an item looks like, with a grip that picks it up by a press. */
export function Chip({ label, isPicked, onPress, children }: Props) {
  const { colors } = useTheme();
  const grip = <Icon fontIconName="grip-v" weight={400} size={20} tintColor={colors.textIconColor} />;
  return (
    <View style={styles.chip}>
      <View style={styles.title}>{children}</View>
      {onPress ? (
        <AppTouchableOpacity aria-label={label} aria-pressed={isPicked} onPress={onPress} style={styles.grip}>
          {grip}
        </AppTouchableOpacity>
      ) : (
        <View style={styles.grip}>{grip}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  chip: { flexDirection: 'row', alignItems: 'center', maxWidth: 280, paddingStart: 14 },
  title: { flexShrink: 1 },
  grip: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
