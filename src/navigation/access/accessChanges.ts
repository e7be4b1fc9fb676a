import { DeviceEventEmitter } from 'react-native';

/** On the emitter that all code of an app shares, a customer's too. */
const SILENT_NOTIFICATION_RECEIVED = 'silentNotificationReceived';

/** Hears which kinds of content got new access rules; the site tells so by a silent push. */
export function onAccessChange(listener: (kinds: readonly string[]) => void) {
  const subscription = DeviceEventEmitter.addListener(SILENT_NOTIFICATION_RECEIVED, listener);
  return () => subscription.remove();
}

export const tellAccessChange = (kinds: readonly string[]) => {
  DeviceEventEmitter.emit(SILENT_NOTIFICATION_RECEIVED, kinds);
};
