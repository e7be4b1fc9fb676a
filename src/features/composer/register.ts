import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerReducers } from '@/store/reducerMap';

import { registerActivityPieces } from '../activity/components/pieces';
import { gifs, loadGifs } from './gifs/gifs';
import { GifVideoPlayer } from './gifs/GifVideoPlayer';
import { featuredImage } from './post/featuredImage';
import { deleteUploadedAfterExitingActivity } from './uploads/exitEpic';
import { changeVideoThumb, deleteVideoThumb } from './uploads/posterEpics';
import { getPreviewData } from './uploads/previewEpic';
import { deleteDocument, deleteFeaturedImage, deleteMedia, deleteVideo } from './uploads/removalEpics';
import { uploadDocument, uploadFeaturedImage, uploadMedia, uploadVideos } from './uploads/uploadEpics';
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
  registerEpics({
    loadGifs,
    uploadMedia,
    uploadVideos,
    uploadFeaturedImage,
    uploadDocument,
    deleteMedia,
    deleteVideo,
    deleteFeaturedImage,
    activityDeleteDocument: deleteDocument,
    changeVideoThumb,
    deleteVideoThumb,
    getPreviewData,
    deleteUploadedAfterExitingActivity,
  });
}
