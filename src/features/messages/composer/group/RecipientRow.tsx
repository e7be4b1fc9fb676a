/*
 * Draws one group member as a checkbox whose state comes from the store, not from the parent. A
 * press dispatches the toggle action, the reducer changes the group's map of chosen members, and
 * the selector here reads the new answer. The row therefore keeps no state that could differ from
 * the store.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';

import type { Id } from '@/common/records';
import { titleTrim } from '@/common/text';
import { FontWeights } from '@/config/theme/fontWeights';
import type { GroupMemberRecord } from '@/records/members';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { OneLine } from '@/ui/OneLine';

import { groupMessageSelectMember } from './groupMessageActions';
import { getMembersToMessage } from './groupMessages';

interface Props {
  member: GroupMemberRecord;
  groupId: Id;
  isFixed: boolean; // everybody is chosen at once
}

/** A member of the group, with a mark when the message goes there. */
export const RecipientRow = memo(function RecipientRow({ member, groupId, isFixed }: Props) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // The map is keyed by text, so a numeric id would not be found without String. The selector
  // yields a boolean, so choosing another member does not make this row render again.
  const isChosen = useAppSelector(state => getMembersToMessage(state, groupId).has(String(member.id)));
  // Only a strict true counts; a member whose record lacks the field cannot be chosen.
  const mayReceive = member.send_group_message === true;
  const isDisabled = !mayReceive || isFixed;
  // Not being able to receive is tested first, so such a member keeps the cancelled mark whatever
  // the map holds.
  const mark = !mayReceive
    ? { icon: { fontIconName: 'cancelled', weight: 400 }, color: colors.greyColor }
    : isChosen
      ? { icon: { fontIconName: 'check', weight: 200 }, color: colors.highlightColor }
      : { icon: { fontIconName: 'circle', weight: 400 }, color: colors.greyColor };
  const name = titleTrim(member.name);
  return (
    <AppTouchableOpacity
      role="checkbox"
      aria-checked={isChosen}
      accessibilityLabel={name}
      disabled={isDisabled}
      onPress={() => void dispatch(groupMessageSelectMember(groupId, member))}
      style={[styles.row, global.bottomBorder, isDisabled && styles.disabled]}
    >
      <AppAvatar size={40} source={{ uri: member.avatar_urls?.thumb ?? '' }} />
      <OneLine style={[global.text, styles.name]}>{name}</OneLine>
      <Icon icon={mark.icon} size={22} tintColor={mark.color} />
    </AppTouchableOpacity>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64 },
  disabled: { opacity: 0.54 },
  name: { fontWeight: FontWeights.medium },
});
