/*
 * Holds the sheet in which the photo viewer slides in and out. The modal's store says what to show
 * and whether; an effect turns that into opening or closing the sheet, and `onGone` is called once
 * it has closed. What is drawn comes from a local copy, so that the pictures don't vanish during
 * the way out.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindowHeight } from '@/config/theme/windowSize';
import { clearReactionState } from '@/kits/posts/reactions/picker';
import { useReactonsVisible } from '@/kits/posts/reactions/visibility';
import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';
import { screen } from '@/platform/screen';
import { useImageCollectionModal } from '@/ui/modals/imageCollection';
import { Portal } from '@/ui/Portal';
import { BottomSheet, type SheetHandle } from '@/ui/sheets/BottomSheet';

import { MediaPager } from './MediaPager';

/** Shows photos and videos over the whole app, one at a time. Keeps them while it slides away. */
export function ImageCollectionModal({ onGone }: { onGone(): void }) {
  const windowHeight = useWindowHeight();
  const { imageCollectionModalProps, isVisible, close } = useImageCollectionModal();
  const { reactonsState: isReacting } = useReactonsVisible();
  const sheet = useRef<SheetHandle>(null);
  const [isZoomed, setZoomed] = useState(false);
  const [shown, setShown] = useState({ props: imageCollectionModalProps, opening: 0 });
  // Copied during rendering, so the new photos are there in the same pass. Props that change while
  // the viewer is hidden are ignored. `opening` is the pager's key: each new set raises it, and
  // the pager starts afresh with its own first page instead of keeping the last one.
  if (isVisible && shown.props !== imageCollectionModalProps)
    setShown({ props: imageCollectionModalProps, opening: shown.opening + 1 });

  useEffect(() => {
    clearReactionState();
    if (isVisible) {
      keyboard.dismiss(); // it would lie over the photo
      sheet.current?.open();
      return;
    }
    // Photos may be turned sideways in the viewer, so the screen goes back upright on leaving.
    // This also runs on mounting while nothing is visible.
    screen.lockPortrait();
    sheet.current?.close();
  }, [isVisible]);

  // `initialPage` also picks the title, which therefore stays as it was while the member swipes
  // on.
  const { images = [], initialPage = 0 } = shown.props;
  // Android's sheets leave a swipe to the pages when there are several.
  const isDraggable = !isReacting && !isZoomed && (device.os === 'ios' || images.length === 1);
  return (
    <Portal hostName="portal-scrollable-modal">
      <BottomSheet
        ref={sheet}
        title={t(images[initialPage]?.type === 'video' ? 'videos:one' : 'photos:one')}
        isAtTop
        avoidKeyboard={false}
        closeOnOverlayTap={false}
        panGestureEnabled={isDraggable}
        height={windowHeight}
        maximumHeight={windowHeight}
        modalStyle={styles.sheet}
        onClose={close}
        onClosed={onGone}
      >
        <MediaPager
          key={shown.opening}
          {...shown.props}
          isVisible={isVisible}
          close={close}
          isZoomed={isZoomed}
          onZoom={setZoomed}
        />
      </BottomSheet>
    </Portal>
  );
}

const styles = StyleSheet.create({
  sheet: { height: '100%', borderTopStartRadius: 0, borderTopEndRadius: 0, backgroundColor: 'black' },
});
