/** Where photos and videos are listed: of the whole site, a member or a group. The lists differ in their names only. */
const ofSite = <K extends 'photo' | 'video', N extends 'PHOTOS' | 'VIDEOS'>(kind: K, name: N) =>
  ({
    kind,
    owner: undefined,
    request: `GLOBAL_${name}_FETCH_REQUESTED`,
    loading: `GLOBAL_${name}_FETCH_LOADING`,
    success: `GLOBAL_${name}_FETCH_SUCCESS`,
    failure: `GLOBAL_${name}_FETCH_FAIL`,
  }) as const;

/** `owner`: field of the actions. */
const ofOwner = <
  K extends 'photo' | 'video',
  O extends 'userId' | 'groupId',
  N extends `${'PROFILE' | 'GROUP'}_${'PHOTOS' | 'VIDEOS'}`,
>(
  kind: K,
  owner: O,
  name: N,
) =>
  ({
    kind,
    owner,
    request: `${name}_REQUEST`,
    loading: `${name}_REQUEST_LOADING`,
    success: `${name}_REQUEST_SUCCESS`,
    failure: `${name}_REQUEST_FAILURE`,
  }) as const;

export const mediaLists = {
  globalPhotos: ofSite('photo', 'PHOTOS'),
  globalVideos: ofSite('video', 'VIDEOS'),
  profilePhotos: ofOwner('photo', 'userId', 'PROFILE_PHOTOS'),
  profileVideos: ofOwner('video', 'userId', 'PROFILE_VIDEOS'),
  groupPhotos: ofOwner('photo', 'groupId', 'GROUP_PHOTOS'),
  groupVideos: ofOwner('video', 'groupId', 'GROUP_VIDEOS'),
};

export type MediaListName = keyof typeof mediaLists;
export type SiteListName = 'globalPhotos' | 'globalVideos';
export type OwnerListName = Exclude<MediaListName, SiteListName>;

/** After these a list begins anew: it holds something else now. */
export const changesOfMedia = ['PHOTO_NEW_SUCCESS', 'PHOTOS_DELETE_SUCCESS'];
