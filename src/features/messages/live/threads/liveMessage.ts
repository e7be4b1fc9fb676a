/*
 * Shapes what the composer hands over into the record that the other members receive before the
 * site has its own. constructLiveMessage takes the sender from the state and the time from the
 * hash, and sends each list of attachments through its own mapper. Nothing here waits or changes
 * the state, so the same input gives the same record.
 */
import { formatDate, getUTCDateTime } from '@/common/dates';
import { startOf, stripHTMLTags } from '@/common/text';
import type { PhotoUpload } from '@/kits/composer/types';
import type { MessageParams } from '@/kits/messages/records';
import type { LiveDocumentRecord, LiveMediaRecord } from '@/records/live';
import type { DocumentUploadRecord, UploadRecord } from '@/records/media';
import type { RootState } from '@/store/state';

export const excerptLength = 56; // characters

/**
 * An empty list becomes undefined, and JSON.stringify leaves such a key out, so the event grows by
 * nothing for it.
 */
const filled = <T>(list: readonly T[] | undefined) => (list?.length ? list : undefined);
const privacy = 'message';

const photoOf = (upload: PhotoUpload): LiveMediaRecord => {
  const id = String(upload.upload_id);
  // `||` passes over an empty text as well as a missing one. The dimensions are spread in after
  // the named fields and add nothing when there are none.
  return {
    id,
    attachment_id: id,
    full: upload.upload || upload.msg_url,
    thumbnail: upload.msg_url || upload.upload_thumb,
    title: upload.name,
    ...upload.local_dimensions,
    privacy,
  };
};

const videoOf = (video: UploadRecord): LiveMediaRecord => {
  const { upload_id, url, vid_msg_url: poster, name, ext } = video;
  const id = String(upload_id);
  return {
    id,
    attachment_id: id,
    full: url,
    thumbnail: poster,
    title: name,
    vid_ids_fake: poster,
    ext,
    privacy,
  };
};

/** The site's own message page wants these texts, whatever they hold. */
const noTexts = {
  thumbnail: '',
  author: '',
  preview: '',
  full_preview: '',
  text_preview: '',
  mp3_preview: '',
  mirror_text: '',
  download_text: '',
  download: '',
  copy_download_link: '',
  msg_preview: '',
  privacy,
};

const documentOf = (file: DocumentUploadRecord & { upload?: string }): LiveDocumentRecord => {
  const { full, upload, url, name, text, svg_icon, extension, size, type } = file;
  const id = String(file.id);
  // `full` is the first address that isn't empty, in the order full, upload, url.
  return {
    id,
    attachment_id: id,
    full: full || upload || url,
    title: name,
    document_title: name,
    url,
    svg_icon,
    extension,
    size,
    type,
    extension_description: text,
    ...noTexts,
  };
};

/** A message as it travels to the others, and as it shows, until the site has stored it. */
export function constructLiveMessage(
  hash: number, // ms since 1970
  loading: boolean | undefined, // sent once more
  { id: threadId, message = '', medias, videos, files, gif }: MessageParams,
  { user, config }: RootState,
) {
  // While no member is loaded the sender's id is -1 and the name is empty.
  const { id = -1, name, display_name: displayName, link, avatar_urls: avatar } = user.userObject ?? {};
  const written = new Date(hash);
  const time = getUTCDateTime(written);
  // The hash serves three times: 42 gives the hash '42', the id 42 and the class name '42sending'.
  // Receivers look their copy up by the text form.
  return {
    hash: String(hash),
    id: hash,
    content: message,
    excerpt: startOf(stripHTMLTags(message), excerptLength),
    sender_id: id,
    sender_name: name || displayName || '',
    sender_link: link,
    is_user_blocked: false,
    is_user_suspended: false,
    sender_avatar: avatar?.full || avatar?.thumb || '',
    date: `${time}Z`,
    display_date: formatDate(config.language)(written),
    send_at: time,
    media: filled(medias?.map(photoOf)),
    video: filled(videos?.map(videoOf)),
    document: filled(files?.map(documentOf)),
    gif: gif ? { video_url: gif.mp4, preview_url: gif.url } : undefined,
    thread_id: threadId,
    sending: true,
    is_user_deleted: false,
    className: `${hash}sending`,
    sender_is_you: false,
    is_deleted: false,
    is_new: true,
    is_starred: false,
    star_link: '',
    loading,
  };
}
