import { changedFields, fromPhp } from '@/common/records';
import type { Uploaded } from '@/kits/composer/frame/attachments';
import { gifParamOf } from '@/kits/composer/frame/useSubmit';
import { returnHrefUrl, uploadedIn } from '@/kits/composer/tiles/postText';
import type { SelectedGif, SubmitRecord } from '@/kits/composer/types';
import type { ReplyRecord, TopicRecord } from '@/records/forums';
import type { ForumAttachmentFields } from '@/records/media';

export const uploadedTo = (record?: ForumAttachmentFields) =>
  uploadedIn(record?.bbp_media, record?.bbp_videos, record?.bbp_documents);

/** What was attached before, as the composer holds it. */
export function attachedTo(record: ForumAttachmentFields | undefined) {
  const { preview_url: still, video_url: film } = fromPhp(record?.bbp_media_gif);
  const gif: SelectedGif | undefined = still
    ? { gif: { mp4: film, url: still }, image: { url: still } }
    : undefined;
  const { fxMedia, fxVideos, fxFiles } = uploadedTo(record);
  return {
    initialMediaState: fxMedia,
    initialVideosState: fxVideos,
    initialFilesState: fxFiles,
    initialGifValue: gif,
  };
}

/** What the site gets of a post's attachments; lists of ids are joined by commas. */
export interface SentAttachments {
  gifUrl?: string;
  gifMp4?: string;
  fenwixMediaIds?: string;
  fenwixVideoIds?: string;
  fenwixDocIds?: string;
}

export const attachedIds = ({ fenwixMediaIds, fenwixVideoIds, fenwixDocIds }: SentAttachments) => [
  fenwixMediaIds,
  fenwixVideoIds,
  fenwixDocIds,
];

/** What is attached now, as requests name it. */
export const attachmentArgs = ({ fxMedia, fxVideos, fxFiles, gifParam, previewParams }: SubmitRecord) => ({
  gifUrl: gifParam?.url,
  gifMp4: gifParam?.mp4,
  fenwixMediaIds: fxMedia.map(({ upload_id: id, id: own }) => id ?? own).join(','),
  fenwixVideoIds: fxVideos.map(({ upload_id: id }) => id).join(','),
  fenwixDocIds: fxFiles.map(({ id }) => id).join(','),
  ...previewParams,
});

/** The same for a change: what was attached before and still is goes unnamed. An empty address takes a GIF away. */
export function attachmentChanges(post: SubmitRecord, record: TopicRecord | ReplyRecord) {
  const before = attachedTo(record);
  const gif = before.initialGifValue ? gifParamOf(before.initialGifValue) : null;
  const link = record.preview_data ? returnHrefUrl(record.preview_data, record.link_embed_url) : undefined;
  const isSameLink = post.previewParams.link_url === link;
  const named = (written: SubmitRecord) => {
    const { gifUrl = '', gifMp4 = '', ...args } = attachmentArgs(written);
    return { ...args, gifUrl, gifMp4 };
  };
  return changedFields(
    named({ ...post, previewParams: isSameLink ? {} : post.previewParams }),
    named({
      text: '',
      fxMedia: before.initialMediaState,
      fxVideos: before.initialVideosState,
      fxFiles: before.initialFilesState,
      gifParam: gif,
      previewParams: {},
    }),
  );
}

/** The files of a change, where the member has added or removed any. */
export const changedFiles = (post: SubmitRecord, record: TopicRecord | ReplyRecord): Uploaded | undefined =>
  attachedIds(attachmentChanges(post, record)).some(ids => ids !== undefined) ? post : undefined;
