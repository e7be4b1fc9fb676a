import type { EditorHandle } from '../editor/types';

/** Puts a mention in place of the letters typed for it, a blank behind it, and the caret behind both. */
export async function addMention(editor: EditorHandle, name: string, typed = 0): Promise<void> {
  const { index } = (await editor.getSelection()) ?? { index: 0 };
  const start = Math.max(0, index - typed);
  if (typed) editor.deleteText(start, typed);
  editor.insertEmbed(start, 'mention', { value: name, denotationChar: '@' });
  editor.insertText(start + 1, ' ');
  editor.setSelection(start + 2, 0);
}
