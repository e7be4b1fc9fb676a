import { CommonActions } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { getErrorMessage } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { documentCreateExit, newDocumentRequest, type NewDocumentParams } from '../data/documentActions';
import type { DocumentKind } from '../data/records';

/** Sends what a form holds, once at a time. The form closes when the site has it, and stays after a refusal. */
export function useCreation(navigation: ScreenNavigation, afterSuccess?: () => void) {
  const dispatch = useAppDispatch();
  const state = useAppSelector(({ documents }) => documents.createPost);
  const isBusy = useAppSelector(({ documents }) => documents.changingList) || state.loading;
  const isAsked = useRef(false); // what an earlier form has left in the store means nothing to this one
  useEffect(() => {
    if (!isAsked.current || state.loading) return;
    isAsked.current = false;
    if (state.success) {
      navigation.dispatch(CommonActions.goBack());
      afterSuccess?.();
    } else dialogs.alert(t('common:errorAlertTitle'), getErrorMessage(state.error, t));
  }, [state, navigation, afterSuccess]);
  useEffect(
    () => () => {
      dispatch(documentCreateExit());
    },
    [dispatch],
  );
  const create = (kind: DocumentKind, params: NewDocumentParams) => {
    if (isBusy || isAsked.current) return;
    isAsked.current = true;
    dispatch(newDocumentRequest(kind, params));
  };
  return { isBusy, create };
}

export const tellOfEmptyForm = () =>
  dialogs.alert(t('activities:emptyPostTitle'), t('activities:emptyPostMessage'));
