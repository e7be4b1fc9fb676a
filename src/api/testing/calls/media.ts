/*
 * Gives one example call for each method that handles photos, videos, documents and featured
 * images, with the request expected from it. Deletions and changes carry JSON, uploads a multipart
 * form, whose parts are listed as the recorder writes them: `name=value` for a field and
 * `name=file (type)` for a file.
 */
import { type Calls, picture } from '../call';

/**
 * Arguments without a value must leave no part: after the preview, `uploadFXPlatformVideo` gets
 * undefined, an empty string, 0 and 9, and only `thread_id=9` follows. A document's name is
 * cleaned and its type is found without being passed: in `My File (1).pdf` the space, the pair "
 * (" and the ")" become one hyphen each, which gives `My-File-1-.pdf` as `application/pdf`.
 * `album_id` moves from the arguments into the path, while `media_page` stays in the query.
 */
export const mediaCalls = {
  getAlbumMedia: {
    args: [{ album_id: 4, media_page: 2 }],
    sends: 'GET fenwix/v1/media/albums/4?media_page=2',
    checks: 'record',
    gives: 'response',
  },
  deletePhoto: { args: [[7, 8]], sends: 'DELETE fenwix/v1/media', body: { media_ids: [7, 8] } },
  postPhotos: {
    checks: 'list',
    args: [[7, 8], 11, 'public'],
    sends: 'POST fenwix-app/fxplatform/v1/media/photos',
    body: { upload_ids: [7, 8], main_activity_id: 11, privacy: 'public' },
  },
  deleteVideo: { args: [[7, 8]], sends: 'DELETE fenwix/v1/video', body: { media_ids: [7, 8] } },
  updateVideoPoster: {
    args: [{ videoId: 7, file: { path: picture, mimeType: 'image/png', name: 'p.png' } }],
    sends: 'POST fenwix/v1/video/7/poster',
    body: ['file=p.png (image/png)'],
  },
  deleteVideoThumbnail: {
    args: [{ videoId: 7, attachmentId: 9 }],
    sends: 'DELETE fenwix/v1/video/7/poster',
    body: { attachment_id: 9 },
    checks: 'list',
  },
  uploadMedia: {
    args: [picture, 'image/png', 'a.png'],
    sends: 'POST fenwix/v1/media/upload/',
    body: ['file=a.png (image/png)'],
  },
  uploadFXPlatformMedia: {
    args: [picture, 'image/png', 'a.png', 'message', 3, 9],
    sends: 'POST fenwix/v1/media/upload/',
    body: ['file=a.png (image/png)', 'component=message', 'group_id=3', 'thread_id=9'],
  },
  uploadFXPlatformVideo: {
    args: [picture, 'video/mp4', 'a.mp4', 'data:image/png;base64,AA', undefined, '', 0, 9],
    sends: 'POST fenwix/v1/video/upload/',
    body: ['file=a.mp4 (video/mp4)', 'preview=data:image/png;base64,AA', 'thread_id=9'],
  },
  uploadFeaturedImage: {
    args: [picture, 'image/png', 'a.png', 3],
    sends: 'POST fenwix/v1/activity/featured-image/upload',
    body: ['file=a.png (image/png)', 'group_id=3'],
  },
  uploadDocument: {
    args: [{ uri: picture, name: 'My File (1).pdf' }, 'forums'],
    sends: 'POST fenwix/v1/document/upload/',
    body: ['file=My-File-1-.pdf (application/pdf)', 'component=forums'],
  },
  deleteMedia: { args: [42, 'video'], sends: 'DELETE fenwix/v1/video/upload?id=42' },
  deleteFeaturedImage: {
    args: [7, 3],
    sends: 'DELETE fenwix/v1/activity/featured-image/upload/7',
    body: { id: 7, group_id: 3 },
  },
  createDocument: {
    args: ['folder', { title: 'Tea' }],
    sends: 'POST fenwix/v1/document/folder',
    body: { title: 'Tea' },
    checks: 'record',
  },
  updateDocument: {
    args: [7, 'document', { title: 'Tea' }],
    sends: 'PATCH fenwix/v1/document/7?_embed=true',
    body: { title: 'Tea' },
    checks: 'record',
  },
  deleteDocument: { args: [7, 'folder'], sends: 'DELETE fenwix/v1/document/folder/7', checks: 'record' },
} satisfies Calls;
