import { useMemo } from 'react';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { DocumentUpload, PickedDocument } from '../types';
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
