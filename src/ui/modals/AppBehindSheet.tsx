import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { isAndroidEdgeToEdge, STATUS_BAR_HEIGHT } from '@/config/theme/dimensions';
import { device } from '@/platform/device';
import { screen } from '@/platform/screen';
import { useTheme } from '@/store/useTheme';

import { CardModalBG } from './CardModalBG';
import { ModalBgState } from './modalBgState';

interface Props {
  isOpen: boolean; // the sheet
  enabled?: boolean; // false: the app stays as it is
  children?: ReactNode;
}

/** The stepping app takes the ground of the status bar along: clock and battery would be black on black. */
function StatusBarGround() {
  const { androidStatusBgColor: backgroundColor } = useTheme().colors;
  useEffect(() => (device.os === 'ios' ? screen.holdBarStyle('light-content') : undefined), []);
  return isAndroidEdgeToEdge ? <View style={[styles.statusBar, { backgroundColor }]} /> : null;
}

/** The whole app, which steps back before the sheet that lies over it. */
export const AppBehindSheet = ({ isOpen, enabled = true, children }: Props) => (
  <View style={styles.ground}>
    <CardModalBG enabled={enabled} modalState={isOpen ? ModalBgState.open : ModalBgState.closed}>
      {children}
    </CardModalBG>
    {isOpen && enabled ? <StatusBarGround /> : null}
  </View>
);

const styles = StyleSheet.create({
  ground: { flex: 1, backgroundColor: '#000' },
  statusBar: { position: 'absolute', top: 0, start: 0, end: 0, height: STATUS_BAR_HEIGHT },
});
