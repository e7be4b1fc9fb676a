import { useMemo } from 'react';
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

/** The app's one store of uploads and link previews, for any composer. */
export function useUploads(): Uploads {
  const dispatch = useAppDispatch();
  const mediaReduxState = useAppSelector(state => state.media);
  const videosReduxState = useAppSelector(state => state.videos);
  const uploadedFilesReduxState = useAppSelector(state => state.files);
  const previewReduxState = useAppSelector(state => state.preview);
  const actions = useMemo(
    () =>
      bindActionCreators(
        {
          mediaUploadRequestAction: mediaUploadRequested,
          mediaRemovedAction: mediaRemoved,
          videoUploadRequestAction: videoUploadRequested,
          videoRemovedAction: videoRemoved,
          documentUploadRequestedAction: documentUploadRequested,
          documentRemovedAction: documentRemoved,
          previewDataRequestAction: previewDataRequest,
          previewRemoveAction: previewRemove,
        },
        dispatch,
      ),
    [dispatch],
  );
  return { mediaReduxState, videosReduxState, uploadedFilesReduxState, previewReduxState, ...actions };
}
