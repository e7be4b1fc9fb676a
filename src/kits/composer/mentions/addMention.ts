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

/** Lets the text begin with the name of whom it answers, in place of the last one's. What else is typed stays. */
export async function addressText(editor: EditorHandle, name: string | undefined, last: string | undefined) {
  const [first, next] = last ? await editor.getContents(0, 2) : [];
  if (typeof first?.insert === 'object' && first.insert.mention.value === last)
    editor.deleteText(0, next?.insert === ' ' ? 2 : 1);
  if (!name) return;
  editor.insertEmbed(0, 'mention', { value: name, denotationChar: '@' });
  editor.insertText(1, ' ');
  editor.setSelection(Number.MAX_SAFE_INTEGER, 0); // the end
}
