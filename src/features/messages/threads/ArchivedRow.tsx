import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { dotGap } from './dotGap';

const box = { fontIconName: 'box', weight: 300 };

/** Leads from the inbox to the archived conversations. */
export function ArchivedRow({ onPress }: { onPress(): void }) {
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity onPress={onPress} style={styles.row}>
      <View style={styles.icon}>
        <Icon icon={box} size={24} tintColor={colors.textIconColor} />
      </View>
      <View style={[styles.label, global.bottomBorder]}>
        <Text style={global.archiveHeadingText}>{t('messages:archived')}</Text>
      </View>
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingStart: GUTTER + dotGap },
  icon: { width: 50, alignItems: 'center' },
  label: { flex: 1, minHeight: 48, justifyContent: 'center', marginStart: 14, paddingEnd: GUTTER },
});
