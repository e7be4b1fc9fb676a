/*
 * Shows one piece of feedback, with its HTML content, in a bottom sheet over the lower half of the
 * window. The parent steers it by a single value: a defined feedback opens the sheet through its
 * ref, and once the sheet has closed it calls close, so that the parent can clear the value.
 */
import { useEffect, useRef } from 'react';

import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { useWindowHeight } from '@/config/theme/windowSize';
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
  const half = useWindowHeight() / 2;
  const insets = useWindowInsets();
  const sheet = useRef<SheetHandle>(null);
  // It is the object that counts, not its text: a new object opens the sheet again even with the
  // same words, while the same one twice in a row does nothing. Undefined doesn't close the sheet,
  // it only makes title and content empty.
  useEffect(() => {
    if (feedback) sheet.current?.open();
  }, [feedback]);
  return (
    <PortalScrollableModal
      ref={sheet}
      panGestureEnabled={false}
      modalHeight={half}
      modalTopOffset={half}
      modalStyle={{ maxHeight: half }}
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
