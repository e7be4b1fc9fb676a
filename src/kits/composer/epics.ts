/*
 * Collects the composer's epics in one record and joins two that clean up into a single one.
 */
import { merge } from 'rxjs';

import type { Epic } from '@/store/epic';

import { loadGifs } from './gifs/loadGifs';
import { forgetSentReply } from './keptReplies';
import { deleteUploadedAfterExitingActivity } from './uploads/exitEpic';
import { changeVideoThumb, deleteVideoThumb } from './uploads/posterEpics';
import { getPreviewData } from './uploads/previewEpic';
import { deleteDocument, deleteFeaturedImage, deleteMedia, deleteVideo } from './uploads/removalEpics';
import { uploadDocument, uploadFeaturedImage, uploadMedia, uploadVideos } from './uploads/uploadEpics';

/** What pages left behind: uploads that nobody posted, and texts that have arrived since. */
const tidyUp: Epic = (...surroundings) =>
  merge(deleteUploadedAfterExitingActivity(...surroundings), forgetSentReply(...surroundings));

/**
 * The keys need not match the functions: `activityDeleteDocument` holds `deleteDocument`, and
 * `forgetSentReply` has no key but runs within `tidyUp`. Both halves of that are subscribed
 * together, and an error that escapes one ends the other.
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
  deleteUploadedAfterExitingActivity: tidyUp,
};
