import type { MemberRecord } from '@/records/members';

import type { EditorHandle } from '../editor/types';

type Own = Pick<MemberRecord, 'link' | 'mention_name'> | null;

/** All members' pages stand beside one's own, which is known. */
function pageOf(name: string, own: Own): string | undefined {
  const end = `/${own?.mention_name}/`;
  return own?.link?.endsWith(end) ? `${own.link.slice(0, -end.length)}/${name}/` : undefined;
}

/** Puts a mention in place of the word typed for it, and a blank behind it. */
export const addMention = (editor: EditorHandle, typed: string, name: string, own: Own) =>
  editor.completeMention(typed, { value: name, denotationChar: '@', href: pageOf(name, own) });

/** Lets the text begin with the name of whom it answers, in place of the last one's. What else is typed stays. */
export async function addressText(
  editor: EditorHandle,
  answered: { name: string; link?: string } | undefined,
  last: string | undefined,
) {
  const [first, next] = last ? await editor.getContents(0, 2) : [];
  if (typeof first?.insert === 'object' && first.insert.mention.value === last)
    editor.deleteText(0, next?.insert === ' ' ? 2 : 1);
  if (!answered?.name) return;
  editor.insertEmbed(0, 'mention', { value: answered.name, denotationChar: '@', href: answered.link });
  editor.insertText(1, ' ');
  editor.setSelection(Number.MAX_SAFE_INTEGER, 0); // the end
}
