/*
 * Takes an assignment from its instructions to the site's answer. useDraft holds text, file and
 * link, restores what was left behind and has it kept while it differs from what arrived. useWork
 * adds the requests around it: a fresh fetch, the start, the sending and, after a refusal, the
 * deletion of the earlier submission. Each useOwnRequest links a request's outcome to the
 * following step, so the chain runs through callbacks and not through one long function.
 */
import { useEffect, useState } from 'react';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { holdsText } from '@/kits/composer/editor/html';
import { useRichText } from '@/kits/composer/editor/richText';
import { requestOf } from '@/kits/courses/outcomes';
import { useBegunOn } from '@/kits/courses/useBegunOn';
import { useStillThere } from '@/kits/courses/useStillThere';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';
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
import { workOnSite } from '../../data/workOnSite';

/** An essay, or a file or a link in its place. It begins with what was left here, else with the earlier essay. */
function useDraft(assignmentId: string, assignment: MpAssignmentViewModel, isSending: boolean) {
  const { submission, type, work } = assignment;
  const { text, setText } = useRichText();
  const left = keptWork.useLeftText(assignmentId);
  const [isReading, setReading] = useState(true);
  const [file, setFile] = useState(left?.file);
  // The comparison with the current file matters: if the member has chosen another one in the
  // meantime, the missing old file doesn't clear it.
  useStillThere(left?.file ? [left.file] : [], ([gone]) => setFile(now => (now === gone ? undefined : now)));
  const [link, setLink] = useState(left?.link ?? '');
  const earlier = submission?.assignment_content;
  // The baseline for telling unsent work from handed-in work. It starts with the site's essay and
  // neither link nor file.
  const [arrived, setArrived] = useState({ text: earlier, link: '', file: undefined as typeof file });

  const { begunOn, setBegunOn, isLooking, editorKey, compare, handIn } = useBegunOn(
    left?.begunOn,
    type === 'upload' ? (file?.name ?? link) : undefined,
  );

  const before = left?.text || earlier;
  // Fills the text while the instructions are shown and stops once the form is open; otherwise a
  // submission that is fetched later would overwrite what is being typed.
  useEffect(() => {
    if (isReading && before) setText(before);
  }, [isReading, before, setText]);
  const isText = text === arrived.text || text === earlier;
  // The last function is true when there is nothing worth keeping: everything equals the baseline,
  // or nothing has been entered. An unchanged essay with a newly chosen file gives false, since
  // the file differs.
  keptWork.useKeptText(
    assignmentId,
    { link, file, begunOn, wasOnItsWay: isSending || isLooking },
    () => (isText && link === arrived.link && file === arrived.file) || (!holdsText(text) && !link && !file),
  );
  return {
    text,
    link,
    file,
    setLink,
    setFile,
    isReading,
    // The form doesn't open here directly; compare gets the switch as its go callback, along with
    // the work on the site.
    open: () => compare({ theirs: work, isOpening: true, go: () => setReading(false) }),
    // Makes the sent content the new baseline, so the same text, link and file no longer count as
    // unsent.
    hasArrived() {
      setArrived({ text, link, file });
      setBegunOn(text || work);
    },
    isLooking,
    editorKey,
    handIn,
  };
}

/** What the member is about to hand in, and its way to the site. */
export function useWork(assignmentId: string, courseId: string, assignment: MpAssignmentViewModel) {
  const dispatch = useAppDispatch();
  const state = useAppSelector(getSingleAssignmentState);
  const { errorMessage } = state;
  const sent = state.handIns.get(assignmentId);
  const isOpening = String(state.starting) === assignmentId;
  const { loading: isSending } = requestOf(sent);
  const draft = useDraft(assignmentId, assignment, isSending);
  const { text, link, file, setLink, setFile, isReading, open, hasArrived } = draft;
  const [isMissing, setMissing] = useState(false); // neither file nor link
  const { type, submisstionId } = assignment;

  const opening = useOwnRequest({ loading: isOpening, success: !errorMessage }, open);
  // Without a submission the start request comes first, and opening calls open when it succeeds.
  // With one, no start is sent: the member is warned, and agreeing opens the form.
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
    // begin comes before the dispatch here and in the other request pairs; keep that order, so
    // that the request is marked as this hook's own before the store reports on it.
    asking.begin();
    dispatch(fetchSingleAssignment(assignmentId));
  };

  // Deleting is half of a resubmission: once it succeeds, the same work is sent without another
  // press.
  const removing = useOwnRequest(
    { loading: state.submissionDeleting !== undefined, success: !errorMessage },
    () => send(),
  );
  const removeEarlier = () => {
    removing.begin();
    dispatch(singleAssignmentDeleteRequest(assignmentId, submisstionId));
  };
  const sending = useOwnRequest(requestOf(sent), hasArrived, () => {
    // Some sites take new work only when the earlier one is gone. Its grade goes with it: the member decides.
    if (!sent?.isRefused || !submisstionId) return;
    const reason = messageToShow(sent.errorMessage, t);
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
  // send closes over the values of one render. handIn receives it as a callback, so the ref makes
  // sure that the newest text, file and link go out when it is called.
  const latest = useLatest(send);
  const handleCompleteAssigmnet = () => {
    // The order counts: an upload with neither file nor link stops here before any request. A link
    // alone is enough, and essays skip this test.
    if (type === 'upload' && !file && !link) setMissing(true);
    // What the site has may be this very file, when only its answer got lost.
    else if (type === 'upload' && errorMessage && !sent?.isRefused) send();
    else void draft.handIn(dispatch(workOnSite(assignmentId)), () => latest.current());
  };

  // Wraps a setter so that a real value also clears the missing mark. Removing a file passes
  // undefined and leaves the mark as it is.
  const given =
    <T>(set: (value: T) => void) =>
    (value: T) => {
      set(value);
      if (value) setMissing(false);
    };
  const missing = isMissing ? t('common:fieldRequired') : '';
  // isSending stays true across looking, deleting and sending, so the button and the editor remain
  // locked through the whole chain. A request's error takes precedence over the "required"
  // message.
  return {
    isReading,
    isOpening: isOpening || asking.isSending,
    isSending: isSending || removing.isSending || draft.isLooking,
    editorKey: draft.editorKey,
    warning: errorMessage ? messageToShow(errorMessage, t) : missing,
    start,
    handleCompleteAssigmnet,
    form: { file, link, setFile: given(setFile), setLink: given(setLink) },
  };
}
