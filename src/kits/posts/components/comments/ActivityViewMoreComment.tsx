/*
 * Shows how many replies are still to load and asks for them when pressed. It keeps no state:
 * count and loading flag come from the comment above, which also sends the request.
 */
import { ActivityIndicator, StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { avatarSize } from './sizes';

interface Props {
  depth: number;
  remaining: number;
  isLoading: boolean;
  onPress(): void;
}

/**
 * While a page loads the row is disabled, so a second press can't ask for it again. Icon and text
 * scale with the picture size at this depth: a size of 34 would give a font size of 20.
 */
export function ActivityViewMoreComment({ depth, remaining, isLoading, onPress }: Props) {
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity disabled={isLoading} onPress={onPress} style={styles.row}>
      <Icon
        fontIconName="corner-right"
        weight={400}
        size={avatarSize(depth) * 0.7}
        tintColor={colors.textIconColor}
      />
      <Text style={[global.text, { fontSize: avatarSize(depth) / 1.7 }]}>
        {t('activities:viewReply', { count: remaining })}
      </Text>
      {isLoading ? <ActivityIndicator size="small" /> : null}
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, marginStart: 40 },
});
