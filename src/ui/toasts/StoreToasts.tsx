import { useEffect, useState } from 'react';
import { AccessibilityInfo, StyleSheet, Text, View } from 'react-native';

import { messageToShow, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { isTextKey, t } from '@/config/languages/i18n';
import { toastColors } from '@/config/theme/fixedColors';
import { useAppStore } from '@/store/hooks';

import { Portal } from '../Portal';
import { drawMessages, type Message, tell, wasGoneShown } from './tell';
import { type ToastEntry, toastsStateSelector } from './toastTable';

const keyOf = (message: string) => (isTextKey(message) ? message : (`toasts:${message}` as const));

function errorText(entry: ToastEntry, message: string, isOnline: boolean): string | undefined {
  const isAsSent = entry.showDefaultMessage === false;
  const isUnanswered = message === NO_INTERNET_ERROR_CODE;
  // Our own words for a failure hide its cause: offline that was the connection.
  if (isUnanswered || (!isOnline && !isAsSent))
    return entry.isQuietOffline ? undefined : t('toasts:noConnection');
  if (!isOnline) return undefined;
  return isAsSent
    ? messageToShow(message, t) // the site's words as they are; a mere code says nothing to a member
    : t([keyOf(message), 'common:default'], entry.args ?? {});
}

const texts = {
  error: errorText,
  success: ({ args = {} }: ToastEntry, message: string) => {
    const key = keyOf(message);
    return isTextKey(key) ? t(key, args) : message;
  },
  warning: (entry: ToastEntry, message: string, isOnline: boolean) =>
    isOnline ? errorText(entry, message, isOnline) : undefined,
};

/** Of each entry that is new, the first of error, success and warning that has changed. */
export function newMessages(
  entries: readonly ToastEntry[],
  before: readonly ToastEntry[],
  isOnline: boolean,
): Message[] {
  const olds = new Map(before.map(entry => [entry.place, entry]));
  return entries.flatMap(entry => {
    const old = olds.get(entry.place);
    const kind = (['error', 'success', 'warning'] as const).find(
      each => entry[`${each}Message`] && entry[`${each}Message`] !== old?.[`${each}Message`],
    );
    const text = kind && texts[kind](entry, String(entry[`${kind}Message`]), isOnline);
    return text ? [{ kind, text }] : [];
  });
}

const pageTime = 1000; // ms in which a page learns that what it shows is gone

/** That something is gone its own page says, if it is open. */
function tellUnlessShown({ text, kind }: Message) {
  if (text !== t('empty:contentUnavailableTitle')) return tell(text, kind);
  const failedAt = Date.now();
  setTimeout(() => wasGoneShown(failedAt - pageTime) || tell(text, kind), pageTime);
  return undefined;
}

const time = 2500; // ms

/** Tells of what became of the member's requests, wherever the member is by then: in a window too. */
export function StoreToasts() {
  const store = useAppStore();
  const [shown, setShown] = useState<readonly Message[]>([]);

  useEffect(() => {
    drawMessages(message => {
      AccessibilityInfo.announceForAccessibility(message.text);
      setShown(before => [...before, message]);
      setTimeout(() => setShown(now => now.filter(each => each !== message)), time);
    });
    return () => drawMessages(undefined);
  }, []);

  useEffect(() => {
    const tellAll = (messages: readonly Message[]) => {
      // What fails with a session that is over: the sign-in form says so.
      for (const message of messages)
        if (message.kind !== 'error' || !store.getState().auth.wasEnded) tellUnlessShown(message);
    };
    let before = toastsStateSelector(store.getState());
    // After each action, not after each drawing: a text that went and came in between is a new one.
    return store.subscribe(() => {
      const state = store.getState();
      const entries = toastsStateSelector(state);
      if (entries === before) return;
      const messages = newMessages(entries, before, state.network.online);
      before = entries;
      if (messages.length > 0) setTimeout(() => tellAll(messages), 0); // a failure may end the session first
    });
  }, [store]);

  if (shown.length === 0) return null;
  return (
    <Portal>
      <View role="status" style={styles.place}>
        {shown.map((message, at) => (
          <View key={at} style={[styles.box, { backgroundColor: toastColors[message.kind].backgroundColor }]}>
            <Text style={[styles.text, { color: toastColors[message.kind].color }]}>{message.text}</Text>
          </View>
        ))}
      </View>
    </Portal>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 100,
    start: 20,
    end: 20,
    zIndex: 300,
    gap: 8,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  box: { paddingVertical: 15, paddingHorizontal: 20, borderRadius: 10 },
  text: { textAlign: 'center' },
});
