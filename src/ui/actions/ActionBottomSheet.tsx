/*
 * Keeps a single bottom sheet beside the app's content and lends it out through a context. A
 * caller fills it with a record of render functions, sets a callback for its closing and then
 * opens it. The record is kept twice: in state, which draws it, and in a ref, which tells at once
 * whose content is inside. The keyboard and the sheet give way to each other.
 */
import { createContext, type ReactNode, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { TOP_SAFE_AREA } from '@/config/theme/dimensions';
import { useWindow } from '@/config/theme/windowSize';
import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';

import { useSessionEnd } from '../sharedHooks/useSessionEnd';
import type { SheetHandle } from '../sheets/BottomSheet';
import { ScrollableModal } from '../sheets/ScrollableModal';
import { SheetHeader } from '../sheets/SheetHeader';

/** What the one sheet draws; an empty record draws nothing. */
export interface SheetContent {
  renderContent?(): ReactNode;
  renderHeader?(close: () => void): ReactNode;
}

export interface ActionBottomSheetControls {
  setBottomProps(content: SheetContent): void;
  showBottomSheet(): void;
  closeBottomSheet(): void;
  /**
   * The callback isn't part of the record and stays until it is replaced. Whoever fills the sheet
   * sets it too, if only to undefined, or the previous item would hear of the closing.
   */
  setBottomSheetClosedCallback(callback?: () => void): void;
  /**
   * Compares by identity: an equal copy of the record doesn't count.
   */
  isFilledWith(content: SheetContent | undefined): boolean;
}

const nothing = () => undefined;

/**
 * Without a provider above, the calls do nothing and no record counts as being in the sheet.
 */
export const ActionBottomSheetContext = createContext<ActionBottomSheetControls>({
  setBottomProps: nothing,
  showBottomSheet: nothing,
  closeBottomSheet: nothing,
  setBottomSheetClosedCallback: nothing,
  isFilledWith: () => false,
});

export const useActionBottomSheet = () => useContext(ActionBottomSheetContext);

export const ADDITIONAL_BOTTOM_SHEET_HEIGHT = device.os === 'ios' && device.notch ? 60 : 30;

/** Owns the app's one sheet of actions. Whichever item opened it last decides what it shows. */
export function ActionBottomSheetProvider({ children }: { children?: ReactNode }) {
  const sheet = useRef<SheetHandle>(null);
  const closed = useRef<() => void>(undefined);
  // State shows its new value only at the next render; this ref answers isFilledWith right after a
  // fill.
  const filled = useRef<SheetContent>({});
  const [content, setContent] = useState<SheetContent>({});
  const isLying = useWindow(({ width, height }) => width > height);

  // Uses only refs and a state setter, so it is made once and filling the sheet doesn't redraw the
  // context's readers.
  const controls = useMemo<ActionBottomSheetControls>(
    () => ({
      setBottomProps(next) {
        filled.current = next;
        setContent(next);
      },
      isFilledWith: record => filled.current === record,
      showBottomSheet() {
        // Goes before the opening, as a keyboard that appears closes the sheet through the effect
        // below.
        keyboard.dismiss();
        sheet.current?.open();
      },
      closeBottomSheet: () => sheet.current?.close(),
      setBottomSheetClosedCallback(callback) {
        closed.current = callback;
      },
    }),
    [],
  );
  useEffect(() => keyboard.on('didShow', controls.closeBottomSheet), [controls]);
  useSessionEnd(controls.closeBottomSheet);

  return (
    <ActionBottomSheetContext value={controls}>
      <View style={styles.screen}>{children}</View>
      <ScrollableModal
        ref={sheet}
        title={t('common:options')}
        bottomEdgeAdjusted
        HeaderComponent={<SheetHeader draw={content.renderHeader} close={controls.closeBottomSheet} />}
        modalStyle={isLying && styles.landscape}
        onClosed={() => closed.current?.()}
      >
        {content.renderContent?.()}
      </ScrollableModal>
    </ActionBottomSheetContext>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  landscape: { marginHorizontal: TOP_SAFE_AREA / 2 },
});
