import { useEffect, useRef, useState } from 'react';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { holdsText } from '@/kits/composer/editor/html';
import { useReadText, useRichText } from '@/kits/composer/editor/richText';
import { dialogs } from '@/platform/dialogs';
import type { FilePart } from '@/platform/http/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import {
  assignmentRequest,
  assignmentStartRequest,
  assignmentSubmitRequest,
  tutorDeleteAttachmentRequest,
} from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import { answerPlace, useUnsentText } from '../../useUnsentText';
import type { Assignment } from './assignmentFacts';

/** The answer that the member is at: its text, its files, and their way to the site. */
export function useSubmission(assignmentId: Id, assignment: Assignment) {
  const dispatch = useAppDispatch();
  const { loading, submitting, errorMessage } = useAppSelector(state => getTutor(state).assignment);
  const { text, setText } = useRichText();
  const [isEditing, setEditing] = useState(false);
  const [picked, setPicked] = useState<readonly FilePart[]>([]);
  const [sent, setSent] = useState<readonly FilePart[]>([]);
  const submittingId = assignment.submitInfo?.id ?? 0;

  // What the site has never replaces an answer that is being written.
  const comment = assignment.myAssignment?.comment ?? '';
  const [handedIn, setHandedIn] = useState('');
  const draft = useUnsentText(answerPlace(assignmentId), {
    isSending: submitting,
    isDone: () => text === comment || text === handedIn,
  });
  const before = draft ?? comment;
  const readText = useReadText();
  const isFirstAnswer = useRef(false);
  useEffect(() => {
    if (isEditing) return;
    const written = readText();
    // Handed in on another device while the first answer was being written here: handing in replaces it, so both stay.
    if (isFirstAnswer.current && holdsText(comment) && holdsText(written)) setText(`${comment}${written}`);
    else if (holdsText(before)) setText(before);
  }, [before, comment, isEditing, readText, setText]);
  useEffect(() => {
    isFirstAnswer.current = assignment.id !== undefined && !submittingId;
  }, [assignment.id, submittingId]);

  const state = { loading: submitting, success: !errorMessage };
  // Whoever wrote before starting goes on writing.
  const starting = useOwnRequest(state, () => setEditing(holdsText(text) || picked.length > 0));
  const submission = useOwnRequest(state, () => {
    setHandedIn(text);
    setPicked(files => files.filter(file => !sent.includes(file)));
  });

  // The answer may have been changed on another device since the page was opened.
  const opening = useOwnRequest({ loading, success: !errorMessage }, () => setEditing(true));
  const edit = () => {
    opening.begin();
    dispatch(assignmentRequest(assignmentId));
  };
  const start = () => {
    starting.begin();
    dispatch(assignmentStartRequest(assignmentId));
  };
  const submit = () => {
    if (!holdsText(text)) {
      dialogs.alert(t('common:errorAlertTitle'), t('assignment:answerRequired'));
      return;
    }
    submission.begin();
    setSent(picked);
    dispatch(assignmentSubmitRequest(assignmentId, submittingId, text, picked, false));
  };
  const pick = (files: readonly FilePart[]) => setPicked(before => [...before, ...files]);
  const removePicked = ({ uri }: { uri: string }) =>
    setPicked(files => files.filter(file => file.uri !== uri));
  const removeUploaded = ({ name, uri }: { name: string; uri: string }) =>
    dialogs.alert(t('assignment:deleteAttachment'), name, [
      { text: t('common:cancel'), style: 'cancel' },
      {
        text: t('common:confirm'),
        onPress: () => void dispatch(tutorDeleteAttachmentRequest(assignmentId, submittingId, name, uri)),
      },
    ]);
  return {
    draft,
    isEditing,
    edit,
    isOpening: opening.isSending,
    isBusy: submitting,
    picked,
    start,
    submit,
    pick,
    removePicked,
    removeUploaded,
  };
}
