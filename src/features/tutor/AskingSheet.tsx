/*
 * Turns a `visible` flag into calls on a sheet that is opened and closed through its handle. The
 * caller owns the flag, and the two answers sit in the footer, outside the scrolled content.
 */
import { type ComponentProps, type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';
import { type Answer, SheetAnswers } from '@/ui/sheets/SheetAnswers';

interface Props extends Pick<ComponentProps<typeof PortalScrollableModal>, 'adjustToContentHeight'> {
  visible: boolean;
  onClose(): void;
  left: Answer;
  right: Answer; // the one that stands out
  children: ReactNode;
}

/** A sheet that asks something, with two buttons to answer. */
export function AskingSheet({ visible, onClose, left, right, children, ...modal }: Props) {
  const windowHeight = useWindowHeight();
  const sheet = useRef<SheetHandle>(null);
  // The effect runs only when `visible` changes. The caller should therefore lower the flag in
  // `onClose`: if a sheet closed by the member left it true, setting it to true again would change
  // nothing and the sheet would stay shut.
  useEffect(() => {
    if (visible) sheet.current?.open();
    else sheet.current?.close();
  }, [visible]);
  return (
    <PortalScrollableModal
      {...modal}
      ref={sheet}
      modalHeight={windowHeight * 0.7}
      bottomEdgeAdjusted
      FooterComponent={<SheetAnswers {...{ left, right }} />}
      onClose={onClose}
    >
      <View style={styles.content}>{children}</View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: GUTTER, padding: GUTTER },
});
