import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

import { DEVICE_HEIGHT, GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { CustomHTML } from '@/content/html/CustomHTML';
import { useTheme } from '@/store/useTheme';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

export interface Feedback {
  title: string;
  content: string; // HTML
}

/** What the instructor says about a piece of work. */
export function FeedbackSheet({ feedback, close }: { feedback: Feedback | undefined; close(): void }) {
  const { global, colors, tagsStyles } = useTheme();
  const insets = useWindowInsets();
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => {
    if (feedback) sheet.current?.open();
  }, [feedback]);
  return (
    <PortalScrollableModal
      ref={sheet}
      panGestureEnabled={false}
      modalHeight={DEVICE_HEIGHT / 2}
      modalTopOffset={DEVICE_HEIGHT / 2}
      modalStyle={styles.sheet}
      adjustToContentHeight={false}
      onClosed={close}
      scrollViewProps={{
        contentContainerStyle: { padding: GUTTER, paddingBottom: correctBottomSafeArea(insets.bottom) },
      }}
      HeaderComponent={
        <BottomSheetHeader
          global={global}
          colors={colors}
          title={feedback?.title ?? ''}
          onClose={() => sheet.current?.close()}
        />
      }
    >
      <CustomHTML
        source={{ html: feedback?.content ?? '' }}
        tagsStyles={tagsStyles}
        baseStyle={global.content}
      />
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({ sheet: { maxHeight: DEVICE_HEIGHT / 2 } });
