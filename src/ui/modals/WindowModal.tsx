import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useWindowTop } from '@/config/theme/safeAreas';
import { useTheme } from '@/store/useTheme';

import { AppModal } from './AppModal';

interface Props {
  visible: boolean;
  onRequestClose(): void;
  children: ReactNode;
}

/**
 * A window that leaves only the top of the screen free; its content begins anew each time. Its lists need the finger:
 * a swipe doesn't close it.
 */
export function WindowModal({ visible, onRequestClose, children }: Props) {
  const { colors } = useTheme();
  const marginTop = useWindowTop() + 10;
  return (
    <AppModal visible={visible} onRequestClose={onRequestClose} disableSwipe>
      <View style={[styles.window, { marginTop, backgroundColor: colors.bodyFrontBg }]}>{children}</View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  window: {
    flex: 1,
    borderTopStartRadius: 15,
    borderTopEndRadius: 15,
    overflow: 'hidden',
  },
});
