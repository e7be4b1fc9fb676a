import { getMimeType } from '@/common/files';
import type { Id } from '@/common/records';
import type { HttpRequest } from '@/platform/http/types';
import type { Audience, DeletedRecord, DetailsRecord, OneOf } from '@/records/common';
import type {
  AlbumAnswerRecord,
  AlbumRecord,
  DocumentRecord,
  DocumentUploadRecord,
  FeaturedImageRecord,
  FolderTreeRecord,
  MediaDeletedRecord,
  MediaRecord,
  PosterRecord,
  UploadRecord,
} from '@/records/media';

import { type Query, type QueryWith, app, community } from '../endpoint';
import { toForm } from '../form';

type OnProgress = HttpRequest['onUpload'];
type DocumentKind = OneOf<'folder' | 'document'>;

interface MediaBody {
  upload_ids?: readonly Id[];
  media_ids?: readonly Id[];
  activity_id?: Id;
  group_id?: Id;
  album_id?: Id;
  content?: string;
  privacy?: Audience;
  title?: string;
}

interface PosterChoice {
  file?: { path: string; mimeType?: string; name: string } | null;
  videoId: Id;
  attachmentId?: Id | null; // wins over the file
}

/** Where an upload will be used: in a component's post, a group, a message thread. */
const usedIn = (component?: string | null, groupId?: Id | null, threadId?: Id | null) => ({
  component: component || undefined,
  group_id: groupId || undefined,
  thread_id: threadId || undefined,
});

/** The site refuses documents whose names hold these signs, and those that bear the platform's own name. */
export const cleanName = (name: string) =>
  name.replace(/[\s?[\]/\\=<>:;,'"&$#*()|~`!{}%+]+/g, '-').replace(/fenwix/gi, '-');

const documentPath = (kind: DocumentKind) => (kind === 'folder' ? 'document/folder/:' : 'document/:');

/** Photos, albums, videos and their posters, documents and folders, and the uploads before any of them. */
export const media = {
  getPhotos: community.get<[query: Query]>('media').listFull<MediaRecord>(),
  getAlbums: community.get<[query: Query]>('media/albums').list<AlbumRecord>(),
  getAlbumMedia: community
    .get('media/albums/:')
    .with(({ album_id, ...query }: QueryWith<'album_id'>) => ({ ids: [album_id], data: query }))
    .recordFull<AlbumRecord>(),
  createAlbum: community
    .post<[album: MediaBody & { user_id?: Id }]>('media/albums')
    .record<AlbumAnswerRecord>('album'),
  updateAlbum: community
    .patch<[albumId: Id, changes: { title: string }]>('media/albums/:')
    .record<AlbumAnswerRecord>('album'),
  deleteAlbum: community.delete<[albumId: Id]>('media/albums/:').done<unknown>(),
  createPhotos: community.post<[photos: MediaBody]>('media').listFull<MediaRecord>(),
  moveMedia: community.post<[move: MediaBody]>('media/move').doneFull<MediaRecord[]>(),
  updateMedia: community.patch<[mediaId: Id, changes: object]>('media/:?_embed=true').record<MediaRecord>(),
  deletePhoto: community
    .delete('media')
    .with((mediaIds: readonly Id[]) => ({ data: { media_ids: mediaIds } }))
    .record<MediaDeletedRecord>('deleted', 'previous'),
  getGlobalPhotosDetails: community.get('media/details').record<DetailsRecord>(),
  postPhotos: app
    .post('fxplatform/v1/media/photos')
    .with((uploadIds: readonly Id[], mainActivityId: Id, privacy?: Audience) => ({
      data: { upload_ids: uploadIds, main_activity_id: mainActivityId, privacy },
    }))
    .list<MediaRecord>(),

  getVideos: community.get<[query: Query]>('video').listFull<MediaRecord>(),
  getVideo: community.get<[videoId: Id]>('video/:').record<MediaRecord>(),
  createVideos: community.post<[videos: MediaBody]>('video').listFull<MediaRecord>(),
  updateVideo: community.patch<[videoId: Id, changes: object]>('video/:?_embed=true').record<MediaRecord>(),
  deleteVideo: community
    .delete('video')
    .with((mediaIds: readonly Id[]) => ({ data: { media_ids: mediaIds } }))
    .record<MediaDeletedRecord>('deleted', 'previous'),
  getGlobalVideosDetails: community.get('video/details').record<DetailsRecord>(),
  getVideoThumbnails: community.get<[videoId: Id]>('video/:/poster').list<PosterRecord>(),
  updateVideoPoster: community
    .post('video/:/poster')
    .with(({ file, videoId, attachmentId }: PosterChoice) =>
      file && !attachmentId
        ? {
            ids: [videoId],
            data: toForm({ file: { uri: file.path, type: file.mimeType, name: file.name } }),
            hasOwnAnswer: true,
          }
        : { ids: [videoId], data: { attachment_id: attachmentId } },
    )
    .list<PosterRecord>(),
  deleteVideoThumbnail: community
    .delete('video/:/poster')
    .with(({ videoId, attachmentId }: { videoId: Id; attachmentId: Id }) => ({
      ids: [videoId],
      data: { attachment_id: attachmentId },
    }))
    .list<PosterRecord>(),

  uploadMedia: community
    .post('media/upload/')
    .with((uri: string, type: string | undefined, name: string) => ({
      data: toForm({ file: { uri, type, name } }),
    }))
    .record<UploadRecord>('upload_id'),
  uploadFXPlatformMedia: community
    .post('media/upload/')
    .with(
      (
        uri: string,
        type: string | undefined,
        name: string,
        component?: string | null,
        groupId?: Id | null,
        threadId?: Id | null,
      ) => ({ data: toForm({ file: { uri, type, name }, ...usedIn(component, groupId, threadId) }) }),
    )
    .record<UploadRecord>('upload_id'),
  uploadFXPlatformVideo: community
    .post('video/upload/')
    .with(
      (
        uri: string,
        type: string | undefined,
        name: string,
        preview: string, // a PNG as data address
        onUpload?: OnProgress,
        component?: string | null,
        groupId?: Id | null,
        threadId?: Id | null,
      ) => ({
        data: toForm({ file: { uri, type, name }, preview, ...usedIn(component, groupId, threadId) }),
        onUpload,
      }),
    )
    .record<UploadRecord>('upload_id'),
  uploadFeaturedImage: community
    .post('activity/featured-image/upload')
    .with(
      (uri: string, type: string | undefined, name: string, groupId?: Id | null, onUpload?: OnProgress) => ({
        data: toForm({ file: { uri, type, name }, ...usedIn(null, groupId) }),
        onUpload,
      }),
    )
    .record<FeaturedImageRecord>(),
  uploadDocument: community
    .post('document/upload/')
    .with(
      (
        { uri, name }: { uri: string; name: string },
        component?: string | null,
        groupId?: Id | null,
        threadId?: Id | null,
      ) => ({
        data: toForm({
          file: {
            uri,
            type: getMimeType(uri.split('/').pop()) ?? getMimeType(name),
            name: cleanName(name),
          },
          ...usedIn(component, groupId, threadId),
        }),
      }),
    )
    .record<DocumentUploadRecord>(),
  deleteMedia: community
    .delete(':/upload?id=:')
    .with((uploadId: Id, kind: 'media' | 'video' | 'document') => ({ ids: [kind, uploadId] }))
    .done<unknown>(),
  deleteFeaturedImage: community
    .delete('activity/featured-image/upload/:')
    .with((uploadId: Id, groupId?: Id | null) => ({
      ids: [uploadId],
      data: { id: uploadId, group_id: groupId || undefined },
    }))
    .record<DeletedRecord<FeaturedImageRecord>>('deleted', 'previous'),

  fetchDocumentsFull: community.get<[query: Query]>('document').listFull<DocumentRecord>(),
  getFolder: community.get<[folderId: Id]>('document/folder/:?_embed=true').record<DocumentRecord>(),
  documentsTree: community.get<[query: Query]>('document/folder/tree').list<FolderTreeRecord>(),
  documentsDetails: community.get('document/details').record<DetailsRecord>(),
  createDocument: community
    .post('document/')
    .with((kind: DocumentKind, body: object) => ({
      path: kind === 'folder' ? 'document/folder' : undefined,
      data: body,
    }))
    .record<Partial<DocumentRecord>>(),
  updateDocument: community
    .patch('')
    .with((id: Id, kind: DocumentKind, changes: object) => ({
      path: `${documentPath(kind)}?_embed=true`,
      ids: [id],
      data: changes,
    }))
    .record<DocumentRecord>(),
  deleteDocument: community
    .delete('')
    .with((id: Id, kind: DocumentKind) => ({ path: documentPath(kind), ids: [id] }))
    .record<DeletedRecord<DocumentRecord>>('deleted', 'previous'),
};
