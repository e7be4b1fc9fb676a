import { useMemo, useState } from 'react';
import { bindActionCreators } from 'redux';

import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { previewDataRequest, previewRemove } from '../uploads/previewActions';
import {
  documentRemoved,
  documentUploadRequested,
  mediaRemoved,
  mediaUploadRequested,
  videoRemoved,
  videoUploadRequested,
} from '../uploads/uploadActions';
import { type OwnPaths, ownDocuments, ownMedia } from './ownUploads';
import type { CreatePostProps } from './props';

type Uploads = Pick<
  CreatePostProps,
  | 'mediaReduxState'
  | 'videosReduxState'
  | 'uploadedFilesReduxState'
  | 'previewReduxState'
  | 'mediaUploadRequestAction'
  | 'mediaRemovedAction'
  | 'videoUploadRequestAction'
  | 'videoRemovedAction'
  | 'documentUploadRequestedAction'
  | 'documentRemovedAction'
  | 'previewDataRequestAction'
  | 'previewRemoveAction'
>;

/**
 * The app's one store of uploads and link previews, for any composer. Several can be open below each other: each sees
 * only what was picked in it, or the photo of a begun message would go out with a post.
 */
export function useUploads(): Uploads {
  const dispatch = useAppDispatch();
  const [own, setOwn] = useState<OwnPaths>(() => new Set());
  const photos = useAppSelector(state => state.media);
  const videos = useAppSelector(state => state.videos);
  const documents = useAppSelector(state => state.files);
  const previewReduxState = useAppSelector(state => state.preview);
  const mediaReduxState = useMemo(() => ownMedia(photos, own), [photos, own]);
  const videosReduxState = useMemo(() => ownMedia(videos, own), [videos, own]);
  const uploadedFilesReduxState = useMemo(() => ownDocuments(documents, own), [documents, own]);
  const actions = useMemo(() => {
    const keep = (path: string) => setOwn(before => new Set(before).add(path));
    return {
      ...bindActionCreators(
        {
          mediaRemovedAction: mediaRemoved,
          videoRemovedAction: videoRemoved,
          documentRemovedAction: documentRemoved,
          previewDataRequestAction: previewDataRequest,
          previewRemoveAction: previewRemove,
        },
        dispatch,
      ),
      mediaUploadRequestAction(...upload: Parameters<typeof mediaUploadRequested>) {
        keep(upload[0]);
        dispatch(mediaUploadRequested(...upload));
      },
      videoUploadRequestAction(...upload: Parameters<typeof videoUploadRequested>) {
        keep(upload[0]);
        dispatch(videoUploadRequested(...upload));
      },
      documentUploadRequestedAction(...upload: Parameters<typeof documentUploadRequested>) {
        keep(upload[0].uri);
        dispatch(documentUploadRequested(...upload));
      },
    };
  }, [dispatch]);
  return { mediaReduxState, videosReduxState, uploadedFilesReduxState, previewReduxState, ...actions };
}
