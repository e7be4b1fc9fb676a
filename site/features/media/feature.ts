/*
 * Takes in the files that members send ahead of a post or message, and lets them drop these again.
 * Each upload passes the member's right, then the check of size and content, and only then is
 * stored; the answer describes the stored file in the shape that its kind's record wants. The
 * media rows themselves are made later, when something attaches the upload.
 */
import type { DocumentUploadRecord, UploadRecord } from '@/records/media';

import { forbid, text } from '../../core/manners';
import type { Ask, Feature } from '../../core/types';
import type { Upload, UploadKind } from '../../core/uploads';
import type { Right } from '../members/rows';
import { may } from '../members/rules';
import { type limits, checkFile } from './kinds';
import { media } from './present';

/**
 * Typed by the keys of limits, so a new kind there won't compile until it has a right here.
 */
const rights: Record<keyof typeof limits, Right> = {
  media: 'photos',
  video: 'videos',
  document: 'documents',
};

function upload(ask: Ask, kind: keyof typeof limits): Upload {
  const { site, me, files } = ask;
  if (!me || !may(me, rights[kind])) return forbid();
  // checkFile runs before keep is called, so a file that it refuses is not stored.
  return site.uploads.keep(kind, me.id, checkFile(files.file, kind));
}

function uploadMedia(ask: Ask): UploadRecord {
  const { id, path, file } = upload(ask, 'media');
  const url = `${ask.site.url}${path}`;
  return { upload_id: id, upload: url, upload_thumb: url, thumb: url, name: file.name, url, msg_url: url };
}

function uploadVideo(ask: Ask): UploadRecord {
  const { id, path, file } = upload(ask, 'video');
  const url = `${ask.site.url}${path}`;
  // Follows the name that attachMedia gives a sent video's picture: "clip-" and the id, here at
  // half of 1280 by 720.
  const thumb = `${ask.site.url}/wp-content/uploads/photo/clip-${id}-640x360.jpg`;
  const ext = file.name.split('.').at(-1) ?? '';
  return {
    upload_id: id,
    upload: url,
    url,
    upload_thumb: thumb,
    thumb,
    vid_msg_url: thumb,
    name: file.name,
    ext,
  };
}

function uploadDocument(ask: Ask): DocumentUploadRecord {
  const { id, path, file } = upload(ask, 'document');
  const url = `${ask.site.url}${path}`;
  const extension = file.name.split('.').at(-1) ?? '';
  // The size is in whole kilobytes and at least 1: 300 bytes would round to 0 but show as "1 KB".
  return {
    id,
    name: file.name,
    url,
    full: url,
    uri: url,
    svg_icon: `${ask.site.url}/wp-content/uploads/icon/document.svg`,
    extension,
    size: `${Math.max(1, Math.round(file.size / 1024))} KB`,
    type: 'document',
    text: extension.toUpperCase(),
  };
}

const drop = ({ site, me, query }: Ask) => {
  const { id } = site.uploads.drop(query.id, me?.id ?? 0);
  return { deleted: true, previous: { id } };
};

/** The picture above a post, wider than the others. */
function uploadFeatured(ask: Ask) {
  const { site, me, files } = ask;
  if (!me || !may(me, 'photos')) forbid();
  const kind: UploadKind = 'picture';
  // Checked by the rules for photos, so a picture of at most 5 MB, but kept under a kind of its
  // own.
  const { id, path } = site.uploads.keep(kind, me?.id ?? 0, checkFile(files.file, 'media'));
  const url = `${site.url}${path}`;
  return {
    id,
    upload_id: id,
    url,
    thumb: url,
    medium: url,
    position: 'center',
    can_edit_feature_image: true,
    can_delete_feature_image: true,
  };
}

export const feature: Feature = {
  name: 'media',
  firstIds: { media: 400_001 },
  show: { media },
  routes(on) {
    const path = 'fenwix/v1';
    on.post(`${path}/media/upload`, 'member', uploadMedia);
    on.post(`${path}/video/upload`, 'member', uploadVideo);
    on.post(`${path}/document/upload`, 'member', uploadDocument);
    // One handler serves the three paths, as it needs just the upload's id and the member.
    for (const kind of ['media', 'video', 'document']) on.delete(`${path}/${kind}/upload`, 'member', drop);
    on.post(`${path}/activity/featured-image/upload`, 'member', uploadFeatured);
    on.delete(`${path}/activity/featured-image/upload/:id`, 'member', ({ site, me, params }) => {
      const { id } = site.uploads.drop(text(params.id), me?.id ?? 0);
      return { deleted: true, previous: { id } };
    });
  },
};
