import { isSameId } from '@/common/records';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';

import type { MessageViewModel } from '../data/messageViewModel';

export interface NoticePart {
  text: string;
  isStrong?: boolean;
}

type Notice = Pick<MessageViewModel, 'name' | 'user' | 'groupMemberActionType' | 'newOrExGroupMembers'>;

/** The line of a notice in pieces that follow each other directly. */
export function noticeParts(message: Notice): NoticePart[] {
  const { user, groupMemberActionType: action, newOrExGroupMembers: members } = message;
  const name = { text: titleTrim(message.name), isStrong: true };
  const others = members.filter(({ user_id: id }) => !isSameId(id, user.user_id));
  const did = action === 'join' ? 'joinedGroup' : 'leftGroup';
  const [other] = others;
  if (!other) return [name, { text: t(`messages:${did}1`) }];
  if (others.length === 1)
    return [
      name,
      { text: t('messages:groupAnd') },
      { text: titleTrim(other.name), isStrong: true },
      { text: t(`messages:${did}1`) },
    ];
  const rest = t('messages:groupOther', { count: others.length });
  return [name, { text: t(`messages:${did}Many`) }, { text: rest, isStrong: true }];
}
