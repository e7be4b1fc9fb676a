/** Where photos and videos are listed: of the whole site, a member or a group. The lists differ in their names only. */
interface MediaListSpec {
  kind: 'photo' | 'video';
  owner?: 'userId' | 'groupId'; // field of the actions; without one the list is the site's
  request: string;
  loading: string;
  success: string;
  failure: string;
}

const ofSite = (kind: MediaListSpec['kind'], name: 'PHOTOS' | 'VIDEOS'): MediaListSpec => ({
  kind,
  request: `GLOBAL_${name}_FETCH_REQUESTED`,
  loading: `GLOBAL_${name}_FETCH_LOADING`,
  success: `GLOBAL_${name}_FETCH_SUCCESS`,
  failure: `GLOBAL_${name}_FETCH_FAIL`,
});

const ofOwner = (
  kind: MediaListSpec['kind'],
  owner: 'userId' | 'groupId',
  name: `${'PROFILE' | 'GROUP'}_${'PHOTOS' | 'VIDEOS'}`,
): MediaListSpec => ({
  kind,
  owner,
  request: `${name}_REQUEST`,
  loading: `${name}_REQUEST_LOADING`,
  success: `${name}_REQUEST_SUCCESS`,
  failure: `${name}_REQUEST_FAILURE`,
});

export const mediaLists = {
  globalPhotos: ofSite('photo', 'PHOTOS'),
  globalVideos: ofSite('video', 'VIDEOS'),
  profilePhotos: ofOwner('photo', 'userId', 'PROFILE_PHOTOS'),
  profileVideos: ofOwner('video', 'userId', 'PROFILE_VIDEOS'),
  groupPhotos: ofOwner('photo', 'groupId', 'GROUP_PHOTOS'),
  groupVideos: ofOwner('video', 'groupId', 'GROUP_VIDEOS'),
} as const;

export type MediaListName = keyof typeof mediaLists;
export type SiteListName = 'globalPhotos' | 'globalVideos';
export type OwnerListName = Exclude<MediaListName, SiteListName>;

/** After these a list begins anew: it holds something else now. */
export const changesOfMedia = ['PHOTO_NEW_SUCCESS', 'PHOTOS_DELETE_SUCCESS'];
