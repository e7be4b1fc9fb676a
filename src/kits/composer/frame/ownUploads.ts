/*
 * Cuts upload states down to the files whose paths are in the given set, whether they are loading,
 * failed or finished. Each function returns a new object.
 */
import type { Set as ImmutableSet } from 'immutable';

import type { DocumentUploads, MediaUploads, VideoUploads } from '../types';

/** Paths of the files that were picked in one composer. */
export type OwnPaths = ReadonlySet<string>;

/** Photos or videos. */
export const ownMedia = <S extends MediaUploads | VideoUploads>(uploads: S, own: OwnPaths): S => ({
  ...uploads,
  mediaLoading: uploads.mediaLoading.filter(path => own.has(path)),
  mediaFailed: uploads.mediaFailed.filter((_request, path) => own.has(path)),
  mediaResult: (uploads.mediaResult as ImmutableSet<{ path: string }>).filter(({ path }) => own.has(path)),
});

/**
 * Documents are looked up by `uri` until they are uploaded and by `path` afterwards, so both must
 * be in the set.
 */
export const ownDocuments = (uploads: DocumentUploads, own: OwnPaths): DocumentUploads => ({
  ...uploads,
  documentLoading: uploads.documentLoading.filter(({ uri }) => own.has(uri)),
  documentFailed: uploads.documentFailed.filter((_request, { uri }) => own.has(uri)),
  documentResult: uploads.documentResult.filter(({ path }) => own.has(path)),
});
