/*
 * Turns the navigation's props into the photo, video and album screens of a member or a group.
 * Each of the two wrappers finds out whose media are meant and what the viewer may do, then draws
 * either `AlbumsList` or `OwnerMediaList`. A member's rights come from permissions together with
 * being the owner; a group's come from flags on its cached record.
 */
import { t } from '@/config/languages/i18n';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { ListScreenProps } from '@/kits/lists/types';
import { memberHasPermission, Permissions } from '@/kits/people/permissions';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { buildGroupSubscreenProps } from '@/ui/subScreens/buildGroupSubscreenProps';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import { AlbumsList } from '../albums/AlbumsList';
import type { OwnerListName } from '../lists/mediaLists';
import { OwnerMediaList } from './OwnerMediaList';
import { useAlbumTabs, useStoredTab } from './useAlbumTabs';

/**
 * Built once, as the options never change. Each gives a function that is called with the screen's
 * props at every render.
 */
const ofMember = buildProfileSubscreenProps({});
const ofGroup = buildGroupSubscreenProps({});

const titles = { photo: 'profile:filterPhotos', video: 'profile:filterVideos' };

interface MemberProps extends ListScreenProps {
  /**
   * Admits only the lists whose names begin with `profile`, so a group's list can't be passed
   * here.
   */
  list: Extract<OwnerListName, `profile${string}`>;
  kind: keyof typeof titles;
}

/** The site's menu opens one's own without naming anybody. */
function ProfileMedia({ list, kind, ...props }: MemberProps) {
  const { global } = useTheme();
  const self = useAppSelector(state => state.user.userObject);
  const right = kind === 'photo' ? Permissions.canCreateMedia : Permissions.canCreateVideo;
  const isAllowed = useAppSelector(state => memberHasPermission(state)(right) !== false);
  const listProps = ofMember({ ...props, screenProps: { global, t } });
  const owner = listProps.profileUser ?? self;
  // The first test is needed because two missing users would otherwise have equal ids, undefined
  // on both sides, and count as a match.
  const isOwnAccount = owner?.id !== undefined && owner.id === self?.id;
  // Called for videos too, with false, and before the early return: hooks must run in the same
  // order at each render.
  const { tab, tabs } = useAlbumTabs(kind === 'photo');
  if (tab === 'my-albums')
    return (
      <AlbumsList
        {...listProps}
        {...tabs}
        screenTitle={listProps.screenTitle || titles[kind]}
        owner="userId"
        ownerId={owner?.id ?? 0}
        isOwnAccount={isOwnAccount}
        mayCreate={isOwnAccount && isAllowed}
      />
    );
  // `tabs` is an empty object when the switch isn't shown, and the spread then adds nothing.
  return (
    <OwnerMediaList
      {...listProps}
      {...tabs}
      screenTitle={listProps.screenTitle || titles[kind]}
      list={list}
      owner={owner?.id ?? 0}
      mayUpload={isAllowed && isOwnAccount}
    />
  );
}

/** The group's tab for albums opens the same screen as the one for photos. */
const albumsTab = 'Albums';

interface GroupProps extends ListScreenProps {
  list: Extract<OwnerListName, `group${string}`>;
  kind: keyof typeof titles;
}

function GroupMedia({ list, kind, ...props }: GroupProps) {
  const { global } = useTheme();
  // The way back names the group.
  const { screenSubtitle: _name, ...listProps } = ofGroup({ ...props, screenProps: { global, t } });
  // The id may come by itself or inside a group object. With neither it is 0.
  const groupId = listProps.groupId ?? (listProps.group as { id?: number } | undefined)?.id ?? 0;
  // The map is read by string keys, so a numeric id has to be converted. A group that isn't cached
  // gives undefined, and each right below is then false.
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId)));
  const { originTitle } = (props.route.params ?? {}) as { originTitle?: string };
  // Only the choice is read: unlike a member's photos, these screens get no switch from here.
  const tab = useStoredTab('groupPhotos', kind === 'photo');
  // The route's title is enough by itself, whatever tab the store holds.
  if (originTitle === albumsTab || tab === 'my-albums')
    return (
      <AlbumsList
        {...listProps}
        screenTitle="profile:filterAlbums"
        owner="groupId"
        ownerId={groupId}
        isOwnAccount={false}
        mayCreate={Boolean(group?.create_album)}
      />
    );
  return (
    <OwnerMediaList
      {...listProps}
      screenTitle={listProps.screenTitle || titles[kind]}
      list={list}
      owner={groupId}
      mayUpload={Boolean(kind === 'photo' ? group?.create_media : group?.create_video)}
      isManager={Boolean(group?.is_admin || group?.is_mod)}
    />
  );
}

/**
 * These wrappers fix `list` and `kind` together, so the slice that is read and the right that is
 * checked can't differ.
 */
export const ProfilePhotos = (props: ListScreenProps) => (
  <ProfileMedia {...props} list="profilePhotos" kind="photo" />
);
export const ProfileVideos = (props: ListScreenProps) => (
  <ProfileMedia {...props} list="profileVideos" kind="video" />
);
export const GroupPhotos = (props: ListScreenProps) => (
  <GroupMedia {...props} list="groupPhotos" kind="photo" />
);
export const GroupVideos = (props: ListScreenProps) => (
  <GroupMedia {...props} list="groupVideos" kind="video" />
);
