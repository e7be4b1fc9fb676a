import { useEffect, useRef, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';

import type { QuestionStates } from '../savedAnswers';
import type { PickedFile } from '../types';

interface Attempt {
  states: QuestionStates | undefined;
  isUploading: boolean;
  show(card: number): void;
  submit(isTimeOver: boolean): void;
}

/**
 * An attempt is handed in when its essays' files have arrived. The member hears of one that didn't get through, and may
 * then hand in without it. When the time is over nothing holds the attempt back.
 */
export function useFilesFirst({ states, isUploading, show, submit }: Attempt) {
  const [waiting, setWaiting] = useState<{ isTimeOver: boolean } | null>(null);
  const told = useRef(new Set<PickedFile>());

  const handIn = (isTimeOver = false) => {
    if (isUploading) {
      setWaiting({ isTimeOver });
      return;
    }
    setWaiting(null);
    const isNews = (file: PickedFile) => waiting !== null || !told.current.has(file);
    for (const [index, { questionInternalState }] of isTimeOver ? [] : (states ?? [])) {
      const { uploadError, selectedDocument: file } = questionInternalState;
      if (uploadError === undefined || !file || !isNews(file)) continue;
      told.current.add(file);
      show(index);
      dialogs.alert(t('newReply:fxMediaErrorTitle'), uploadError);
      return;
    }
    submit(isTimeOver);
  };
  const goOn = useEffectEvent(() => waiting && handIn(waiting.isTimeOver));
  useEffect(() => {
    if (!isUploading) goOn();
  }, [isUploading]);
  return { isWaiting: waiting !== null, handIn };
}
