import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { titleTrim } from '@/common/text';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ProfileComponent } from '@/ui/avatars/ProfileComponent';

interface Props {
  size?: number;
  style?: StyleProp<ViewStyle>;
  navigateToProfile?: boolean;
  renderProfileOptions?(): ReactNode;
}

/** Who writes: picture, name, and what the composer puts below it. */
export function PostProfileComponent({ size = 52, style, navigateToProfile, renderProfileOptions }: Props) {
  const { global, colors } = useTheme();
  const user = useAppSelector(state => state.user.userObject);
  if (!user) return null;
  return (
    <View style={styles.row}>
      <ProfileComponent size={size} style={style} colors={colors} navigateToProfile={navigateToProfile} />
      <View style={styles.texts}>
        <Text style={[global.text, styles.name]}>{titleTrim(user.name)}</Text>
        {renderProfileOptions?.()}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  name: { fontWeight: '500' },
});
