import { createContext, type ReactNode, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';

import type { SheetHandle } from '../sheets/BottomSheet';
import { ScrollableModal } from '../sheets/ScrollableModal';

/** What the one sheet draws; an empty record draws nothing. */
export interface SheetContent {
  renderContent?(): ReactNode;
  renderHeader?(close: () => void): ReactNode;
}

export interface ActionBottomSheetControls {
  setBottomProps(content: SheetContent): void;
  showBottomSheet(): void;
  closeBottomSheet(): void;
  setBottomSheetClosedCallback(callback?: () => void): void;
}

const nothing = () => undefined;

export const ActionBottomSheetContext = createContext<ActionBottomSheetControls>({
  setBottomProps: nothing,
  showBottomSheet: nothing,
  closeBottomSheet: nothing,
  setBottomSheetClosedCallback: nothing,
});

export const useActionBottomSheet = () => useContext(ActionBottomSheetContext);

export const ADDITIONAL_BOTTOM_SHEET_HEIGHT = device.os === 'ios' && device.notch ? 60 : 30;

/** Owns the app's one sheet of actions. Whichever item opened it last decides what it shows. */
export function ActionBottomSheetProvider({ children }: { children?: ReactNode }) {
  const sheet = useRef<SheetHandle>(null);
  const closed = useRef<() => void>(undefined);
  const [content, setBottomProps] = useState<SheetContent>({});

  const controls = useMemo<ActionBottomSheetControls>(
    () => ({
      setBottomProps,
      showBottomSheet() {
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

  return (
    <ActionBottomSheetContext value={controls}>
      <View style={styles.screen}>{children}</View>
      <ScrollableModal
        ref={sheet}
        bottomEdgeAdjusted
        HeaderComponent={<>{content.renderHeader?.(controls.closeBottomSheet)}</>}
        onClosed={() => closed.current?.()}
      >
        {content.renderContent?.()}
      </ScrollableModal>
    </ActionBottomSheetContext>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
