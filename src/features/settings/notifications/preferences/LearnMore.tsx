/*
 * Offers a link that opens a sheet explaining the given ways of notification. Each way travels
 * through the sheet as the label of an action button, and the item renderer turns it back into an
 * icon, a name and a description. The sheet is used for reading only: its buttons have no actions.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { ActionSheetButtonWrapper } from '@/ui/actions/ActionSheetButtonWrapper';
import { glyph } from '@/ui/icons/glyph';
import { Icon } from '@/ui/icons/Icon';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

/**
 * The keys also form the text keys: 'app' gives the 'mobile' icon with the texts
 * notificationPreferences:app and notificationPreferences:appDesc. A new way needs both texts as
 * well as an icon.
 */
const icons = { email: 'envelope', web: 'desktop', app: 'mobile' } as const;
type Way = keyof typeof icons;

/** Tells what the ways are on which news reaches a member. */
export function LearnMore({ ways }: { ways: readonly Way[] }) {
  const { global, colors } = useTheme();
  return (
    <ActionSheetButtonWrapper
      object={null}
      actionButtons={ways.map(label => ({ label }))}
      touchableStyle={styles.link}
      renderActionButtonItem={({ item }) => {
        // The cast holds because the labels are made from ways just above. They are keys, not
        // texts to show.
        const way = item.label as Way;
        return (
          <View style={styles.row}>
            <Icon icon={glyph(icons[way])} size={28} tintColor={colors.textIconColor} />
            <View style={styles.texts}>
              <Text style={global.textAltSemi}>{t(`notificationPreferences:${way}`)}</Text>
              <Text style={global.textSmall}>{t(`notificationPreferences:${way}Desc`)}</Text>
            </View>
          </View>
        );
      }}
      renderSheetHeader={close => (
        <BottomSheetHeader
          title={t('notificationPreferences:information')}
          global={global}
          colors={colors}
          onClose={close}
        />
      )}
    >
      <Text style={global.seeLink}>{t('notificationPreferences:learnMore')}</Text>
    </ActionSheetButtonWrapper>
  );
}

const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingVertical: 10 },
  texts: { flex: 1, gap: 2 },
});
