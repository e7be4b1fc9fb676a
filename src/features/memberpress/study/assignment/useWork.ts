import { useEffect, useState } from 'react';

import { getErrorMessage } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { useRichText } from '@/kits/composer/editor/richText';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { keptWork } from '../../data/keptWork';
import { getSingleAssignmentState } from '../../data/selectors';
import {
  fetchSingleAssignment,
  singleAssignmentCompleteRequest,
  singleAssignmentDeleteRequest,
  singleAssignmentStartRequest,
} from '../../data/studyActions';
import type { MpAssignmentViewModel } from '../../data/viewModels';

/** An essay, or a file or a link in its place. It begins with what was left here, else with the earlier essay. */
function useDraft(assignmentId: string, { submission }: MpAssignmentViewModel, isSending: boolean) {
  const { text, setText } = useRichText();
  const left = keptWork.useLeftText(assignmentId);
  const [isReading, setReading] = useState(true);
  const [file, setFile] = useState(left?.file);
  const [link, setLink] = useState(left?.link ?? '');
  const earlier = submission?.assignment_content;
  const [arrived, setArrived] = useState({ text: earlier, link: '', file: undefined as typeof file });

  const before = left?.text || earlier;
  useEffect(() => {
    if (isReading && before) setText(before);
  }, [isReading, before, setText]);
  const isText = text === arrived.text || text === earlier;
  keptWork.useKeptText(
    assignmentId,
    { link, file, wasOnItsWay: isSending },
    () => isText && link === arrived.link && file === arrived.file,
  );
  return {
    text,
    link,
    file,
    setLink,
    setFile,
    isReading,
    open: () => setReading(false),
    hasArrived: () => setArrived({ text, link, file }),
  };
}

/** What the member is about to hand in, and its way to the site. */
export function useWork(assignmentId: string, courseId: string, assignment: MpAssignmentViewModel) {
  const dispatch = useAppDispatch();
  const state = useAppSelector(getSingleAssignmentState);
  const { errorMessage, isRefused } = state;
  const isOpening = String(state.starting) === assignmentId;
  const isSending = String(state.completing) === assignmentId;
  const { text, link, file, setLink, setFile, isReading, open, hasArrived } = useDraft(
    assignmentId,
    assignment,
    isSending,
  );
  const [isMissing, setMissing] = useState(false); // neither file nor link
  const { type, submisstionId } = assignment;

  const opening = useOwnRequest({ loading: isOpening, success: !errorMessage }, open);
  const begin = () => {
    if (!submisstionId) {
      opening.begin();
      dispatch(singleAssignmentStartRequest(assignmentId));
      return;
    }
    dialogs.alert(t('assignment:deleteTitle'), t('assignment:deleteMessage'), [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('common:yes'), onPress: open },
    ]);
  };
  // Another device may have handed in something since the page was opened: work begins with that.
  const asking = useOwnRequest({ loading: state.loading.has(assignmentId), success: !errorMessage }, begin);
  const start = () => {
    asking.begin();
    dispatch(fetchSingleAssignment(assignmentId));
  };

  const removing = useOwnRequest(
    { loading: state.submissionDeleting !== undefined, success: !errorMessage },
    () => send(),
  );
  const removeEarlier = () => {
    removing.begin();
    dispatch(singleAssignmentDeleteRequest(assignmentId, submisstionId));
  };
  const sending = useOwnRequest({ loading: isSending, success: !errorMessage }, hasArrived, () => {
    // Some sites take new work only when the earlier one is gone. Its grade goes with it: the member decides.
    if (!isRefused || !submisstionId) return;
    const reason = getErrorMessage(errorMessage, t);
    dialogs.alert(t('assignment:refusedTitle'), t('assignment:refusedMessage', { reason }), [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('common:delete'), style: 'destructive', onPress: removeEarlier },
    ]);
  });
  function send() {
    const work = { file, upload_url: link, essayContent: text };
    sending.begin();
    dispatch(singleAssignmentCompleteRequest(assignmentId, courseId, work, submisstionId));
  }
  const handleCompleteAssigmnet = () => {
    if (type === 'upload' && !file && !link) setMissing(true);
    else send();
  };

  const given =
    <T>(set: (value: T) => void) =>
    (value: T) => {
      set(value);
      if (value) setMissing(false);
    };
  const missing = isMissing ? t('common:fieldRequired') : '';
  return {
    isReading,
    isOpening: isOpening || asking.isSending,
    isSending: isSending || removing.isSending,
    warning: errorMessage ? getErrorMessage(errorMessage, t) : missing,
    start,
    handleCompleteAssigmnet,
    form: { file, link, setFile: given(setFile), setLink: given(setLink) },
  };
}
