import { useCallback, useEffect, useRef } from 'react';

import { getApi } from '@/api/getApi';
import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import type { QuizUploadRecord } from '@/records/learndash';
import { useAppStore } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { PickedFile, QuestionState, QuestionViewModel } from '../types';
import { untouched } from './answerStates';

const uploaded = (file: PickedFile, result: QuizUploadRecord): QuestionState => ({
  apiAnswer: [result.filelink],
  questionCompleted: true,
  questionInternalState: { uploadResult: result, selectedDocument: file },
});

/**
 * Sends files of essays to the site; the link that a file gets there is the answer. Uploads go on while the member looks
 * at other questions, and end with the component that calls this.
 */
export function useEssayUploads(writeState: (index: number, state: QuestionState) => void) {
  const store = useAppStore();
  const write = useLatest(writeState);
  const cancels = useRef(new Map<number, () => void>()); // by the question's index
  useEffect(() => {
    const running = cancels.current;
    return () => running.forEach(cancel => cancel());
  }, []);
  return useCallback(
    ({ quizId, id, index }: QuestionViewModel, file: PickedFile) => {
      cancels.current.get(index)?.();
      const unsent = { uploadResult: null, selectedDocument: file };
      write.current(index, untouched({ ...unsent, isUploading: true }));
      const request = getApi(store.getState().config).uploadQuestionFile(file, quizId, id);
      let isCurrent = true;
      cancels.current.set(index, () => {
        isCurrent = false;
        request.cancel();
      });
      request.then(
        ({ data }) => isCurrent && write.current(index, uploaded(file, data)),
        (error: unknown) =>
          isCurrent && write.current(index, untouched({ ...unsent, uploadError: messageToShow(error, t) })),
      );
    },
    [store, write],
  );
}
