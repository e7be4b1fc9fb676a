/*
 * Turns method calls into numbered scripts for a web view, and the messages that come back into
 * answers and events. A call stays in `waiting` under its number until its answer arrives, which
 * is also what allows it to be sent again when the page reports that it is ready.
 */
import { scriptLiteral } from '@/platform/webView/script';
import type { WebViewHandle } from '@/platform/webView/types';

import type { EditorHandle, TextRange } from './types';

type Handler = (data: never) => void;

/**
 * Either an answer with the `id` of its call, or an `event` with its `data`.
 */
interface Message {
  id?: number;
  answer?: unknown;
  event?: string;
  data?: unknown;
}

/** Calls after which the member writes. */
const opensKeyboard = new Set(['focus', 'format']);

/**
 * Talks to the editor's page: each call is a script, each answer a message. Calls without an answer go to the page once
 * it is ready: from before its start, or from when the phone had ended it. `wake` hears of those.
 */
export function createEditorHandle(wake: () => void) {
  let view: WebViewHandle | null = null;
  const waiting = new Map<number, { send(): void; answer(value: unknown): void }>();
  const handlers = new Map<string, Set<Handler>>();
  let calls = 0;
  // Never goes back to false: calls made while an ended page restarts are sent at once, stay
  // unanswered, and go out again at the next 'ready'.
  let isReady = false;

  const call = <T = void>(name: string, ...values: unknown[]) =>
    new Promise<T>(resolve => {
      const id = ++calls;
      const script = `editorCall(${id}, ${scriptLiteral(name)}, ${scriptLiteral(values)}); true;`;
      const send = () => {
        // The view itself needs the focus before the script puts the caret into its page.
        if (opensKeyboard.has(name)) view?.requestFocus();
        view?.injectJavaScript(script);
      };
      waiting.set(id, { send, answer: value => resolve(value as T) });
      if (isReady) send();
      else wake();
    });
  const tell =
    (name: string) =>
    (...values: unknown[]) =>
      void call(name, ...values);

  const handle: EditorHandle = {
    getHtml: () => call('getHtml'),
    getSentHtml: () => call('getSentHtml'),
    setText: tell('setText'),
    setHtml: tell('setHtml'),
    getSelection: () => call<TextRange | null>('getSelection'),
    setSelection: tell('setSelection'),
    getContents: (index, length) => call('getContents', index, length),
    getBounds: index => call('getBounds', index),
    insertText: tell('insertText'),
    insertEmbed: tell('insertEmbed'),
    completeMention: tell('completeMention'),
    deleteText: tell('deleteText'),
    formatText: (index, length, formats) => call('formatText', index, length, formats),
    format: tell('format'),
    focus: tell('focus'),
    blur: tell('blur'),
    hasFocus: () => call('hasFocus'),
    enable: (isEnabled = true) => void call('enable', isEnabled),
    disable: () => void call('enable', false),
    update: tell('update'),
    addCss: tell('addCss'),
    on(event, handler) {
      // A set: the same handler added twice is called once.
      const all = handlers.get(event) ?? new Set<Handler>();
      handlers.set(event, all.add(handler));
    },
    off(event, handler) {
      handlers.get(event)?.delete(handler);
    },
  };

  return {
    handle,
    attach(next: WebViewHandle | null) {
      view = next;
    },
    receive(text: string) {
      const { id, answer, event, data } = JSON.parse(text) as Message;
      // Copied before the handlers run. If call 3 waits and a handler makes call 4, then 4 goes
      // out at once and 3 after it; without the copy, 4 would be sent twice.
      const unanswered = event === 'ready' ? [...waiting.values()] : [];
      if (event === 'ready') isReady = true;
      if (event) for (const tellHandler of handlers.get(event) ?? []) tellHandler(data as never);
      for (const { send } of unanswered) send();
      if (id === undefined) return;
      waiting.get(id)?.answer(answer);
      waiting.delete(id);
    },
  };
}
