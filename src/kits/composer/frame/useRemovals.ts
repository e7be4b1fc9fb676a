import { useMemo } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { DocumentUpload, PickedDocument } from '../types';
import type { CreatePostProps } from './props';
import type { RemovedItem, useAttachments } from './useAttachments';

type Changes = Pick<ReturnType<typeof useAttachments>, 'takePhoto' | 'takeVideo' | 'takeDocument'>;

interface Question {
  title: string;
  message: string;
  no: string;
  yes: string;
}

function ask({ title, message, no, yes }: Question, onYes: () => void) {
  dialogs.alert(t(title), t(message), [
    { text: t(no), style: 'cancel' },
    { text: t(yes), onPress: onYes },
  ]);
}

const photoQuestion = {
  title: 'newReply:removeModalTitle',
  message: 'newReply:removeModalMessage',
  no: 'newReply:removeModalCancel',
  yes: 'newReply:removeModalOk',
};
const videoQuestion = {
  title: 'video:removeModalTitle',
  message: 'video:removeModalMessage',
  no: 'common:no',
  yes: 'common:yes',
};
const documentQuestion = {
  ...photoQuestion,
  title: 'newReply:removeFileModalTitle',
  message: 'newReply:removeFileModalMessage',
};
const gifQuestion = {
  title: 'gifs:removeTitle',
  message: 'gifs:removeMessage',
  no: 'common:cancel',
  yes: 'common:ok',
};

/** Takes attachments away, after a question. */
export function useRemovals(
  props: CreatePostProps,
  { takePhoto, takeVideo, takeDocument }: Changes,
  forgetGif: () => void,
) {
  const latest = useLatest(props);
  return useMemo(() => {
    const isNewPost = () => !latest.current.editingActivity;
    return {
      handleImageRemove: (item: RemovedItem, kind: string) =>
        ask(photoQuestion, () => {
          takePhoto(item);
          latest.current.mediaRemovedAction?.(item, kind, isNewPost());
        }),
      handleVideoRemove: (item: RemovedItem, kind: string) =>
        ask(videoQuestion, () => {
          takeVideo(item);
          latest.current.videoRemovedAction?.(item, kind, isNewPost());
        }),
      handleFileRemove: (document: DocumentUpload) =>
        ask(documentQuestion, () => {
          takeDocument(document);
          latest.current.documentRemovedAction?.(document, isNewPost());
        }),
      handleLocalFileRemove: ({ uri, name }: PickedDocument) =>
        ask(documentQuestion, () => latest.current.documentRemovedAction?.({ uri, name }, true)),
      handleGifRemove: () => ask(gifQuestion, forgetGif),
    };
  }, [latest, takePhoto, takeVideo, takeDocument, forgetGif]);
}
