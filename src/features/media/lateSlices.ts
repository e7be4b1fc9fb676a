/*
 * Gathers the media reducers, the transform for stored state and the toasts for whoever sets up
 * the store. The toasts are registered only when `connect` is called, not on import.
 */
import { registerToasts } from '@/ui/toasts/toastTable';

import { albums, groupAlbums, profileAlbums, singleAlbumPhotos } from './albums/albumSlices';
import { albumsCache } from './cache/albumsCache';
import { mediaDownload } from './cache/mediaDownload';
import { groupPhotos, groupVideos, profilePhotos, profileVideos } from './lists/ownerLists';
import { globalPhotos, globalVideos, persistorTransform } from './lists/siteLists';
import { hostedPhotos, hostedVideos } from './single/hostedMedia';
import { photos } from './single/photosSlice';
import { toasts } from './toasts';

/**
 * The names serve as state keys too: renaming an import here moves its slice and breaks selectors
 * such as those reading `globalPhotos`.
 */
export const reducers = {
  albumsCache,
  mediaDownload,
  photos,
  hostedPhotos,
  hostedVideos,
  globalPhotos,
  globalVideos,
  profilePhotos,
  profileVideos,
  groupPhotos,
  groupVideos,
  profileAlbums,
  groupAlbums,
  singleAlbumPhotos,
  albums,
};

export const persistorTransforms = { globalPhotos: persistorTransform };

export const connect = () => registerToasts(toasts);
