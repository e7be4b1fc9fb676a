import { useEffect } from 'react';

import { useSent } from '@/kits/composer/frame/useSent';
import type { DocumentKind } from '@/kits/files/documentRecords';
import { useLeaveScreen } from '@/navigation/leaveScreen';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { documentCreateExit, newDocumentRequest, type NewDocumentParams } from '../data/documentActions';

/** Sends what a form holds, once at a time. The form closes when the site has it, and stays after a refusal, which a toast tells. */
export function useCreation(navigation: ScreenNavigation, afterSuccess?: () => void) {
  const dispatch = useAppDispatch();
  const state = useAppSelector(({ documents }) => documents.createPost);
  const isChanging = useAppSelector(({ documents }) => documents.changingList);
  const leave = useLeaveScreen(navigation);
  const { isSending, isDone, begin } = useSent(state, () => {
    leave();
    afterSuccess?.();
  });
  const isBusy = isChanging || state.loading || isSending || isDone; // what has arrived stands there until the form closes
  useEffect(
    () => () => {
      dispatch(documentCreateExit());
    },
    [dispatch],
  );
  const create = (kind: DocumentKind, params: NewDocumentParams) => {
    if (isBusy) return;
    begin();
    dispatch(newDocumentRequest(kind, params));
  };
  return { isBusy, isSending, isDone, create };
}
