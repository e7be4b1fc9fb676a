import { Map as ImmutableMap } from 'immutable';
import { useCallback, useMemo, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import type { AnyAction } from '@/store/actions';
import { useAppDispatch } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { renderPreview } from '../tiles/linkPreview';
import {
  renderLocalFiles,
  renderLocalMedia,
  renderLocalVideo,
  renderPoll,
  renderSelectedGif,
  renderUploadedFiles,
  renderUploadedMedia,
  renderUploadedVideo,
} from '../tiles/tiles';
import type { SelectedGif } from '../types';
import type { Attachments } from './attachments';
import type { CreatePostProps } from './props';
import type { useLink } from './useLink';
import type { useRemovals } from './useRemovals';

interface Composed {
  attachments: Attachments;
  selectedGif: SelectedGif;
  link: ReturnType<typeof useLink>;
  removals: ReturnType<typeof useRemovals>;
}

function useRetry<K>(failed: ImmutableMap<K, AnyAction> | undefined) {
  const dispatch = useAppDispatch();
  return useCallback(
    (upload: K) => {
      const request = failed?.get(upload);
      return request && (() => void dispatch(request));
    },
    [dispatch, failed],
  );
}

/** Draw the attachments, each kind in a strip of its own. Made anew only when what they draw changes. */
export function useStrips(props: CreatePostProps, { attachments, selectedGif, link, removals }: Composed) {
  const { pollId, textInputRef, videosReduxState, previewReduxState, navigation } = props;
  const { fxMedia, fxMediaLocal, fxVideos, fxVideosLocal, fxFiles, fxFilesLocal } = attachments;
  const { handleGifRemove, handleImageRemove, handleVideoRemove, handleFileRemove, handleLocalFileRemove } =
    removals;
  const { global, colors } = useTheme();
  const finishedPaths = useRef(ImmutableMap<string, boolean>());
  const progress = videosReduxState?.progress;

  const poll = useMemo(
    () => ({ defaultPollRenderer: () => renderPoll(pollId, textInputRef, navigation) }),
    [pollId, textInputRef, navigation],
  );
  const gif = useMemo(
    () => ({ defaultGifRenderer: () => renderSelectedGif(selectedGif, handleGifRemove) }),
    [selectedGif, handleGifRemove],
  );
  const retryPhoto = useRetry(props.mediaReduxState?.mediaFailed);
  const retryVideo = useRetry(videosReduxState?.mediaFailed);
  const retryDocument = useRetry(props.uploadedFilesReduxState?.documentFailed);
  const photos = useMemo(
    () => ({
      defaultLocalMediaRenderer: () => renderLocalMedia(fxMediaLocal, handleImageRemove, retryPhoto),
      defaultUploadedMediaRenderer: () => renderUploadedMedia(fxMedia, handleImageRemove),
    }),
    [fxMediaLocal, fxMedia, handleImageRemove, retryPhoto],
  );
  const videos = useMemo(
    () => ({
      defaultLocalVideoRenderer: () =>
        renderLocalVideo(
          fxVideosLocal,
          progress,
          colors.primaryColor,
          global.progressText,
          t,
          handleVideoRemove,
          finishedPaths,
          retryVideo,
        ),
      defaultUploadedVideoRenderer: () => renderUploadedVideo(fxVideos, handleVideoRemove),
    }),
    [fxVideosLocal, progress, colors, global, handleVideoRemove, fxVideos, retryVideo],
  );
  const documents = useMemo(
    () => ({
      defaultLocalFilesRenderer: () =>
        renderLocalFiles(fxFilesLocal, handleLocalFileRemove, retryDocument, global),
      defaultUploadedFilesRenderer: () => renderUploadedFiles(fxFiles, handleFileRemove, global),
    }),
    [fxFilesLocal, fxFiles, handleFileRemove, handleLocalFileRemove, retryDocument, global],
  );
  const preview = useMemo(
    () => ({
      defaultPreviewRenderer: () =>
        renderPreview({
          previews: previewReduxState,
          preview: link.preview,
          url: link.url,
          remove: link.remove,
          global,
          colors,
          t,
        }),
    }),
    [previewReduxState, link, global, colors],
  );
  return useMemo(
    () => ({ ...poll, ...gif, ...photos, ...videos, ...documents, ...preview }),
    [poll, gif, photos, videos, documents, preview],
  );
}
