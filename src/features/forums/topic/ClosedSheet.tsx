/*
 * Shows a sheet which explains that a closed discussion takes no answers. The parent opens and
 * closes it through the ref it passes in, and both calls are handed on to the modal inside. The
 * header's close button takes the same way as the parent's close.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { useTheme } from '@/store/useTheme';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

/** Says why a closed discussion can't be answered. */
export function ClosedSheet({ ref }: { ref: Ref<SheetHandle> }) {
  const { global, colors } = useTheme();
  const insets = useWindowInsets();
  // A ref of its own is needed beside the parent's, since the header in here has to reach the
  // modal too.
  const sheet = useRef<SheetHandle>(null);
  // Looks up the modal only when called; while none is mounted, the call does nothing.
  const close = () => sheet.current?.close();
  // The empty list is enough although close is made anew at each render: both functions find the
  // modal through the ref object, which stays the same. The parent thus keeps one handle for as
  // long as the sheet is mounted.
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open(), close }), []);
  return (
    <PortalScrollableModal
      ref={sheet}
      bottomEdgeAdjusted
      HeaderComponent={
        <BottomSheetHeader
          title={t('forums:discussionClosedTitle')}
          global={global}
          colors={colors}
          onClose={close}
        />
      }
    >
      <View style={[global.panel, styles.panel, { paddingBottom: correctBottomSafeArea(insets.bottom) }]}>
        <View style={[global.roundBox, styles.box]}>
          <Text style={global.filterText}>{t('forums:discussionClosedDescription')}</Text>
        </View>
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({ panel: { paddingHorizontal: GUTTER }, box: { padding: GUTTER } });
