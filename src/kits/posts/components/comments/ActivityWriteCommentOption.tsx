/*
 * Draws the current member's picture beside a field that looks like an input but is a button.
 * Pressing it calls `onPress`, and the thread that shows it passes the comment to be answered from
 * there.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { ProfileComponent } from '@/ui/avatars/ProfileComponent';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { avatarSize } from './sizes';

/** At the end of the answers to a comment: the way to one more. */
export function ActivityWriteCommentOption({ depth, onPress }: { depth: number; onPress(): void }) {
  const { global, colors } = useTheme();
  return (
    <View style={styles.row}>
      <ProfileComponent size={avatarSize(depth)} colors={colors} />
      <AppTouchableOpacity onPress={onPress} style={[styles.field, { borderColor: colors.borderColor }]}>
        <Text style={[global.textMeta, { color: colors.descLightTextColor }]}>
          {t('activities:replyPlaceholder')}
        </Text>
      </AppTouchableOpacity>
    </View>
  );
}

/**
 * The radius is half the minimum height, which gives fully round ends at 44. As it is a minimum,
 * larger text can make the field grow.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, marginVertical: 8 },
  field: {
    flex: 1,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 22,
  },
});
