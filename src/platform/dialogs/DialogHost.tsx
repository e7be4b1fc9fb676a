import { type ReactNode, useEffect, useSyncExternalStore } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { DialogCard } from './DialogCard';
import { Layer } from './Layer';
import { styles } from './looks';
import { endToast, openRequests } from './requests';

const toastTime = 2500; // ms

/** One after the other, as Android shows them. */
function Toasts({ toast }: { toast?: { id: number; text: string } }) {
  const id = toast?.id;
  useEffect(() => {
    if (id === undefined) return undefined;
    const timer = setTimeout(() => endToast(id), toastTime);
    return () => clearTimeout(timer);
  }, [id]);
  // The place is always there: screen readers tell what changes in it.
  return (
    <View role="status" aria-live="polite" style={styles.toasts}>
      {toast ? (
        <View style={styles.toast}>
          <Text style={styles.toastText}>{toast.text}</Text>
        </View>
      ) : null}
    </View>
  );
}

/** The app, and above it the dialogs that this layer draws. */
export function DialogHost({ children }: { children?: ReactNode }) {
  const { dialogs, toasts } = useSyncExternalStore(
    openRequests.subscribe,
    openRequests.get,
    openRequests.get,
  );
  return (
    <>
      <Layer isCovered={dialogs.length > 0} style={app.layer}>
        {children}
      </Layer>
      {dialogs.map((dialog, at) => (
        <DialogCard key={dialog.id} dialog={dialog} isCovered={at < dialogs.length - 1} />
      ))}
      <Toasts toast={toasts[0]} />
    </>
  );
}

const app = StyleSheet.create({ layer: { flex: 1 } });
