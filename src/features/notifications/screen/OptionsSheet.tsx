/*
 * Builds the button list for an action sheet about all notifications and mounts that sheet already
 * open. The parent shows it by rendering it and hears through onClose that it has closed. The
 * buttons carry translation keys as labels, while the header's title is translated here.
 */
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { ActionSheetButtonWrapper } from '@/ui/actions/ActionSheetButtonWrapper';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

interface Props {
  hasRows: boolean;
  onMarkAll(): void;
  onPreferences(): void;
  onClose(): void;
}

/** What can be done with all notifications; the sheet is open for as long as this is drawn. */
export function OptionsSheet({ hasRows, onMarkAll, onPreferences, onClose }: Props) {
  const { global, colors } = useTheme();
  // With hasRows false the spread adds an empty array, and the preferences button stands alone.
  const buttons: ActionButtonSpec[] = [
    ...(hasRows
      ? [
          {
            icon: { fontIconName: 'envelope-open', weight: 400 },
            label: 'notifications:markallread',
            isNavigation: true,
            doFunction: onMarkAll,
          },
        ]
      : []),
    {
      icon: { fontIconName: 'bell', weight: 400 },
      label: 'settings:notificationPreferences',
      isNavigation: true,
      doFunction: onPreferences,
    },
  ];
  // Absolutely placed, zero by zero and clipped, so that what is drawn in this spot takes no room
  // in the layout and is not read out.
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.nowhere}>
      <ActionSheetButtonWrapper
        shouldOpen
        object={null}
        actionButtons={buttons}
        onActionSheetClose={onClose}
        renderSheetHeader={close => (
          <BottomSheetHeader
            title={t('notifications:options')}
            global={global}
            colors={colors}
            onClose={close}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  nowhere: { position: 'absolute', width: 0, height: 0, overflow: 'hidden' },
});
