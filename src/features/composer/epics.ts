/*
 * Gathers the composer's epics from the GIF and upload modules into one object, so that whoever
 * runs them needs a single import.
 */
import { loadGifs } from './gifs/loadGifs';
import { deleteUploadedAfterExitingActivity } from './uploads/exitEpic';
import { changeVideoThumb, deleteVideoThumb } from './uploads/posterEpics';
import { getPreviewData } from './uploads/previewEpic';
import { deleteDocument, deleteFeaturedImage, deleteMedia, deleteVideo } from './uploads/removalEpics';
import { uploadDocument, uploadFeaturedImage, uploadMedia, uploadVideos } from './uploads/uploadEpics';

/**
 * Each key is the epic's own name, except that `deleteDocument` goes out as
 * `activityDeleteDocument`.
 */
export const epics = {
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
};
