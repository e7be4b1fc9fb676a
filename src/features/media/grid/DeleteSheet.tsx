/*
 * Draws the sheet in which a deletion is confirmed, with one button under a titled header. It
 * holds no state: the parent opens and closes it through the ref, and says by a flag whether the
 * deletion is running.
 */
import type { Ref } from 'react';
import { ActivityIndicator, StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

interface Props {
  ref: Ref<SheetHandle>;
  /**
   * Disables the button and puts a spinner beside its label, so a second press can't start the
   * deletion again while the first one runs.
   */
  isDeleting: boolean;
  onDelete(): void;
  /**
   * For the header's close button only; pressing delete doesn't close the sheet by itself.
   */
  close(): void;
}

/** Asks once more before photos go for good. */
export function DeleteSheet({ ref, isDeleting, onDelete, close }: Props) {
  const { global, colors } = useTheme();
  return (
    <PortalScrollableModal
      ref={ref}
      HeaderComponent={
        <BottomSheetHeader
          global={global}
          colors={colors}
          title={t('photos:deleteConfirm')}
          onClose={close}
        />
      }
    >
      <AppTouchableOpacity role="button" disabled={isDeleting} onPress={onDelete} style={styles.button}>
        <Text style={[global.text, { color: colors.warningColor }]}>{t('photos:delete')}</Text>
        {isDeleting ? <ActivityIndicator size="small" color={colors.warningColor} /> : null}
      </AppTouchableOpacity>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    minHeight: 52,
    margin: GUTTER,
  },
});
