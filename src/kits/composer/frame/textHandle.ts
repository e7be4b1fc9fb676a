/*
 * Lets callers treat the rich editor and a plain field alike. One check tells them apart; without
 * a handle, reading gives an empty text, and writing and focusing do nothing.
 */
import type { EditorHandle } from '../editor/types';
import type { TextHandle } from '../types';

/**
 * Goes by the mere presence of `getHtml`, so a plain handle must not get a member of that name.
 */
export const isEditor = (handle: TextHandle | null | undefined): handle is EditorHandle =>
  Boolean(handle && 'getHtml' in handle);

export const asEditor = (handle: TextHandle | null): EditorHandle | undefined =>
  isEditor(handle) ? handle : undefined;

/** The text that goes out. */
export const readText = async (handle: TextHandle | null): Promise<string> =>
  isEditor(handle) ? handle.getSentHtml() : (handle?.text ?? '');

export function replaceText(handle: TextHandle | null, text: string): void {
  if (isEditor(handle)) handle.setText(text);
  else if (handle) handle.text = text;
}

/**
 * A plain handle that lacks `isFocused` counts as unfocused.
 */
export async function focusText(handle: TextHandle | null): Promise<void> {
  const hasFocus = isEditor(handle) ? await handle.hasFocus() : handle?.isFocused?.();
  if (!hasFocus) handle?.focus?.();
}

/** Spaces and empty lines are no text. */
export const holdsWords = (html: string): boolean =>
  html
    .replace(/\s/g, '')
    .replaceAll('&nbsp;', '')
    .replaceAll('<div></div>', '')
    .replaceAll('<div><br></div>', '') !== '';
