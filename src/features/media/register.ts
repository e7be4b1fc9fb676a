/*
 * Connects the media feature to the app through register(), which hands screens, a modal, a piece,
 * reducers and epics to their registries. Almost all of the feature's code sits behind dynamic
 * imports, so it is loaded when it is asked for, not when this module is. The exception is
 * mediaCache, which is imported directly. Epics are tied to action types written as plain strings.
 */
import { registerPieces } from '@/kits/pieces';
import { lazyPart, lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';
import { registerReducers } from '@/store/reducerMap';
import { registerImageCollectionModal } from '@/ui/modals/ImageCollectionModalProvider';

import { mediaCache } from './cache/mediaCache';
import type * as Forms from './create/forms';
import type * as MediaScreens from './screens/mediaScreens';

/**
 * Only the types of the screens module are imported above, so name is checked by the compiler
 * while the module stays out of the initial load. The chosen export is wrapped as default, the
 * shape that lazy components expect.
 */
const mediaScreen = (name: keyof typeof MediaScreens) =>
  lazyScreen(async () => ({ default: (await import('./screens/mediaScreens'))[name] }));
const formScreen = (name: keyof typeof Forms) =>
  lazyScreen(async () => ({ default: (await import('./create/forms'))[name] }));

/**
 * The keys are the names that the screens are registered under and need not match the exports:
 * GlobalPhotos loads GlobalPhotosScreen. Renaming a key affects whatever navigates by it.
 */
const screens = {
  GlobalPhotos: mediaScreen('GlobalPhotosScreen'),
  GlobalVideos: mediaScreen('GlobalVideosScreen'),
  ProfilePhotos: mediaScreen('ProfilePhotos'),
  ProfileVideos: mediaScreen('ProfileVideos'),
  GroupPhotosScreen: mediaScreen('GroupPhotos'),
  GroupVideosScreen: mediaScreen('GroupVideos'),
  AlbumSingleScreen: lazyScreen(async () => ({
    default: (await import('./albums/AlbumSingleScreen')).AlbumSingleScreen,
  })),
  AlbumAddPhotosScreen: lazyScreen(async () => ({
    default: (await import('./create/AlbumAddPhotosScreen')).AlbumAddPhotosScreen,
  })),
  CreateNewPhotosScreen: formScreen('CreateNewPhotosScreen'),
  CreateNewVideosScreen: formScreen('CreateNewVideosScreen'),
  CreateNewAlbum: formScreen('CreateNewAlbum'),
  AddNewProfilePhoto: formScreen('AddNewProfilePhoto'),
  AddNewGroupPhoto: formScreen('AddNewGroupPhoto'),
  FXMediaFullViewScreen: lazyScreen(async () => ({
    default: (await import('@/kits/files/collage/FXMediaFullViewScreen')).FXMediaFullViewScreen,
  })),
};

export function register() {
  registerScreens(screens);
  // A loader is handed over, not the component, so the viewer is not pulled in here.
  registerImageCollectionModal(
    async () => (await import('./viewer/ImageCollectionModal')).ImageCollectionModal,
  );
  // The entry is a function around lazyPart, unlike the screens above, whose lazyScreen calls run
  // as this module loads.
  registerPieces({
    PhotoComments: () => lazyPart(async () => (await import('./viewer/PhotoComments')).PhotoComments),
  });
  registerReducers({ mediaCache });
  // These slices come through an import, so they can join the store only after it resolves.
  registerLateReducers(() => import('./lateSlices'));
  // The keys name epics and the values the action types they are tied to; a list, as for
  // createNewPhotos, ties two types to one epic. A renamed action type has to be changed here by
  // hand.
  registerEpics(
    lazyEpics(() => import('./single/mediaEpics'), {
      updatePhoto: 'MEDIA_UPDATE_REQUEST',
      fetchPhotoActivity: 'PHOTO_ACTIVITY_FETCH_REQUESTED',
      createNewPhotos: ['PHOTO_NEW_REQUESTED', 'PHOTO_SELECT_REQUESTED'],
      loadHostedPhotos: 'HOSTED_PHOTOS_FETCH_REQUESTED',
      loadHostedVideos: 'HOSTED_VIDEOS_FETCH_REQUESTED',
      deletePhotos: 'PHOTOS_DELETE_REQUEST',
      albumsTree: 'ALBUMS_TREE_REQUEST',
    }),
  );
  registerEpics(
    lazyEpics(() => import('./lists/listEpics'), {
      loadGlobalPhotosToList: 'GLOBAL_PHOTOS_FETCH_REQUESTED',
      loadGlobalPhotosDetails: 'GLOBAL_PHOTOS_DETAILS_REQUEST',
      loadGlobalVideosToList: 'GLOBAL_VIDEOS_FETCH_REQUESTED',
      loadGlobalVideosDetails: 'GLOBAL_VIDEOS_DETAILS_REQUEST',
      loadProfilePhotos: 'PROFILE_PHOTOS_REQUEST',
      loadProfileVideos: 'PROFILE_VIDEOS_REQUEST',
      loadGroupPhotos: 'GROUP_PHOTOS_REQUEST',
      loadGroupVideos: 'GROUP_VIDEOS_REQUEST',
    }),
  );
  registerEpics(
    lazyEpics(() => import('./lists/ownerEpics'), {
      deleteProfilePhoto: 'PROFILE_PHOTOS_DELETE_REQUEST',
      deleteGroupPhoto: 'GROUP_PHOTOS_DELETE_REQUEST',
      uploadProfilePhoto: 'PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST',
      uploadGroupPhoto: 'GROUP_PHOTO_UPLOAD_MEDIA_REQUEST',
      setFilterPhoto: 'SET_PROFILE_PHOTOS_FILTER',
      setGroupFilterPhoto: 'SET_GROUP_PHOTOS_FILTER',
      setFilterVideo: 'SET_PROFILE_VIDEO_FILTER',
      selectSinglePhoto: 'SELECT_SINGLE_PHOTO',
    }),
  );
  // Mind the near twins: PHOTO_ACTIVITY_LOAD_REQUESTED belongs here,
  // PHOTO_ACTIVITY_FETCH_REQUESTED to mediaEpics.
  registerEpics(
    lazyEpics(() => import('./single/photoPostEpics'), {
      loadPhotoActivity: 'PHOTO_ACTIVITY_LOAD_REQUESTED',
      addPhotoComment: 'PHOTO_ACTIVITY_ADD_COMMENT_REQUESTED',
      replyToPhotoComment: 'PHOTO_ACTIVITY_REPLY_REQUESTED',
      loadPhotoActivityItem: 'PHOTO_ACTIVITY_ITEM_LOAD_REQUESTED',
      photoFavoriteActivity: 'PHOTO_ACTIVITY_FAVORITE_REQUESTED',
      deletePhotoActivity: 'PHOTO_ACTIVITY_DELETE_REQUESTED',
    }),
  );
  // Deletions for profile albums sit in this group; the ones for group albums are in the next,
  // which loads another module.
  registerEpics(
    lazyEpics(() => import('./albums/albumEpics'), {
      fetchProfileAlbums: 'PROFILE_PHOTOS_ALBUM_REQUEST',
      fetchGroupAlbums: 'GROUP_PHOTOS_ALBUM_REQUEST',
      loadAlbumPhotos: 'ALBUM_PHOTOS_FETCH_REQUESTED',
      editAlbum: 'ALBUM_EDIT_REQUESTED',
      deleteProfileAlbum: 'PROFILE_ALBUMS_DELETE_REQUEST',
      deleteProfileAlbumPhoto: 'PROFILE_ALBUM_DELETE_PHOTO_REQUEST',
    }),
  );
  registerEpics(
    lazyEpics(() => import('./albums/albumChangeEpics'), {
      createProfileAlbum: 'CREATE_ALBUM_REQUEST',
      createGroupAlbum: 'CREATE_GROUP_ALBUM_REQUEST',
      uploadProfileAlbumPhotoRequest: 'PROFILE_ALBUM_PHOTO_UPLOAD_REQUEST',
      uploadGroupAlbumPhotoRequest: 'GROUP_ALBUM_PHOTO_UPLOAD_REQUEST',
      deleteGroupAlbumPhoto: 'GROUP_ALBUM_DELETE_PHOTO_REQUEST',
      deleteGroupAlbum: 'GROUP_ALBUMS_DELETE_REQUEST',
    }),
  );
}
