import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { backButton } from '../backButton';
import { device } from '../device';
import { observe } from '../testing/observe';
import { DialogHost, setDismissKey } from './DialogHost';
import { requestAlert, requestChoice, requestText, requestToast } from './requests';
import type { Dialogs } from './types';

setDismissKey(dismiss => backButton.subscribe(dismiss));

export const dialogs: Dialogs = observe(
  'dialogs',
  {
    alert: requestAlert,
    openSettingsAlert: (title, message) => requestAlert(title, message),
    prompt: requestText,
    choose: requestChoice,
    toast: requestToast,
  },
  { prompt: true, choose: true },
);

const metrics = {
  frame: { x: 0, y: 0, ...device.window },
  insets: device.insets,
};

/** Outermost in the entry; it outlives every rebuild of the app. */
export function PlatformRoot({ children }: { children?: ReactNode }) {
  return (
    <GestureHandlerRootView style={styles.root}>
      <SafeAreaProvider initialMetrics={metrics}>
        {children}
        <DialogHost />
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
