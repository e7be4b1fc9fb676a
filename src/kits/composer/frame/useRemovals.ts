import { useMemo } from 'react';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { DocumentUpload, MediaUploads, PickedDocument, VideoUploads } from '../types';
import type { CreatePostProps } from './props';
import type { RemovedItem, useAttachments } from './useAttachments';

type Changes = Pick<ReturnType<typeof useAttachments>, 'takePhoto' | 'takeVideo' | 'takeDocument'>;

type Question = Readonly<Record<'title' | 'message' | 'no' | 'yes', TextKey>>;

function ask({ title, message, no, yes }: Question, onYes: () => void) {
  dialogs.alert(t(title), t(message), [
    { text: t(no), style: 'cancel' },
    { text: t(yes), onPress: onYes },
  ]);
}

const photoQuestion: Question = {
  title: 'newReply:removeModalTitle',
  message: 'newReply:removeModalMessage',
  no: 'newReply:removeModalCancel',
  yes: 'newReply:removeModalOk',
};
const videoQuestion: Question = {
  title: 'video:removeModalTitle',
  message: 'video:removeModalMessage',
  no: 'common:no',
  yes: 'common:yes',
};
const documentQuestion: Question = {
  ...photoQuestion,
  title: 'newReply:removeFileModalTitle',
  message: 'newReply:removeFileModalMessage',
};
const gifQuestion: Question = {
  title: 'gifs:removeTitle',
  message: 'gifs:removeMessage',
  no: 'common:cancel',
  yes: 'common:ok',
};

type Media = MediaUploads | VideoUploads | undefined;

/** An upload may end while the app asks: by then the site has what is meant, and its path names nothing. */
function newestOf(item: RemovedItem, kind: string, uploads: Media): [item: RemovedItem, kind: string] {
  if (typeof item !== 'string' || uploads?.mediaLoading.has(item)) return [item, kind];
  const results = [...(uploads?.mediaResult ?? [])];
  const media = results.findLast(({ path }) => path === item)?.media;
  return media ? [media, 'media'] : [item, kind];
}

/** Takes attachments away, after a question. */
export function useRemovals(
  props: CreatePostProps,
  { takePhoto, takeVideo, takeDocument }: Changes,
  forgetGif: () => void,
) {
  const latest = useLatest(props);
  return useMemo(() => {
    const isNewPost = () => !latest.current.editingActivity;
    const removeFile = (document: DocumentUpload) => {
      takeDocument(document);
      latest.current.documentRemovedAction?.(document, isNewPost());
    };
    return {
      handleImageRemove: (item: RemovedItem, kind: string) =>
        ask(photoQuestion, () => {
          const newest = newestOf(item, kind, latest.current.mediaReduxState);
          takePhoto(newest[0]);
          latest.current.mediaRemovedAction?.(...newest, isNewPost());
        }),
      handleVideoRemove: (item: RemovedItem, kind: string) =>
        ask(videoQuestion, () => {
          const newest = newestOf(item, kind, latest.current.videosReduxState);
          takeVideo(newest[0]);
          latest.current.videoRemovedAction?.(...newest, isNewPost());
        }),
      handleFileRemove: (document: DocumentUpload) => ask(documentQuestion, () => removeFile(document)),
      handleLocalFileRemove: ({ uri, name }: PickedDocument) =>
        ask(documentQuestion, () => {
          const { documentLoading, documentResult } = latest.current.uploadedFilesReduxState ?? {};
          const isUnderWay = documentLoading?.some(document => document.uri === uri);
          const arrived = isUnderWay ? undefined : documentResult?.findLast(({ path }) => path === uri);
          if (arrived) removeFile(arrived.document);
          else latest.current.documentRemovedAction?.({ uri, name }, true);
        }),
      handleGifRemove: () => ask(gifQuestion, forgetGif),
    };
  }, [latest, takePhoto, takeVideo, takeDocument, forgetGif]);
}
