/*
 * Uploads an essay file and keeps two records of it: local state for the display and the question
 * state for the answer. A picked file goes through send, which shows it as running and calls
 * transfer; the outcome then updates both records. The cancel ref holds the way to stop the latest
 * transfer, used before the next one and on unmount.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { getApi } from '@/api/getApi';
import type { QuizUploadRecord } from '@/api/records/learndash';
import { getErrorMessage } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { useAppStore } from '@/store/hooks';

import type { AnswerInputProps, PickedFile, QuestionState } from '../types';
import { untouched } from './answerStates';
import { useFirstAnswer } from './useFirstAnswer';

interface Upload {
  file: PickedFile | null;
  isRunning: boolean;
  isDone: boolean;
  error: string | null;
}

const noCancel = () => undefined;

const uploaded = (file: PickedFile, result: QuizUploadRecord): QuestionState => ({
  apiAnswer: [result.filelink],
  questionCompleted: true,
  questionInternalState: { uploadResult: result, selectedDocument: file },
});

/** Sends each picked file at once; the link that the site gives it is the answer. */
export function useEssayUpload(props: AnswerInputProps) {
  const { object, questionState, updateQuestionState } = props;
  const store = useAppStore();
  const none = { uploadResult: null, selectedDocument: null };
  useFirstAnswer(props, untouched(none));
  const [upload, setUpload] = useState<Upload>(() => {
    // A stored file without a result starts out as running, which is what makes resume send it
    // again after mounting.
    const { selectedDocument: file = null, uploadResult } = questionState?.questionInternalState ?? none;
    const isDone = Boolean(uploadResult);
    return { file, isRunning: Boolean(file) && !isDone, isDone, error: null };
  });
  const cancel = useRef<() => void>(noCancel);

  const transfer = (file: PickedFile) => {
    // The older transfer has to stop first, or its late result could replace that of the new file.
    cancel.current();
    const unsent = { uploadResult: null, selectedDocument: file };
    updateQuestionState(untouched({ ...unsent, isUploading: true }));
    const request = getApi(store.getState().config).uploadQuestionFile(file, object.quizId, object.id);
    // Cancelling may still settle the request, so this flag keeps both callbacks from touching the
    // state afterwards.
    let isCurrent = true;
    cancel.current = () => {
      isCurrent = false;
      request.cancel();
    };
    request.then(
      ({ data }) => {
        if (!isCurrent) return;
        setUpload({ file, isRunning: false, isDone: true, error: null });
        updateQuestionState(uploaded(file, data));
      },
      (error: unknown) => {
        if (!isCurrent) return;
        setUpload({ file, isRunning: false, isDone: false, error: getErrorMessage(error, t) });
        // The file stays in the question state without a result, so the question counts as
        // unanswered.
        updateQuestionState(untouched(unsent));
      },
    );
  };
  const send = (file: PickedFile) => {
    setUpload({ file, isRunning: true, isDone: false, error: null });
    transfer(file);
  };

  // An upload that failed, or was cut short when the card went away, begins anew.
  const resume = useEffectEvent(() => {
    if (upload.file && upload.isRunning) transfer(upload.file);
  });
  useEffect(() => {
    resume();
    // Reads the ref at unmount, so it stops whichever transfer is latest by then.
    return () => cancel.current();
  }, []);
  return { ...upload, send };
}
