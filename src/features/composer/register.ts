import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerReducers } from '@/store/reducerMap';

import { registerActivityPieces } from '../activity/components/pieces';
import { gifs } from './gifs/gifs';
import { GifVideoPlayer } from './gifs/GifVideoPlayer';
import { featuredImage } from './post/featuredImage';
import { files, media, preview, videos } from './uploads/uploadSlices';

const screens = {
  ActivitiesCreatePostScreen: lazyScreen(async () => ({
    default: (await import('./post/ActivityCreatePostWithContext')).ActivityCreatePostWithContext,
  })),
};

export function register() {
  registerScreens(screens);
  registerActivityPieces({ GifVideoPlayer });
  registerReducers({ media, videos, files, preview, gifs, featuredImage });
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
      deleteUploadedAfterExitingActivity: 'ACTIVITY_POST_EXIT',
    }),
  );
}
