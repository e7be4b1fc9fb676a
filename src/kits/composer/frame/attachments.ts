import { type Id, mergeLists } from '@/common/records';
import type { AttachmentFields, UploadRecord } from '@/records/media';
import { filesIn } from '@/store/sending/matching';

import type {
  DocumentUpload,
  DocumentUploads,
  GifParam,
  MediaUploads,
  PhotoUpload,
  PickedDocument,
  VideoUploads,
} from '../types';

export interface Attachments {
  fxMedia: readonly PhotoUpload[];
  fxMediaLocal: readonly string[]; // paths that are uploading, or have failed to
  fxVideos: readonly UploadRecord[];
  fxVideosLocal: readonly string[];
  fxFiles: readonly DocumentUpload[];
  fxFilesLocal: readonly PickedDocument[];
}

/** What the site has. */
export type Uploaded = Pick<Attachments, 'fxMedia' | 'fxVideos' | 'fxFiles'>;

/** Ids of the files that the site shows with something, in the order in which composers send them. */
export const attachedTo = ({
  bp_media_ids: photos,
  bp_videos: videos,
  bp_documents: documents,
}: AttachmentFields) =>
  [photos, videos, documents].flatMap(files => files?.flatMap(file => file.attachment_id ?? []) ?? []);

/** The same of what is in a composer. */
export const idsOf = ({ fxMedia, fxVideos, fxFiles }: Uploaded) =>
  filesIn([...[...fxMedia, ...fxVideos].map(({ upload_id: id }) => id), ...fxFiles.map(({ id }) => id)]);

/** Others, or the member's other phone, may have attached and deleted files since the form opened: only one's own changes count. */
export const mergeUploaded = (now: Uploaded, before: Uploaded, after: Uploaded): Uploaded => ({
  fxMedia: mergeLists(now.fxMedia, before.fxMedia, after.fxMedia, photoKey),
  fxVideos: mergeLists(now.fxVideos, before.fxVideos, after.fxVideos, ({ upload_id: id }) => id),
  fxFiles: mergeLists(now.fxFiles, before.fxFiles, after.fxFiles, ({ id }) => id),
});

export const noAttachments: Attachments = {
  fxMedia: [],
  fxMediaLocal: [],
  fxVideos: [],
  fxVideosLocal: [],
  fxFiles: [],
  fxFilesLocal: [],
};

type Key = Id | undefined;

const unfinished = ({ mediaLoading, mediaFailed }: MediaUploads | VideoUploads) => [
  ...mediaLoading,
  ...mediaFailed.keys(),
];

export const photoKey = ({ upload_id: uploadId, id }: PhotoUpload): Key => uploadId ?? id;

const firstOfEach = <T>(items: readonly T[], keyOf: (item: T) => Key): readonly T[] => {
  const seen = new Set<Key>();
  return items.filter(item => !seen.has(keyOf(item)) && seen.add(keyOf(item)));
};

/** Photos stand in the order of picking, whichever was uploaded first; taken-away ones never come back. */
export function withPhotos(
  before: Attachments,
  uploads: MediaUploads,
  removed: ReadonlySet<unknown>,
): Attachments {
  const results = [...uploads.mediaResult];
  const uploaded = results.flatMap(({ media }) => (media ? [media] : []));
  const orders = new Map(results.map(({ media, order }) => [media?.upload_id, order]));
  const orderOf = (photo: PhotoUpload) => photo.menu_order ?? orders.get(photo.upload_id) ?? photo.order ?? 0;
  return {
    ...before,
    fxMediaLocal: unfinished(uploads),
    fxMedia: firstOfEach([...before.fxMedia, ...uploaded], photoKey)
      .filter(photo => !removed.has(photoKey(photo)))
      .sort((one, other) => orderOf(one) - orderOf(other)),
  };
}

/** One that was taken away stays away: only what was on its way a moment ago is new. */
export function withVideos(before: Attachments, uploads: VideoUploads): Attachments {
  const own = [...uploads.mediaResult].flatMap(({ path, media }) =>
    media && before.fxVideosLocal.includes(path) ? [media] : [],
  );
  return {
    ...before,
    fxVideos: firstOfEach([...before.fxVideos, ...own], video => video.upload_id),
    fxVideosLocal: unfinished(uploads),
  };
}

export function withDocuments(before: Attachments, uploads: DocumentUploads): Attachments {
  const uris = new Set(before.fxFilesLocal.map(({ uri }) => uri));
  const own = [...uploads.documentResult].flatMap(({ path, document }) => (uris.has(path) ? [document] : []));
  return {
    ...before,
    fxFiles: firstOfEach([...before.fxFiles, ...own], file => file.id),
    fxFilesLocal: [...uploads.documentLoading, ...uploads.documentFailed.keys()],
  };
}

/** What a composer begins with. */
interface Initial {
  initialMediaState?: readonly PhotoUpload[];
  initialVideosState?: readonly UploadRecord[];
  initialFilesState?: readonly DocumentUpload[];
}

const without = <T>(all: readonly T[], initial: readonly T[] = [], idOf: (item: T) => unknown) => {
  const known = new Set(initial.map(idOf));
  return all.filter(item => !known.has(idOf(item)));
};

export const addedTo = (
  { initialMediaState, initialVideosState, initialFilesState }: Initial,
  { fxMedia, fxVideos, fxFiles }: Uploaded,
): Uploaded => ({
  fxMedia: without(fxMedia, initialMediaState, photo => photo.upload_id),
  fxVideos: without(fxVideos, initialVideosState, video => video.upload_id),
  fxFiles: without(fxFiles, initialFilesState, file => file.id),
});

const countOf = ({ fxMedia, fxVideos, fxFiles }: Uploaded) =>
  fxMedia.length + fxVideos.length + fxFiles.length;

export function areChanged(now: Attachments, initial: Initial): boolean {
  const { initialMediaState = [], initialVideosState = [], initialFilesState = [] } = initial;
  const before = { fxMedia: initialMediaState, fxVideos: initialVideosState, fxFiles: initialFilesState };
  const uploading = now.fxMediaLocal.length + now.fxVideosLocal.length + now.fxFilesLocal.length;
  return uploading > 0 || countOf(now) !== countOf(before) || countOf(addedTo(initial, now)) > 0;
}

/** Also what is still on its way. */
export const holdsAny = ({ gifParam, ...lists }: Attachments & { gifParam: GifParam }): boolean =>
  Boolean(gifParam) ||
  [lists.fxMedia, lists.fxMediaLocal, lists.fxVideos, lists.fxVideosLocal].some(({ length }) => length > 0) ||
  lists.fxFiles.length + lists.fxFilesLocal.length > 0;

/** A post carries one kind of attachment; a poll goes with all of them. */
export function kindsOf(attachments: Attachments, hasGif: boolean) {
  const mediaActive = attachments.fxMedia.length + attachments.fxMediaLocal.length > 0;
  const videoActive = attachments.fxVideos.length + attachments.fxVideosLocal.length > 0;
  const fileActive = attachments.fxFiles.length + attachments.fxFilesLocal.length > 0;
  return {
    mediaActive,
    videoActive,
    fileActive,
    gifsInactive: mediaActive || fileActive || videoActive,
    photosInactive: fileActive || videoActive || hasGif,
    videosInactive: fileActive || mediaActive || hasGif,
    docsInactive: videoActive || mediaActive || hasGif,
  };
}
