/*
 * Shows a group as a card or a list row, with its cover, name, kind and member count, and one
 * button for membership. Members get a button that opens the group; for others useMembership picks
 * joining, asking to join or cancelling a request, or nothing. The chosen action is dispatched to
 * the store, and joinLoading there ends the spinner that the pressed button started.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import standIn from '@/assets/img/group.png';
import { capitalizeString, decodeHtmlEntities, type TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { groupJoinRequest } from '@/kits/groups/groupActions';
import { groupRequestCreateRequest, groupRequestModifyRequest } from '@/kits/groups/requestActions';
import type { GroupRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { groupMembersCountTranslation } from '@/store/viewModels/groups';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AppImage } from '@/ui/images/AppImage';
import { ShortText } from '@/ui/ShortText';

interface Props {
  group: GroupRecord;
  isCard?: boolean; // in the strip; else a row of the list
  /**
   * Matters only together with isCard, where it widens the card.
   */
  isAlone?: boolean;
  onClick(group: GroupRecord): void;
}

/**
 * Splits at spaces alone, so in "public / course" the slash is passed on as a word of its own.
 */
const words = (text: string) => text.split(' ').map(capitalizeString).join(' ');

/** The one way into the group that the member has now. */
function useMembership({
  id,
  can_join: canJoin,
  is_member: isMember,
  request_id: request,
  status,
}: GroupRecord): { label: TextKey; act(): void } | undefined {
  const dispatch = useAppDispatch();
  // The order of these cases counts. Any group that is not private and can be joined ends here, so
  // the cases below deal with the rest.
  if (canJoin && status !== 'private')
    return { label: 'group:join', act: () => void dispatch(groupJoinRequest(id, 'join_group')) };
  // Comes before the request case, so a private group with a pending request offers cancelling
  // even if can_join is set.
  if (request && !isMember && status === 'private')
    return {
      label: 'group:cancelMembershipRequest',
      act: () => void dispatch(groupRequestModifyRequest('cancel', id, request)),
    };
  // Reached only for private groups, since the first case took all others with can_join.
  if (canJoin)
    return { label: 'group:requestMembership', act: () => void dispatch(groupRequestCreateRequest(id)) };
  // No way in: Membership then draws no button.
  return undefined;
}

function Membership({ group, onClick }: Pick<Props, 'group' | 'onClick'>) {
  const { global, colors, calcFontSize } = useTheme();
  // One flag for all groups on the screen, which is why isPressed notes whether it was this
  // button.
  const isJoining = useAppSelector(state => state.socialGroups.joinLoading);
  const [isPressed, setPressed] = useState(false);
  // Sets state during render, which React allows for a component's own state and answers with a
  // new render at once. The check of isPressed keeps this from looping.
  if (isPressed && !isJoining) setPressed(false);
  // Called before the early returns, because hooks must run in the same order on each render.
  const membership = useMembership(group);
  const look = {
    isSecondary: true,
    global,
    labelStyle: { fontSize: calcFontSize(14) },
    style: styles.button,
  };
  // The label is the member's role, or the general word for a member if the role is empty.
  if (group.is_member)
    return <AppButton {...look} label={group.role || t('common:member')} onPress={() => onClick(group)} />;
  if (!membership) return null;
  const press = () => {
    // While one group is being joined, presses on the buttons of the others are ignored too.
    if (isJoining) return;
    // joinLoading has to be true by the next render, or the check above clears isPressed again and
    // no spinner is seen.
    membership.act();
    setPressed(true);
  };
  return (
    <AuthWrapper>
      <AppButton
        {...look}
        label={t(membership.label)}
        loading={isPressed}
        spinnerColor={colors.secondaryButtonColor}
        onPress={press}
      />
    </AuthWrapper>
  );
}

/** A group that belongs to the course, and how to get into it. */
export function ConnectedGroup({ group, isCard, isAlone, onClick }: Props) {
  const { global, colors } = useTheme();
  const windowWidth = useWindowWidth();
  const name = decodeHtmlEntities(group.name);
  // Leaves out an empty part: "private" with the label "Class" gives "private / Class", without a
  // label just "private".
  const kind = [group.status, group.group_type_label].filter(Boolean).join(' / ');
  // Accepts a number or a numeric text. A missing count becomes 0, and the line is then left out.
  const count = Number(group.members_count ?? 0);
  // In a window 400 wide a card takes 340, which leaves part of the next one in view; a card that
  // stands alone fills the width between the gutters.
  const look = isCard
    ? [
        styles.card,
        { borderColor: colors.borderColor },
        { width: isAlone ? windowWidth - 2 * GUTTER : windowWidth * 0.85 },
      ]
    : [styles.listed, { borderColor: colors.borderColor }];
  // The cover opens the same group as the texts, so it is hidden from screen readers and keyboard
  // focus to avoid a second stop. The membership button lies outside both touch areas and keeps
  // its own press.
  return (
    <View style={[styles.row, look]}>
      <AppTouchableOpacity aria-hidden tabIndex={-1} accessibilityLabel={name} onPress={() => onClick(group)}>
        <AppImage
          source={group.cover_url ? { uri: group.cover_url } : standIn}
          standIn={standIn}
          resizeMode="cover"
          style={styles.cover}
        />
      </AppTouchableOpacity>
      <View style={styles.texts}>
        <AppTouchableOpacity
          accessibilityLabel={[name, words(kind)].join(', ')}
          onPress={() => onClick(group)}
        >
          <ShortText lines={1} style={global.heading}>
            {name}
          </ShortText>
          <ShortText lines={1} style={global.textMeta}>
            {words(kind)}
          </ShortText>
          {count > 0 ? (
            <Text style={global.textMeta}>{groupMembersCountTranslation(t, { membersCount: count })}</Text>
          ) : null}
        </AppTouchableOpacity>
        <Membership group={group} onClick={onClick} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  card: { borderWidth: 1, borderRadius: 10, padding: 12, marginStart: GUTTER },
  listed: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    marginHorizontal: GUTTER,
    marginBottom: GUTTER,
    paddingBottom: GUTTER,
  },
  cover: { width: 88, height: 88, borderRadius: 8 },
  texts: { flex: 1, gap: 6 },
  button: { alignSelf: 'flex-start', minHeight: 44, height: 'auto', borderRadius: 22, paddingHorizontal: 14 },
});
