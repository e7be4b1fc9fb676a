import { createEmitter } from '../emitter';
import type { Choices, DialogButton } from './types';

/** A dialog that the root draws, one above the other. */
export type DialogRequest = { id: number } & (
  | {
      kind: 'alert';
      title: string;
      message?: string | null;
      buttons: readonly DialogButton[];
      isCancelable: boolean;
      onDismiss?(): void;
    }
  | {
      kind: 'prompt';
      title: string;
      initial?: string;
      ok: string;
      cancel: string;
      done(text: string | null): void;
    }
  | ({ kind: 'choices'; done(index: number): void } & Choices)
  | { kind: 'toast'; text: string }
);

type NewRequest = DialogRequest extends infer R ? (R extends DialogRequest ? Omit<R, 'id'> : never) : never;

let open: readonly DialogRequest[] = [];
let lastId = 0;
const changes = createEmitter<[]>();

export const dialogRequests = {
  get: () => open,
  subscribe: changes.add,
  add(request: NewRequest) {
    lastId += 1;
    open = [...open, { ...request, id: lastId } as DialogRequest];
    changes.emit();
    return lastId;
  },
  remove(id: number) {
    open = open.filter(request => request.id !== id);
    changes.emit();
  },
};

/** Without a list of buttons there is one, "OK". */
const usualButtons: readonly DialogButton[] = [{ text: 'OK' }];

export function requestAlert(
  title: string,
  message?: string | null,
  buttons?: readonly DialogButton[],
  options?: { cancelable?: boolean; onDismiss?(): void },
) {
  dialogRequests.add({
    kind: 'alert',
    title,
    message,
    buttons: buttons?.length ? buttons : usualButtons,
    isCancelable: options?.cancelable ?? false,
    onDismiss: options?.onDismiss,
  });
}

export const requestText = (question: { title: string; initial?: string; ok: string; cancel: string }) =>
  new Promise<string | null>(done => dialogRequests.add({ kind: 'prompt', ...question, done }));

export const requestChoice = (choices: Choices) =>
  new Promise<number>(done => dialogRequests.add({ kind: 'choices', ...choices, done }));

export const requestToast = (text: string) => dialogRequests.add({ kind: 'toast', text });
