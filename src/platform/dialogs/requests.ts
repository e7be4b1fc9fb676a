import type { ReactNode } from 'react';

import { createEmitter } from '../emitter';
import type { Choices, DialogButton, Dialogs } from './types';
import { usualButtons } from './usualButton';

export interface DialogAction {
  text: string;
  style?: DialogButton['style'];
  color?: string;
  run?(field: string): void;
}

/** A dialog that the root draws. Without `back` it stays until a button is pressed. */
export interface Dialog {
  id: number;
  shape: 'card' | 'sheet';
  title?: string;
  message?: string | null;
  field?: { initial: string; ending?: string }; // a text to fill in; Enter does what the last action does
  content?: ReactNode;
  actions: readonly DialogAction[];
  tint?: string;
  back?(): void; // the back key, Escape
  beside?(): void; // a tap beside it
}

interface Open {
  dialogs: readonly Dialog[];
  toasts: readonly { id: number; text: string }[];
}

let open: Open = { dialogs: [], toasts: [] };
let lastId = 0;
const changes = createEmitter<[]>();

function change(next: Partial<Open>) {
  open = { ...open, ...next };
  changes.emit();
}

export const openRequests = {
  get: () => open,
  subscribe: changes.add,
};

export function openDialog(dialog: Omit<Dialog, 'id'>): number {
  lastId += 1;
  change({ dialogs: [...open.dialogs, { ...dialog, id: lastId }] });
  return lastId;
}

/** Closes it and then does what was chosen: that may open the next one. A second press finds it closed. */
export function closeDialog(id: number, then?: () => void) {
  if (!open.dialogs.some(dialog => dialog.id === id)) return;
  change({ dialogs: open.dialogs.filter(dialog => dialog.id !== id) });
  then?.();
}

export function requestToast(text: string) {
  lastId += 1;
  change({ toasts: [...open.toasts, { id: lastId, text }] });
}

export const endToast = (id: number) => change({ toasts: open.toasts.filter(toast => toast.id !== id) });

const nothing = () => undefined;

/** What the back key does where tapping beside is no answer: what a button would do that only closes. */
function closingButton(buttons: readonly DialogButton[]): (() => void) | undefined {
  const cancel = buttons.find(button => button.style === 'cancel');
  if (cancel) return () => cancel.onPress?.();
  return buttons.length === 1 && !buttons[0]?.onPress ? nothing : undefined;
}

export const requestAlert = (...[title, message, given, options]: Parameters<Dialogs['alert']>) => {
  const buttons = given?.length ? given : usualButtons();
  const beside = options?.cancelable ? () => options.onDismiss?.() : undefined;
  const id = openDialog({
    shape: 'card',
    title,
    message,
    actions: buttons.map(({ text, style, onPress }) => ({ text, style, run: () => onPress?.() })),
    beside,
    back: beside ?? closingButton(buttons),
  });
  return (then?: () => void) => closeDialog(id, then);
};

export const requestText: Dialogs['prompt'] = ({ title, initial = '', ending, ok, cancel }) =>
  new Promise(done => {
    const dismiss = () => done(null);
    openDialog({
      shape: 'card',
      title,
      field: { initial, ending },
      actions: [
        { text: cancel, style: 'cancel', run: dismiss },
        { text: ok, run: done },
      ],
      back: dismiss,
      beside: dismiss,
    });
  });

export const requestChoice = ({ options, cancelIndex, destructiveIndex, tintColor, ...texts }: Choices) =>
  new Promise<number>(done => {
    const dismiss = () => done(cancelIndex ?? -1);
    const styleAt = (index: number) => {
      if (index === cancelIndex) return 'cancel';
      return index === destructiveIndex ? 'destructive' : 'default';
    };
    openDialog({
      ...texts,
      shape: 'sheet',
      tint: tintColor,
      actions: options.map((text, at) => ({ text, style: styleAt(at), run: () => done(at) })),
      back: dismiss,
      beside: dismiss,
    });
  });

/** Fixed English, like the texts of the system around it. */
export const settingsButtons = (openSettings: () => Promise<void>): DialogButton[] => [
  { text: 'Cancel', style: 'cancel' },
  { text: 'Open Settings', onPress: () => void openSettings().catch(nothing) },
];
