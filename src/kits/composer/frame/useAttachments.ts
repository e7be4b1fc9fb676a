/*
 * Keeps the lists of what is attached in one composer and merges the upload states into them. A
 * changed state is noticed while rendering and goes through `withUploads`. Videos and documents
 * leave their lists as soon as they are removed, while a photo's key is only noted and takes
 * effect at the next merge. `holdUploads` gets a function that reads the ids attached at the time
 * of the call.
 */
import { useLayoutEffect, useMemo, useState } from 'react';

import type { UploadRecord } from '@/records/media';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { DocumentUpload, PhotoUpload } from '../types';
import { holdUploads } from '../uploads/heldUploads';
import {
  type Attachments,
  noAttachments,
  photoKey,
  type Uploaded,
  withDocuments,
  withPhotos,
  withVideos,
} from './attachments';
import type { CreatePostProps } from './props';

type Uploads = Pick<CreatePostProps, 'mediaReduxState' | 'videosReduxState' | 'uploadedFilesReduxState'>;

/** A photo, or the path of one that is still uploading. */
export type RemovedItem = PhotoUpload | UploadRecord | string;

interface State {
  lists: Attachments;
  takenPhotos: ReadonlySet<unknown>; // ids that stay away
}

/**
 * Each step continues with the lists of the step before; an upload state that isn't given leaves
 * them as they are.
 */
function withUploads({ lists, takenPhotos }: State, uploads: Uploads): State {
  let next = lists;
  if (uploads.mediaReduxState) next = withPhotos(next, uploads.mediaReduxState, takenPhotos);
  if (uploads.videosReduxState) next = withVideos(next, uploads.videosReduxState);
  if (uploads.uploadedFilesReduxState) next = withDocuments(next, uploads.uploadedFilesReduxState);
  return { lists: next, takenPhotos };
}

/** What is attached, and what still uploads. Follows the upload states from their first change on. */
export function useAttachments(props: CreatePostProps) {
  const { mediaReduxState, videosReduxState, uploadedFilesReduxState } = props;
  // Runs on the first render alone: later changes of the initial lists have no effect.
  const [state, setState] = useState<State>(() => ({
    lists: {
      ...noAttachments,
      fxMedia: props.initialMediaState ?? [],
      fxVideos: props.initialVideosState ?? [],
      fxFiles: props.initialFilesState ?? [],
    },
    takenPhotos: new Set(),
  }));
  // Compared by identity, so an upload state has to be replaced, not mutated, to be noticed.
  const [seen, setSeen] = useState<Uploads>({ mediaReduxState, videosReduxState, uploadedFilesReduxState });
  if (
    seen.mediaReduxState !== mediaReduxState ||
    seen.videosReduxState !== videosReduxState ||
    seen.uploadedFilesReduxState !== uploadedFilesReduxState
  ) {
    const uploads = { mediaReduxState, videosReduxState, uploadedFilesReduxState };
    // Setting state while rendering makes React render again at once. `seen` has to change along
    // with it, or the condition would stay true and the renders would not end.
    setSeen(uploads);
    setState(withUploads(state, uploads));
  }

  // The effect isn't run again for each change, so its callback reads through this ref; lists
  // caught in the closure would grow stale.
  const shown = useLatest(state.lists);
  useLayoutEffect(
    () =>
      holdUploads(() => {
        const { fxMedia, fxVideos, fxFiles } = shown.current;
        return [
          ...fxMedia.map(photoKey),
          ...fxVideos.map(video => video.upload_id),
          ...fxFiles.map(file => file.id),
        ];
      }),
    [shown],
  );

  // These functions stay the same between renders. That works because they use the updater form
  // and never read `state` directly.
  const changes = useMemo(() => {
    const change = (next: (lists: Attachments) => Partial<Attachments>) =>
      setState(before => ({ ...before, lists: { ...before.lists, ...next(before.lists) } }));
    return {
      // `takenPhotos` survives this, so a photo that was removed before stays away.
      clear: () => change(() => noAttachments),
      bringBack: (left: Uploaded) =>
        change(({ fxMedia, fxVideos, fxFiles }) => ({
          fxMedia: [...fxMedia, ...left.fxMedia],
          fxVideos: [...fxVideos, ...left.fxVideos],
          fxFiles: [...fxFiles, ...left.fxFiles],
        })),
      /** It goes with the next change of the uploads, which the removal itself brings. */
      takePhoto(item: RemovedItem) {
        if (typeof item === 'string') return; // may be picked again
        const key = photoKey(item);
        setState(before => ({ ...before, takenPhotos: new Set(before.takenPhotos).add(key) }));
      },
      // A path stands for a video that is still uploading, a record for a finished one; just the
      // list concerned changes.
      takeVideo(item: RemovedItem) {
        change(({ fxVideos, fxVideosLocal }) =>
          typeof item === 'string'
            ? { fxVideosLocal: fxVideosLocal.filter(path => path !== item) }
            : { fxVideos: fxVideos.filter(video => video.upload_id !== item.upload_id) },
        );
      },
      takeDocument({ id }: DocumentUpload) {
        change(({ fxFiles }) => ({ fxFiles: fxFiles.filter(file => file.id !== id) }));
      },
    };
  }, []);
  return { attachments: state.lists, ...changes };
}
