/*
 * Shows up to eight members of a group as a row of pictures in its header and asks for a fresh
 * first page of them through useEachVisit. The request goes to the store, and the answer comes
 * back through useFirstMembers, so the two halves meet in the state alone. HookComponent is given
 * Avatars as Default, a component from the external code setup as Custom, and one set of props.
 */
import type { List } from 'immutable';
import { useCallback } from 'react';

import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { groupMembersRequested } from '@/kits/groups/memberActions';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupMemberRecord } from '@/records/members';
import { useAppDispatch } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { GroupViewModel } from '@/store/viewModels/groups';
import { usePictureSettings } from '@/ui/avatars/memberPictures';
import { useEachVisit } from '@/ui/sharedHooks/useEachVisit';

import {
  MemberAvatars,
  MemberLoadingPlaceHolder,
  useFirstMembers,
  useMembersScreen,
} from '../members/MemberAvatars';

interface Props {
  group: GroupViewModel;
  navigation: ScreenNavigation;
  mayRead: boolean;
}

const membersToShow = 8;

interface AvatarsProps {
  members: List<GroupMemberRecord>;
  membersLoading: boolean;
  navigation: ScreenNavigation;
  toMemberScreen(): void;
}

function Avatars({ members, membersLoading, navigation, toMemberScreen }: AvatarsProps) {
  // Placeholders stand here while the list is empty and loading; once members are known, a refresh
  // leaves their pictures in place. An empty list that isn't loading draws nothing.
  if (members.isEmpty()) return membersLoading ? <MemberLoadingPlaceHolder count={membersToShow} /> : null;
  return (
    <MemberAvatars members={members.take(membersToShow)} navigation={navigation} coverLast={toMemberScreen} />
  );
}

/** Some of those who belong to the group. */
export function HeaderMembers({ group, navigation, mayRead }: Props) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const groupId = group.id;
  const { members, isLoading } = useFirstMembers(groupId);
  const toMemberScreen = useMembersScreen(navigation, group);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const pictures = usePictureSettings();
  const { isMember } = group;
  const ask = useCallback(() => {
    // Refreshing with an empty search makes the epic ask for page 1, and such an answer is what
    // the `first` lists accept.
    if (mayRead) dispatch(groupMembersRequested('all', undefined, true, '', groupId));
    // oxlint-disable-next-line react/exhaustive-deps -- Who joins or leaves is seen among them, or no more.
  }, [dispatch, groupId, mayRead, isMember]);
  useEachVisit(ask);

  // Avatars reads members, membersLoading, navigation and toMemberScreen. Renaming one of the
  // other props goes unnoticed there, but changes what Custom is given.
  return (
    <HookComponent
      Custom={getExternalCodeSetup().socialGroupSingleApi.GroupHeaderMembersAvatar}
      Default={Avatars}
      {...{ group, global, colors, navigation, members, membersToShow, toMemberScreen }}
      styles={{}}
      toUserBasedOnSettings={toUserBasedOnSettings}
      membersLoading={isLoading}
      profileAvatarType={pictures.avatarType}
      enableProfileGravatar={pictures.enableGravatar}
      defaultProfileAvatarType={pictures.defaultAvatarType}
      defaultCustomProfileAvatarImage={pictures.defaultCustomAvatarImage}
    />
  );
}
