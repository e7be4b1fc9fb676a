import { filter, from, mergeMap } from 'rxjs';

import { fileReset, mediaReset, videoReset } from '@/kits/posts/actions';
import type { AnyAction } from '@/store/actions';
import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import type { MediaUploads, VideoUploads } from '../types';
import { isHeld } from './heldUploads';
import { documentRemoved, mediaRemoved, videoRemoved } from './uploadActions';

/** Uploads that no post will name. Those of a post on its way to the site are still needed there. */
function unposted({ activities, media, videos, files }: RootState): AnyAction[] {
  const requests = [activities.createPost, activities.editPost, activities.reply];
  if (requests.some(({ success, loading }) => success || loading)) return [];
  return [
    ...[...media.mediaResult].flatMap(({ media: photo }) =>
      photo && !isHeld(photo.upload_id)
        ? [mediaRemoved({ upload_id: photo.upload_id, thumb: photo.upload_thumb }, 'media', true)]
        : [],
    ),
    ...[...videos.mediaResult].flatMap(({ media: video }) =>
      video && !isHeld(video.upload_id)
        ? [videoRemoved({ upload_id: video.upload_id, thumb: video.thumb, url: video.upload }, 'media', true)]
        : [],
    ),
    ...[...files.documentResult].flatMap(({ document }) =>
      isHeld(document.id) ? [] : [documentRemoved(document, true)],
    ),
  ];
}

const holdsAny = ({ mediaResult, mediaLoading, mediaFailed }: MediaUploads | VideoUploads) =>
  mediaResult.size + mediaLoading.size + mediaFailed.size > 0;

/**
 * The composer was left. An upload that this stopped would count as running for ever, and hold back every
 * later post: so the slices are also emptied when nothing in them has arrived yet.
 */
export const deleteUploadedAfterExitingActivity: Epic = (actions, store) =>
  actions.pipe(
    filter(on('ACTIVITY_POST_EXIT')),
    mergeMap(({ keepsUploads }) => {
      const state = store.getState();
      const { media, videos, files } = state;
      const resets = [
        ...(holdsAny(media) ? [mediaReset()] : []),
        ...(holdsAny(videos) ? [videoReset()] : []),
        ...(files.documentResult.size + files.documentLoading.size + files.documentFailed.size > 0
          ? [fileReset()]
          : []),
      ];
      return from([...(keepsUploads ? [] : unposted(state)), ...resets]);
    }),
  );
