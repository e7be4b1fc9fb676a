/*
 * Turns what the composer holds into the one object that `onSubmit` gets. The callback reads the
 * text, refuses an empty post, returns silently while something is still loading and stops with an
 * alert if an upload failed. Only after these checks does it close the GIFs and hand the post
 * over, with the GIF and link fields shaped by the helpers above the hook.
 */
import { useCallback } from 'react';

import type { LinkPreviewFields } from '@/api/records/common';
import { t } from '@/config/languages/i18n';
import { AppAlert } from '@/platform/dialogs';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { formatTextToPost } from '../tiles/postText';
import type { GifParam, LinkPreviews, SelectedGif } from '../types';
import type { Attachments } from './attachments';
import type { CreatePostProps } from './props';
import { holdsText, readText } from './textHandle';

/**
 * Both halves of the selection are needed, else the result is null; a GIF without an mp4 goes
 * along with an empty string there.
 */
export const gifParamOf = ({ gif, image }: SelectedGif): GifParam =>
  gif && image ? { url: image.url, mp4: gif.mp4 ?? '' } : null;

/** How the post's own fields tell of its link. */
export function previewFields(url: string | null, previews: LinkPreviews | undefined): LinkPreviewFields {
  const preview = url ? previews?.previewResult.get(url) : undefined;
  // A link whose preview isn't in the map adds no fields at all, not even its address.
  if (!url || !preview) return {};
  if (preview.wp_embed) return { link_url: url, link_embed: 1 };
  return {
    link_image: preview.images?.[0] ?? false,
    link_title: preview.title,
    link_description: preview.description,
    link_url: url,
    link_embed: 0,
  };
}

/** Photos, videos and the link's preview go with the post: until they are there it can't leave. Documents may. */
export const isWaiting = (
  { mediaReduxState, videosReduxState, previewReduxState }: CreatePostProps,
  url: string | null,
): boolean =>
  Boolean(mediaReduxState?.mediaLoading.size || videosReduxState?.mediaLoading.size) ||
  (url !== null && Boolean(previewReduxState?.previewLoading.has(url)));

interface Composed {
  attachments: Attachments;
  selectedGif: SelectedGif;
  link: { url: string | null; preview?: object };
  closeGifs(): void;
}

/** Hands the post to the screen, once it has content and its photos, videos and link preview are complete. */
export function useSubmit(props: CreatePostProps, composed: Composed): () => Promise<void> {
  // The callback depends on `latest` alone, so it keeps its identity between renders and still
  // sees the props and attachments of the moment it is called.
  const latest = useLatest({ props, composed });
  return useCallback(async () => {
    const { textInputRef, pollId, mediaReduxState, videosReduxState, previewReduxState } =
      latest.current.props;
    const { uploadedFilesReduxState } = latest.current.props;
    const { attachments, selectedGif, link, closeGifs } = latest.current.composed;
    const { fxMedia, fxVideos, fxFiles } = attachments;

    // Reading the text is asynchronous. What was destructured above stays as it was at the press,
    // while `isWaiting` below looks at `latest.current` again and so notices an upload that began
    // meanwhile.
    const text = await readText(textInputRef.current);
    const isAttached = fxMedia.length + fxVideos.length + fxFiles.length > 0;
    // Any one of these is content enough: a poll, a GIF, a link preview or an attachment can go
    // without text.
    if (!holdsText(text) && !isAttached && !selectedGif.gif?.url && !link.preview && !pollId) {
      AppAlert.alert(t('messages:emptyPostTitle'), t('messages:emptyPostMessage'), [
        { text: t('common:ok') },
      ]);
      return;
    }
    if (isWaiting(latest.current.props, link.url)) return;
    // Failed documents stop the post here, although `isWaiting` doesn't hold it back for documents
    // that are still loading.
    if (
      mediaReduxState?.mediaFailed.size ||
      videosReduxState?.mediaFailed.size ||
      uploadedFilesReduxState?.documentFailed.size
    ) {
      AppAlert.alert(t('composer:notArrivedTitle'), t('composer:notArrivedMessage'));
      return;
    }
    closeGifs();
    latest.current.props.onSubmit?.({
      text: formatTextToPost(await readText(textInputRef.current)),
      fxMedia,
      fxVideos,
      fxFiles,
      gifParam: gifParamOf(selectedGif),
      previewParams: previewFields(link.url, previewReduxState),
    });
  }, [latest]);
}
