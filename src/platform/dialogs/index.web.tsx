import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaInsetsContext, SafeAreaProvider } from 'react-native-safe-area-context';

import { device } from '../device';
import { Element } from '../Element.web';
import { languages } from '../languages';
import { links } from '../links';
import { observe } from '../testing/observe';
import { DialogHost } from './DialogHost';
import { requestAlert, requestChoice, requestText, requestToast, settingsButtons } from './requests';
import type { Dialogs } from './types';

export const dialogs: Dialogs = observe(
  'dialogs',
  {
    alert: requestAlert,
    ask: requestAlert,
    openSettingsAlert: (title, message) => requestAlert(title, message, settingsButtons(links.openSettings)),
    prompt: requestText,
    choose: requestChoice,
    toast: requestToast,
  },
  { prompt: true, choose: true },
);

const metrics = { frame: { x: 0, y: 0, ...device.window }, insets: device.insets };

/** Outermost in the entry; it outlives every rebuild of the app. */
export function PlatformRoot({ children }: { children?: ReactNode }) {
  const { insets } = metrics;
  // The kit measures the browser's own insets: a phone that a test plays has others.
  const isPlayed = Object.values(insets).some(inset => inset > 0);
  const content = <DialogHost>{children}</DialogHost>;
  return (
    // The toolkit takes "start" and "end" from the nearest element with a direction, never from the page.
    <Element as="div" dir={languages.isRTL() ? 'rtl' : 'ltr'} style={styles.root}>
      <SafeAreaProvider initialMetrics={metrics}>
        {isPlayed ? <SafeAreaInsetsContext value={insets}>{content}</SafeAreaInsetsContext> : content}
      </SafeAreaProvider>
    </Element>
  );
}

const styles = StyleSheet.create({
  root: { display: 'flex', flexDirection: 'column', flex: 1, minWidth: 0 },
});
