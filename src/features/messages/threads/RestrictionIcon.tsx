/*
 * Decides whether a recipient gets an icon for a restriction, and draws it. The decision is a
 * function of its own because `MessagesAvatars` has to know the answer before it draws the circle
 * around the icon.
 */
import type { ImageStyle, StyleProp } from 'react-native';

import type { RecipientRecord } from '@/records/messages';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

import { restrictionOf, restrictionsTypes } from '../data/restrictions';
import type { ThreadViewModel } from '../data/threadViewModel';

interface Restricted {
  item: Pick<ThreadViewModel, 'otherRecipientsList' | 'canSendMessage'>;
  recipient?: RecipientRecord; // else the first of the others
}

/** Tells that one can't write to somebody: blocked, or locked for another reason. An archived conversation is neither. */
export function restrictionIconOf({ item, recipient = item.otherRecipientsList[0] }: Restricted) {
  if (!recipient) return undefined;
  // Asked first: for somebody reported in a conversation that is also locked, the cancel sign wins
  // over the lock.
  if (recipient.current_user_permissions?.reported === true) return { fontIconName: 'cancel', weight: 100 };
  const restriction = restrictionOf(item.canSendMessage);
  const isLocked = restriction && restriction.type !== restrictionsTypes.archivedConversation;
  return isLocked ? { fontIconName: 'lock-alt', weight: 200 } : undefined;
}

interface Props extends Restricted {
  size?: number;
  style?: StyleProp<ImageStyle>;
}

/**
 * What is left after `size` and `style` is just what the decision takes, `item` and perhaps
 * `recipient`.
 */
export function RestrictionIcon({ size = 16, style, ...restricted }: Props) {
  const { colors } = useTheme();
  const icon = restrictionIconOf(restricted);
  return icon ? <Icon icon={icon} size={size} tintColor={colors.textIconColor} styles={style} /> : null;
}
