/*
 * Carries an answer from the editor to the site, and keeps it when the page is left on the way.
 * Editing first loads the assignment again and compares it with what was begun on; handing in
 * looks at the site once more before it sends. Each request has its own callbacks, which move the
 * files between those on their way and those still picked. The kept answer is written from the
 * same state, so text, files and `begunOn` have to stay in step.
 */
import { useEffect, useRef, useState } from 'react';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { holdsText } from '@/kits/composer/editor/html';
import { useReadText, useRichText } from '@/kits/composer/editor/richText';
import { requestOf } from '@/kits/courses/outcomes';
import { useBegunOn } from '@/kits/courses/useBegunOn';
import { useStillThere } from '@/kits/courses/useStillThere';
import { dialogs } from '@/platform/dialogs';
import type { FilePart } from '@/platform/http/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { answerOnSite } from '../../data/answerOnSite';
import {
  assignmentRequest,
  assignmentStartRequest,
  assignmentSubmitRequest,
  tutorDeleteAttachmentRequest,
} from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import { answerPlace, useKeptAnswer, useLeftAnswer } from '../../useUnsentText';
import type { Assignment } from './assignmentFacts';

/** The answer that the member is at: its text, its files, and their way to the site. */
export function useSubmission(assignmentId: Id, assignment: Assignment) {
  const dispatch = useAppDispatch();
  const { loading, steps, errorMessage } = useAppSelector(state => getTutor(state).assignment);
  const step = requestOf(steps.get(String(assignmentId)));
  const { loading: submitting } = step;
  const { text, setText } = useRichText();
  const [isEditing, setEditing] = useState(false);
  const [sent, setSent] = useState({ answer: '', files: [] as readonly FilePart[] });
  const submittingId = assignment.submitInfo?.id ?? 0;

  const comment = assignment.myAssignment?.comment ?? '';
  // True while the site holds neither text nor files of this answer; the submit request is told
  // so.
  const isNew = !holdsText(comment) && !assignment.myAssignment?.attached_files?.length;
  // The text that the site last accepted. It keeps an answer just handed in from counting as
  // unsent while `comment` still holds the older one.
  const [handedIn, setHandedIn] = useState('');
  const left = useLeftAnswer(answerPlace(assignmentId));
  // Those that are still on their way would be handed in twice. They are back when the site refuses them.
  const [onTheirWay, setOnTheirWay] = useState(() => (submitting ? (left?.files ?? []) : []));
  // The files left behind go into one of the two lists, not both: to those on their way if a
  // request is running, or else here.
  const [picked, setPicked] = useState<readonly FilePart[]>(() => (submitting ? [] : (left?.files ?? [])));
  const chosen = [...onTheirWay, ...picked];
  useStillThere(picked, gone => setPicked(files => files.filter(file => !gone.includes(file))));
  const { begunOn, setBegunOn, isLooking, editorKey, compare, handIn } = useBegunOn(left?.begunOn);
  const isBusy = submitting || isLooking;
  // Files on their way are kept too, since they may be refused. Without files, an empty text, the
  // site's own or the one just handed in needs no keeping.
  useKeptAnswer(
    answerPlace(assignmentId),
    { wasOnItsWay: isBusy, begunOn, files: chosen.length > 0 ? chosen : undefined },
    () => chosen.length === 0 && (!holdsText(text) || text === comment || text === handedIn),
  );

  // What the site has never replaces an answer that is being written.
  const draft = left?.text || undefined; // files may have been left alone
  const before = draft ?? comment;
  const readText = useReadText();
  // What the effect below last put into the editor. If it put in "A" and the editor still reads
  // "A", a newer comment "B" may replace it; if the member has made it "A!", it stays.
  const filledIn = useRef('');
  useEffect(() => {
    const written = readText();
    const isOwn = holdsText(written) && written !== filledIn.current;
    if (isEditing || isOwn || !holdsText(before)) return;
    filledIn.current = before;
    setText(before);
  }, [before, isEditing, readText, setText]);

  // Whoever wrote before starting goes on writing.
  const open = () => compare({ theirs: comment, isOpening: true, go: () => setEditing(true) });
  const starting = useOwnRequest(step, () => {
    if (holdsText(text) || picked.length > 0) open();
  });
  // It may have been handed in before the page was left and opened again.
  const submission = useOwnRequest(
    step,
    () => {
      setHandedIn(sent.answer);
      setBegunOn(comment);
      // Compared by object, so files picked while the request was running stay for the next one.
      setPicked(files => files.filter(file => !sent.files.includes(file)));
      setOnTheirWay([]);
    },
    () => {
      // Refused files come back in front of those picked since, the order in which they were
      // chosen.
      setPicked(chosen);
      setOnTheirWay([]);
    },
    submitting,
  );

  // The answer may have been changed on another device since the page was opened.
  const opening = useOwnRequest({ loading, success: !errorMessage }, open);
  const edit = () => {
    // Editing begins in the callback of this request, once the fresh comment has been compared,
    // and not at the press itself.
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
    void handIn(dispatch(answerOnSite(assignmentId)), () => {
      // Read here and not before the look at the site, so that what was typed in the meantime goes
      // along.
      const answer = readText();
      submission.begin();
      // The success callback needs exactly what went out, as text and files can change before the
      // reply.
      setSent({ answer, files: picked });
      dispatch(assignmentSubmitRequest(assignmentId, submittingId, answer, picked, isNew));
    });
  };
  const pick = (files: readonly FilePart[]) => setPicked(before => [...before, ...files]);
  // The `uri` tells the files apart, so a file that was picked twice goes with one press.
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
    isBusy,
    editorKey,
    picked,
    start,
    submit,
    pick,
    removePicked,
    removeUploaded,
  };
}
