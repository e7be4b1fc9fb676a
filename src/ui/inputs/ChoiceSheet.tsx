import { type ReactElement, type ReactNode, type Ref, useCallback, useEffect, useRef, useState } from 'react';
import { type ScrollView, type ScrollViewProps, type StyleProp, View, type ViewStyle } from 'react-native';

import { useWindowInsets } from '@/config/theme/windowInsets';
import { keyboard } from '@/platform/keyboard';
import { useTheme } from '@/store/useTheme';

import { Portal } from '../Portal';
import type { SheetHandle } from '../sheets/BottomSheet';
import { ScrollableModal } from '../sheets/ScrollableModal';

interface Props {
  visible: boolean;
  onHide(): void; // by a tap beside it, a swipe or the back key
  bar: ReactElement;
  contentRef?: Ref<ScrollView>;
  scrollViewProps?: ScrollViewProps;
  style?: StyleProp<ViewStyle>;
  disableSwipe?: boolean;
  children: ReactNode;
}

/** The choices of a form's field, over everything. A form has many fields: only the open one has a sheet. */
export function ChoiceSheet({ visible, onHide, bar, disableSwipe, style, children, ...content }: Props) {
  const { colors } = useTheme();
  const insets = useWindowInsets();
  const [isDrawn, setDrawn] = useState(visible);
  if (visible && !isDrawn) setDrawn(true);

  const sheet = useRef<SheetHandle | null>(null);
  const attach = useCallback((handle: SheetHandle | null) => {
    sheet.current = handle;
    handle?.open();
  }, []);
  useEffect(() => {
    if (visible) {
      keyboard.dismiss(); // it would lie over the choices
      sheet.current?.open();
    } else sheet.current?.close();
  }, [visible]);

  if (!isDrawn) return null;
  return (
    <Portal>
      <ScrollableModal
        ref={attach}
        {...content}
        bottomEdgeAdjusted
        // A list has a height of its own, however long it is.
        adjustToContentHeight={false}
        adjustToContentHeightOnkeyboardHide
        panGestureEnabled={!disableSwipe}
        modalStyle={[{ backgroundColor: colors.bodyFrontBg }, style]}
        HeaderComponent={bar}
        FooterComponent={<View style={{ height: insets.bottom + 10 }} />}
        onClose={onHide}
        onClosed={() => setDrawn(false)}
      >
        {children}
      </ScrollableModal>
    </Portal>
  );
}
