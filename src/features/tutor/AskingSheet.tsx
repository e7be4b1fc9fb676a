import { type ComponentProps, type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { DEVICE_HEIGHT, GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { buttonRow } from '@/ui/buttons/buttonRow';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

interface Choice {
  label: string;
  loading?: boolean;
  onPress(): void;
}

interface Props extends Pick<ComponentProps<typeof PortalScrollableModal>, 'adjustToContentHeight'> {
  visible: boolean;
  onClose(): void;
  left: Choice;
  right: Choice; // the one that stands out
  children: ReactNode;
}

/** A sheet that asks something, with two buttons to answer. */
export function AskingSheet({ visible, onClose, left, right, children, ...modal }: Props) {
  const { global } = useTheme();
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => {
    if (visible) sheet.current?.open();
    else sheet.current?.close();
  }, [visible]);
  const button = ({ label, loading, onPress }: Choice, isSecondary = false) => (
    <AppButton
      {...{ global, label, loading, onPress, isSecondary }}
      disabled={loading}
      style={buttonRow.button}
    />
  );
  return (
    <PortalScrollableModal {...modal} ref={sheet} modalHeight={DEVICE_HEIGHT * 0.7} onClose={onClose}>
      <View style={styles.content}>
        {children}
        <View style={[buttonRow.row, styles.buttons]}>
          {button(left, true)}
          {button(right)}
        </View>
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: GUTTER, padding: GUTTER },
  buttons: { alignSelf: 'stretch' },
});
