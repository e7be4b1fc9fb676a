import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { ThreadViewModel } from '@/features/messages/data/threadViewModel';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  item: Pick<ThreadViewModel, 'recipientsCount'>;
  circleColor: string; // of what lies behind
  style?: StyleProp<ViewStyle>;
}

/** Marks the picture of a conversation with several members, in rows of a customer's own. */
export function AvatarIcon({ item, circleColor, style }: Props) {
  const { colors } = useTheme();
  return item.recipientsCount > 1 ? (
    <View style={[styles.badge, { backgroundColor: circleColor }, style]}>
      <Icon fontIconName="users" weight={400} size={14} tintColor={colors.textIconColor} />
    </View>
  ) : null;
}

const styles = StyleSheet.create({
  badge: { position: 'absolute', top: -4, end: -4, padding: 3, borderRadius: 10 },
});
