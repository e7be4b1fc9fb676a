/*
 * Replaces or deletes the still of a video on the site, then loads the video again. The success
 * actions so carry the record as it is after the change, along with the parent activity from the
 * request.
 */
import { errorToAction } from '@/common/errors';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import {
  videoThumbDeleteFailure,
  videoThumbDeleteLoading,
  videoThumbDeleteSuccess,
  videoThumbReplaceFailure,
  videoThumbReplaceLoading,
  videoThumbReplaceSuccess,
} from './uploadActions';

export const changeVideoThumb = createEpic({
  trigger: on('VIDEO_THUMB_REPLACE_REQUESTED'),
  loadingActionBuilder: videoThumbReplaceLoading,
  requestPromiseBuilder({ mediatype, path = '', mimeType, name = '', videoId, attachmentId }, _state, api) {
    // With mediatype 'id' no file goes out, and attachmentId names a still that the site has.
    const file = mediatype === 'file' ? { path, mimeType, name } : null;
    // The video is read only after the update has resolved; read earlier, it could still show the
    // old still.
    return api.updateVideoPoster({ file, videoId, attachmentId }).then(() => api.getVideo(videoId));
  },
  successActionBuilder: ({ parentActivityId }, video) => videoThumbReplaceSuccess(video, parentActivityId),
  errorActionBuilder: error => errorToAction(error, videoThumbReplaceFailure),
});

export const deleteVideoThumb = createEpic({
  trigger: on('VIDEO_THUMB_DELETE_REQUESTED'),
  loadingActionBuilder: videoThumbDeleteLoading,
  // A missing attachmentId is sent as an empty string.
  requestPromiseBuilder: ({ videoId, attachmentId }, _state, api) =>
    api.deleteVideoThumbnail({ videoId, attachmentId: attachmentId ?? '' }).then(() => api.getVideo(videoId)),
  successActionBuilder: ({ parentActivityId }, video) => videoThumbDeleteSuccess(video, parentActivityId),
  errorActionBuilder: error => errorToAction(error, videoThumbDeleteFailure),
});
