/*
 * Draws members as a strip of pictures with a dot for their online status, and wraps it as a block
 * whose records come through a selector. The see-all press opens the members screen, but a press
 * on a member goes through the profile opener that the block was given, so the choice of screen is
 * not made here.
 */
import { View } from 'react-native';

import { titleTrim } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import { openMembersScreen } from '@/navigation/links/shortcuts';
import type { MemberRecord } from '@/records/members';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { createBlockUsersSelector } from '../data/widgetSelectors';
import { blockWidgetHOC } from './blockWidgetHOC';
import { WidgetFrame } from './WidgetFrame';
import { type DataWidgetInputs, widgetInputs } from './widgetInputs';
import { WidgetStrip } from './WidgetStrip';

interface Props extends DataWidgetInputs {
  users?: Iterable<MemberRecord>;
  onMembersSeeAllClick(): void;
  onUserClick(member: MemberRecord): void;
}

/**
 * marginEnd and end follow the writing direction: from right to left, the gap and the dot move to
 * the left side. The const assertion keeps 'center' a literal, as the style types demand.
 */
const styles = {
  member: { marginEnd: 10, alignItems: 'center' },
  dot: { top: 1, end: 1.5, width: 13, height: 13 },
} as const;

/** Members as round pictures. */
export function UsersWidget({ users = [], onUserClick, onMembersSeeAllClick, ...inputs }: Props) {
  const settings = usePictureSettings();
  // An iterable has no length, and a generator could be walked only once; the array serves the
  // frame, the test for emptiness and the strip alike.
  const members = [...users];
  const { appPagesHooksApi, screenHooksApi } = getExternalCodeSetup();
  // The pictures show no text, so each button is named after its member: profile_name, or name
  // where that is missing or empty.
  return (
    <WidgetFrame
      {...inputs}
      kind="members"
      records={{ users: members }}
      isEmpty={members.length === 0}
      Title={appPagesHooksApi.MembersWidgetTitle}
      renderIcon={screenHooksApi.usersWidgetIconRenderer}
      seeMoreLabel={inputs.t('home:seeAll')}
      onSeeMore={onMembersSeeAllClick}
    >
      <WidgetStrip>
        {members.map(member => (
          <AppTouchableOpacity
            key={member.id}
            accessibilityLabel={titleTrim(member.profile_name || member.name)}
            onPress={() => onUserClick(member)}
            style={styles.member}
          >
            <AppAvatar
              size={60}
              source={getProfileImageSource(member, settings)}
              onlineStatusId={member.id}
              onlineStatusStyle={styles.dot}
            />
          </AppTouchableOpacity>
        ))}
      </WidgetStrip>
    </WidgetFrame>
  );
}

export const MembersBlockComponent = blockWidgetHOC({
  createDataSelector: createBlockUsersSelector,
  // The key is read as data.users below.
  dataMapper: users => ({ users }),
})(({ data, isDataLoading, ...props }) => (
  <View style={props.norvelWrapStyle}>
    <UsersWidget
      {...widgetInputs(props)}
      users={data.users}
      isDataLoading={isDataLoading}
      onMembersSeeAllClick={() => openMembersScreen(props.navigation)}
      onUserClick={member => props.toUserBasedOnSettings(undefined, member)}
    />
  </View>
));
