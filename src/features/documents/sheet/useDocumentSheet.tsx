/*
 * Gives a list one bottom sheet for its documents, and a function that fills and opens it. Opening
 * stores the document first and moves the sheet a frame later. The stored document feeds both the
 * sheet and the move dialog beside it, so both speak of the same one.
 */
import { NavigationContext } from '@react-navigation/native';
import { type ComponentProps, type ReactNode, useCallback, useRef, useState } from 'react';
import { View } from 'react-native';

import { useHiddenBelowSheet } from '@/config/theme/safeAreas';
import { useWindowHeight } from '@/config/theme/windowSize';
import { lazyPart } from '@/navigation/lazyScreen';
import type { ScreenNavigation } from '@/navigation/types';
import type { DocumentRecord } from '@/records/media';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

const DocumentSingle = lazyPart(async () => (await import('./DocumentSingle')).DocumentSingle);
const DocumentMove = lazyPart(async () => (await import('../move/DocumentMove')).DocumentMove);

interface Shown {
  cacheId: string;
  record?: DocumentRecord;
}

/** One sheet for all documents of a list: whichever row is pressed fills it. */
export function useDocumentSheet(navigation: ScreenNavigation): {
  open(cacheId: string, record?: DocumentRecord): void;
  sheet: ReactNode;
} {
  const [shown, setShown] = useState<Shown>();
  const [isMoving, setMoving] = useState(false);
  // The sheet takes nine tenths of the window, and a ninth of that is the tenth left above it: a
  // window of 800 gives 720 and 80.
  const height = useWindowHeight() * 0.9;
  const handle = useRef<SheetHandle>(null);
  const paddingBottom = useHiddenBelowSheet();
  const open = useCallback((cacheId: string, record?: DocumentRecord) => {
    setShown({ cacheId, record });
    // Before the first document there is no sheet and the handle is empty, so opening waits a
    // frame for the render that mounts it.
    requestAnimationFrame(() => handle.current?.open());
  }, []);
  // Once filled, the sheet stays mounted when it closes. The key gives another document a fresh
  // DocumentSingle, without state from the last one.
  const sheet = shown ? (
    <>
      <PortalScrollableModal
        ref={handle}
        bottomEdgeAdjusted
        adjustToContentHeight={false}
        modalHeight={height}
        modalTopOffset={height / 9}
        scrollViewProps={{ scrollEnabled: false }}
      >
        <View style={{ height, paddingBottom }}>
          {/* The sheet is drawn outside the screens. */}
          <NavigationContext value={navigation as ComponentProps<typeof NavigationContext>['value']}>
            <DocumentSingle
              {...shown}
              key={shown.cacheId}
              navigation={navigation}
              handleClose={() => handle.current?.close()}
              openMoveModal={() => setMoving(true)}
            />
          </NavigationContext>
        </View>
      </PortalScrollableModal>
      <DocumentMove {...shown} visible={isMoving} closeMoveModal={() => setMoving(false)} />
    </>
  ) : null;
  return { open, sheet };
}
