import { useEffect, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { LinkPreviewFields, LinkPreviewRecord } from '@/records/common';
import { useOneAtATime } from '@/ui/sharedHooks/useOneAtATime';

import { formatTextToPost } from '../tiles/postText';
import type { GifParam, LinkPreviews, SelectedGif } from '../types';
import type { Attachments } from './attachments';
import type { CreatePostProps } from './props';
import { holdsWords, readText } from './textHandle';

export const gifParamOf = ({ gif, image }: SelectedGif): GifParam =>
  gif && image ? { url: image.url, mp4: gif.mp4 ?? '' } : null;

interface Link {
  url: string | null;
  preview?: LinkPreviewRecord;
}

/** How the post's own fields tell of its link. */
function previewFields({ url, preview: held }: Link, previews: LinkPreviews | undefined): LinkPreviewFields {
  const preview = url ? (previews?.previewResult.get(url) ?? held) : undefined;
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

type Uploads = Pick<CreatePostProps, 'mediaReduxState' | 'videosReduxState' | 'uploadedFilesReduxState'>;

/** What is attached goes with the post: until it is there it can't leave. */
export const isUploading = ({
  mediaReduxState,
  videosReduxState,
  uploadedFilesReduxState,
}: Uploads): boolean =>
  Boolean(
    mediaReduxState?.mediaLoading.size ||
    videosReduxState?.mediaLoading.size ||
    uploadedFilesReduxState?.documentLoading.size,
  );

/** Nothing goes without what was attached to it: says so when an upload has failed. */
export function isMissingUploads({ mediaReduxState, videosReduxState, uploadedFilesReduxState }: Uploads) {
  const isMissing = Boolean(
    mediaReduxState?.mediaFailed.size ||
    videosReduxState?.mediaFailed.size ||
    uploadedFilesReduxState?.documentFailed.size,
  );
  if (isMissing) dialogs.alert(t('composer:notArrivedTitle'), t('composer:notArrivedMessage'));
  return isMissing;
}

interface Composed {
  attachments: Attachments;
  selectedGif: SelectedGif;
  link: Link;
  closeGifs(): void;
  isBlocked: boolean; // by what is still on its way
}

const previewPatience = 5000; // ms

/**
 * Hands the post to the screen, once it has content and all that goes with it is complete. The preview of a link may be
 * missing: the site asks another one for it, which may take its time.
 */
export function useSubmit(props: CreatePostProps, composed: Composed) {
  const { url } = composed.link;
  const isPreviewComing = url !== null && Boolean(props.previewReduxState?.previewLoading.has(url));
  const [isPosting, setPosting] = useState(false); // as soon as the preview is there

  const submit = useOneAtATime(async (isPatient: boolean) => {
    const { textInputRef, pollId } = props;
    const { attachments, selectedGif, link, closeGifs, isBlocked } = composed;
    const { fxMedia, fxVideos, fxFiles } = attachments;

    const text = await readText(textInputRef.current);
    const isAttached = fxMedia.length + fxVideos.length + fxFiles.length > 0;
    const isEmpty = !holdsWords(text) && !isAttached && !selectedGif.gif?.url && !link.preview && !pollId;
    if (isEmpty && !props.mayBeEmpty) {
      dialogs.alert(t('messages:emptyPostTitle'), t('messages:emptyPostMessage'), [{ text: t('common:ok') }]);
      return;
    }
    if (isBlocked || isMissingUploads(props)) return;
    if (isPatient && isPreviewComing) {
      setPosting(true);
      return;
    }
    closeGifs();
    props.onSubmit?.({
      text: formatTextToPost(text),
      fxMedia,
      fxVideos,
      fxFiles,
      gifParam: gifParamOf(selectedGif),
      previewParams: previewFields(link, props.previewReduxState),
    });
  });

  const goOn = useEffectEvent(() => {
    setPosting(false);
    void submit(false);
  });
  useEffect(() => {
    if (!isPosting) return undefined;
    const timer = setTimeout(() => goOn(), isPreviewComing ? previewPatience : 0);
    return () => clearTimeout(timer);
  }, [isPosting, isPreviewComing]);
  return { isPosting, handleSubmit: () => submit(true) };
}
