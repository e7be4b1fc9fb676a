import { registerEpics } from '@/store/epicMap';
import { registerReducers } from '@/store/reducerMap';

import { deleteUploadedAfterExitingActivity } from './uploads/exitEpic';
import { changeVideoThumb, deleteVideoThumb } from './uploads/posterEpics';
import { getPreviewData } from './uploads/previewEpic';
import { deleteDocument, deleteFeaturedImage, deleteMedia, deleteVideo } from './uploads/removalEpics';
import { uploadDocument, uploadFeaturedImage, uploadMedia, uploadVideos } from './uploads/uploadEpics';
import { files, media, preview, videos } from './uploads/uploadSlices';

export function register() {
  registerReducers({ media, videos, files, preview });
  registerEpics({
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
