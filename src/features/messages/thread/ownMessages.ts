import { filter, map } from 'rxjs';

import type { MediaRecord } from '@/api/records/media';
import { stripHTMLTags } from '@/common/text';
import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';

import type { PhotoUpload } from '../../composer/types';
import { threadLiveMessageAjaxFailed, threadLiveMessageReceived } from '../data/liveActions';
import type { MessageParams, ThreadMessage, Uploaded } from '../data/records';

const excerptLength = 56; // characters

const photoOf = (photo: Uploaded): MediaRecord => {
  const {
    upload_id: id,
    upload,
    upload_thumb: thumb,
    msg_url: url,
    local_dimensions: meta,
  } = photo as PhotoUpload;
  return { id, attachment_id: id, attachment_data: { full: upload || url, thumb: url || thumb, meta } };
};
const videoOf = (video: Uploaded): MediaRecord => {
  const { upload_id: id, url, vid_msg_url: thumb, name } = video as PhotoUpload;
  return { id, type: 'video', title: name, attachment_id: id, url, attachment_data: { full: thumb, thumb } };
};
const filled = <T>(list: readonly T[] | undefined) => (list?.length ? list : undefined);

interface Written {
  hash: number;
  loading?: boolean; // sent once more
  params: MessageParams;
  senderId: number | undefined;
}

/** A message as it shows until the site has stored it. */
export function constructLiveMessage({ hash, loading, params, senderId = -1 }: Written): ThreadMessage {
  const { id: threadId, message = '', medias, videos, files, gif } = params;
  return {
    id: hash,
    hash: String(hash),
    thread_id: threadId,
    sender_id: senderId,
    date: new Date(hash).toISOString(),
    content: message,
    excerpt: stripHTMLTags(message).slice(0, excerptLength),
    media: filled(medias?.map(photoOf)),
    video: filled(videos?.map(videoOf)),
    document: filled(files?.map(file => ({ type: 'document' as const, ...file }))),
    gif: gif ? { preview_url: gif.url, video_url: gif.mp4 } : undefined,
    loading,
  };
}

/** A reply shows at once. */
export const triggerLiveMessage: Epic = (actions, { getState }) =>
  actions.pipe(
    filter(on('MESSAGE_NEW_REQUESTED', ({ params }) => typeof params.id === 'number' && !params.group_id)),
    map(({ params, hash, loading }) => {
      const senderId = getState().user.userObject?.id;
      const message = constructLiveMessage({ hash, loading, params, senderId });
      return threadLiveMessageReceived(params.id ?? 0, { ...message, params, sender_is_you: true });
    }),
  );

/** One that the site didn't take stays, to be sent again. */
export const triggerLiveMessageAjaxFailed: Epic = actions =>
  actions.pipe(
    filter(on('MESSAGE_NEW_FAIL', ({ threadId }) => typeof threadId === 'number')),
    map(({ threadId = 0, hash, params }) =>
      threadLiveMessageAjaxFailed(threadId, String(hash), null, params),
    ),
  );
