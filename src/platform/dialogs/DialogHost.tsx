import { useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, TextInput, useColorScheme, View } from 'react-native';

import { type DialogRequest, dialogRequests } from './requests';
import type { DialogButton } from './types';

type Colors = (typeof palettes)['light'];

/** This layer can't see the theme: the looks are the system's own. */
const palettes = {
  light: {
    card: '#ffffff',
    text: '#16181d',
    soft: '#5c6068',
    line: '#e3e5e9',
    accent: '#0a64d8',
    danger: '#c8281e',
  },
  dark: {
    card: '#26282d',
    text: '#f4f5f7',
    soft: '#b4b8c0',
    line: '#3b3e45',
    accent: '#7fb2ff',
    danger: '#ff8a80',
  },
};

const toastTime = 3000; // ms

interface Answers {
  /** Closes the dialog and then runs what was chosen. */
  close(then?: () => void): void;
  colors: Colors;
}

function Action({ button, colors, onPress }: { button: DialogButton; colors: Colors; onPress(): void }) {
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.action, { borderTopColor: colors.line }, pressed && styles.pressed]}
    >
      <Text
        style={[
          styles.actionText,
          { color: button.style === 'destructive' ? colors.danger : colors.accent },
          button.style !== 'cancel' && styles.strong,
        ]}
      >
        {button.text}
      </Text>
    </Pressable>
  );
}

function Heading({ title, message, colors }: { title?: string; message?: string | null; colors: Colors }) {
  if (!title && !message) return null;
  return (
    <ScrollView style={styles.heading} contentContainerStyle={styles.headingContent}>
      {title ? (
        <Text role="heading" style={[styles.title, { color: colors.text }]}>
          {title}
        </Text>
      ) : null}
      {message ? <Text style={[styles.message, { color: colors.soft }]}>{message}</Text> : null}
    </ScrollView>
  );
}

function Body({ request, close, colors }: { request: DialogRequest } & Answers) {
  const [text, setText] = useState(request.kind === 'prompt' ? (request.initial ?? '') : '');
  switch (request.kind) {
    case 'alert':
      return (
        <>
          <Heading title={request.title} message={request.message} colors={colors} />
          {request.buttons.map((button, at) => (
            <Action key={at} button={button} colors={colors} onPress={() => close(button.onPress)} />
          ))}
        </>
      );
    case 'prompt': {
      const done = () => close(() => request.done(text));
      return (
        <>
          <Heading title={request.title} colors={colors} />
          <TextInput
            autoFocus
            value={text}
            onChangeText={setText}
            onSubmitEditing={done}
            accessibilityLabel={request.title}
            style={[styles.input, { color: colors.text, borderColor: colors.line }]}
          />
          <Action button={{ text: request.ok }} colors={colors} onPress={done} />
          <Action
            button={{ text: request.cancel, style: 'cancel' }}
            colors={colors}
            onPress={() => close(() => request.done(null))}
          />
        </>
      );
    }
    case 'choices':
      return (
        <>
          <Heading title={request.title} message={request.message} colors={colors} />
          {request.options.map((option, at) => (
            <Action
              key={at}
              button={{
                text: option,
                style:
                  at === request.destructiveIndex
                    ? 'destructive'
                    : at === request.cancelIndex
                      ? 'cancel'
                      : 'default',
              }}
              colors={colors}
              onPress={() => close(() => request.done(at))}
            />
          ))}
        </>
      );
    case 'toast':
      return null;
  }
}

/** What dismissing means, where a dialog may be dismissed. */
function dismissalOf(request: DialogRequest): (() => void) | undefined {
  switch (request.kind) {
    case 'alert': {
      const cancel = request.buttons.find(button => button.style === 'cancel');
      if (!request.isCancelable && !cancel && request.buttons.length > 1) return undefined;
      return () => (request.isCancelable ? request.onDismiss?.() : cancel?.onPress?.());
    }
    case 'prompt':
      return () => request.done(null);
    case 'choices':
      return () => request.done(request.cancelIndex ?? -1);
    case 'toast':
      return undefined;
  }
}

function Dialog({ request, isTop }: { request: DialogRequest; isTop: boolean }) {
  const colors = palettes[useColorScheme() === 'dark' ? 'dark' : 'light'];
  const card = useRef<View>(null);
  const close = (then?: () => void) => {
    dialogRequests.remove(request.id);
    then?.();
  };
  const dismissal = dismissalOf(request);
  const dismiss = useRef<() => boolean>(() => false);
  useEffect(() => {
    dismiss.current = () => {
      if (dismissal) close(dismissal);
      return true; // A dialog that can't be dismissed keeps the key to itself.
    };
  });
  useEffect(() => (isTop ? subscribeDismissKey(() => dismiss.current()) : undefined), [isTop]);
  useEffect(() => {
    const node = card.current as unknown as HTMLElement | null;
    if (request.kind !== 'prompt') node?.focus?.();
  }, [request.kind]);

  return (
    <View style={[styles.backdrop, request.kind === 'choices' && styles.low]}>
      <Pressable
        aria-hidden
        focusable={false}
        style={StyleSheet.absoluteFill}
        onPress={dismissal && (() => close(dismissal))}
      />
      <View
        ref={card}
        tabIndex={-1}
        role={request.kind === 'alert' ? 'alertdialog' : 'dialog'}
        aria-modal
        aria-label={request.kind === 'toast' ? undefined : request.title}
        style={[styles.card, { backgroundColor: colors.card }]}
      >
        <Body request={request} close={close} colors={colors} />
      </View>
    </View>
  );
}

function Toast({ request }: { request: DialogRequest & { kind: 'toast' } }) {
  useEffect(() => {
    const timer = setTimeout(() => dialogRequests.remove(request.id), toastTime);
    return () => clearTimeout(timer);
  }, [request.id]);
  return (
    <View role="status" style={styles.toast}>
      <Text style={styles.toastText}>{request.text}</Text>
    </View>
  );
}

let subscribeDismissKey: (dismiss: () => boolean) => () => void = () => () => undefined;

/** The back key (Escape in a browser) is another service: the form of this one brings it. */
export const setDismissKey = (subscribe: typeof subscribeDismissKey) => {
  subscribeDismissKey = subscribe;
};

export function DialogHost() {
  const requests = useSyncExternalStore(dialogRequests.subscribe, dialogRequests.get, dialogRequests.get);
  const dialogs = requests.filter(request => request.kind !== 'toast');
  return (
    <>
      {dialogs.map((request, at) => (
        <Dialog key={request.id} request={request} isTop={at === dialogs.length - 1} />
      ))}
      {requests.map(request =>
        request.kind === 'toast' ? <Toast key={request.id} request={request} /> : null,
      )}
    </>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
  low: { justifyContent: 'flex-end' },
  card: {
    width: '100%',
    maxWidth: 340,
    maxHeight: '90%',
    borderRadius: 16,
    overflow: 'hidden',
    outlineWidth: 0,
    boxShadow: '0 12px 40px rgba(0,0,0,0.25)',
  },
  heading: { flexGrow: 0 },
  headingContent: { padding: 20, gap: 8 },
  title: { fontSize: 17, fontWeight: '600', textAlign: 'center' },
  message: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  action: {
    minHeight: 48,
    padding: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  pressed: { backgroundColor: 'rgba(128,128,128,0.15)' },
  actionText: { fontSize: 16, textAlign: 'center' },
  strong: { fontWeight: '600' },
  input: { margin: 20, marginTop: 0, padding: 12, borderWidth: 1, borderRadius: 10, fontSize: 16 },
  toast: {
    position: 'absolute',
    bottom: 90,
    alignSelf: 'center',
    maxWidth: '85%',
    borderRadius: 20,
    paddingHorizontal: 18,
    paddingVertical: 10,
    backgroundColor: 'rgba(40,42,48,0.95)',
    pointerEvents: 'none',
  },
  toastText: { color: '#ffffff', fontSize: 14, textAlign: 'center' },
});
