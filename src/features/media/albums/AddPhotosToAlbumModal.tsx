/*
 * Offers a choice of ways to fill an album in a bottom sheet and reports the one picked. Pressing
 * a button only notes the way in a ref; the sheet's closing then reads it, and a frame later
 * onChoose is called. The parent opens and closes the sheet through the ref it passes in.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { SheetBody } from '@/ui/actions/ActionSheetButtonWrapper';
import { glyph } from '@/ui/icons/glyph';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

const icons = {
  uploadPhotosTitle: 'cloud-upload',
  uploadVideosTitle: 'cloud-upload',
  uploadPhotos: 'cloud-upload',
  uploadVideos: 'cloud-upload',
  uploadSelectPhotos: 'checkbox',
  uploadSelectVideos: 'checkbox',
  createAlbum: 'images',
} as const;

/** Names of the texts, too. */
export type Way = keyof typeof icons;

interface Props {
  ref: Ref<SheetHandle>;
  title: TextKey;
  ways: readonly Way[];
  onChoose(way: Way): void;
}

/** Asks how an album gets its photos or videos. */
export function AddPhotosToAlbumModal({ ref, title, ways, onChoose }: Props) {
  const { global, colors } = useTheme();
  const sheet = useRef<SheetHandle>(null);
  // Stays undefined when the sheet is closed without a choice, and then onChoose isn't called.
  const chosen = useRef<Way>(undefined);
  const close = () => sheet.current?.close();
  const closeAndFollow = () => {
    close();
    const way = chosen.current;
    // Emptied before the follow-up, or a later closing without a choice would report the old one
    // again.
    chosen.current = undefined;
    // Waiting a frame lets the closing start first; opening the sheet again in the same step would
    // compete with it.
    if (way) requestAnimationFrame(() => onChoose(way)); // which may ask the next question in this sheet
  };
  // Built once, which is enough because both functions reach the sheet through its ref when they
  // are called.
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open(), close }), []);
  const header = () => <BottomSheetHeader global={global} colors={colors} title={t(title)} onClose={close} />;
  return (
    <PortalScrollableModal ref={sheet} bottomEdgeAdjusted HeaderComponent={header()}>
      <SheetBody
        object={title}
        actionButtons={ways.map(way => ({
          label: `album:${way}`,
          icon: glyph(icons[way]),
          isNavigation: true,
          onPress() {
            chosen.current = way;
          },
        }))}
        renderSheetHeader={header}
        close={closeAndFollow}
      />
    </PortalScrollableModal>
  );
}
