/*
 * Connects the composer to the registries of the app when register is called: the media pickers, a
 * video player for GIFs, late reducers and epics. The pickers, slices and epics sit behind dynamic
 * imports, so registering doesn't load them yet.
 */
import { registerPieces } from '@/kits/pieces';
import type { PickedMedia } from '@/platform/picker/types';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';
import { type MediaPickers, provideMediaPickers } from '@/ui/avatars/mediaPickers';

import { GifVideoPlayer } from './gifs/GifVideoPlayer';

/** For everybody who lets a member choose a picture of themselves or of a group. */
const mediaPickers: MediaPickers = {
  async pickImage({ handleSelection, ...request }) {
    const { pickImage } = await import('./pickers/pickers');
    await pickImage({
      ...request,
      // pickImage gives a list or a single item, depending on config. Wrapping and flattening
      // makes both a flat list, of which the first item is passed on.
      handleSelection: picked => handleSelection([picked].flat()[0] as PickedMedia),
    });
  },
  // mediaType is taken out of the request, so takePicture falls to its photo options whatever the
  // caller asked for.
  async takePicture({ mediaType: _photo, ...request }) {
    const { takePicture } = await import('./pickers/pickers');
    await takePicture(request);
  },
};

export function register() {
  provideMediaPickers(mediaPickers);
  registerPieces({ GifVideoPlayer: () => GifVideoPlayer });
  registerLateReducers(() => import('./lateSlices'));
  // The action types are spelled out here because the epics themselves come with the import; an
  // epic that has two of them takes an array.
  registerEpics(
    lazyEpics(async () => (await import('./epics')).epics, {
      loadGifs: 'GIFS_FETCH_REQUEST',
      uploadMedia: 'MEDIA_UPLOAD_REQUESTED',
      uploadVideos: 'VIDEO_UPLOAD_REQUESTED',
      uploadFeaturedImage: 'FEATURED_IMAGE_UPLOAD_REQUESTED',
      uploadDocument: 'FILE_UPLOAD_REQUESTED',
      deleteMedia: 'MEDIA_REMOVED_REQUESTED',
      deleteVideo: 'VIDEO_REMOVE_REQUESTED',
      deleteFeaturedImage: 'FEATURED_IMAGE_REMOVED_REQUESTED',
      activityDeleteDocument: 'FILE_REMOVE_REQUESTED',
      changeVideoThumb: 'VIDEO_THUMB_REPLACE_REQUESTED',
      deleteVideoThumb: 'VIDEO_THUMB_DELETE_REQUESTED',
      getPreviewData: 'PREVIEW_DATA_REQUESTED',
      deleteUploadedAfterExitingActivity: ['ACTIVITY_POST_EXIT', 'ACTIVITY_REPLY_SUCCESS'],
    }),
  );
}
