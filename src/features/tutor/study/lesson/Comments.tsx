/*
 * Shows the comments on a lesson with their replies, and an editor for each place where one can
 * write. A sent text moves from the draft to a second store entry under the same place, and the
 * field is emptied at once. If the comment arrives, that entry is forgotten; if the request ends
 * and it is still there, its text returns to the field. Telling success from failure thus rests on
 * the entry, not on the request's result.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { asHtml } from '@/common/storedText';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { TutorCommentRecord } from '@/records/tutor';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { onArrival } from '@/store/sending/arrivals';
import { holdsSame } from '@/store/sending/matching';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Field } from '@/ui/inputs/Field';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';

import { tutorLessonCommentsPostRequest, tutorLessonCommentsRequest } from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import { Answers, Said } from '../../Said';
import { TabList } from '../../TabList';
import type { LessonTabProps } from './types';

/**
 * Shared by all editors on the page, which keep apart by their place. It outlives them, so a text
 * is still there when its editor is opened again.
 */
const useUnsentComment = createUnsent<{ text: string; isOnItsWay: boolean }>({
  name: 'lesson comments',
  isPersonal: true,
  // In the lasting copy nothing is on its way, because no request outlives the app. A sent text
  // kept there counts as a plain text again.
  lasting: ({ text }) => ({ text, isOnItsWay: false }),
});
// Registered once, when the module loads, so an arrival is noticed even if no editor is mounted. A
// draft with the same words stays, since it isn't on its way. The text is turned into HTML first,
// to be compared with what arrived.
onArrival(arrived =>
  useUnsentComment.forgetWhere(({ text, isOnItsWay }) => isOnItsWay && holdsSame(arrived, asHtml(text))),
);

/**
 * Skips empty texts, so a lone one gets no stray line break: "Hi" and "" give "Hi".
 */
const joined = (...texts: readonly (string | undefined)[]) => texts.filter(Boolean).join('\n');

/** Writes a comment or a reply. What hasn't arrived comes back, before what has been written since. */
function Editor({ lessonId, replyId }: { lessonId: Id; replyId?: Id }) {
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const { commentPostLoading: loading, commentPostError: error } = useAppSelector(
    state => getTutor(state).lessons,
  );
  // The editor above the list has no `replyId` and gets "12 undefined" for lesson 12; the one
  // under comment 34 gets "12 34".
  const place = `${lessonId} ${replyId}`;
  const unsent = useUnsentComment(place);
  // An entry of its own, so that what is typed during the request doesn't overwrite what was sent.
  const sent = useUnsentComment(`${place} sent`);
  const [text, setText] = useState(() => unsent.read()?.text ?? '');
  // Read once, at mounting: an entry found then belongs to a request that an earlier mounting of
  // this editor sent.
  const [wasSent] = useState(() => sent.read() !== undefined);
  const request = useOwnRequest({ loading, success: !error }, () => undefined, undefined, wasSent);
  useKeptOnLeaving(unsent, () => (text ? { text, isOnItsWay: false } : undefined));
  // With "Hi" sent and "More" typed since, the field becomes "Hi" and "More" on two lines. After
  // an arrival there is no entry, and the field stays as it is. The entry is forgotten before the
  // text returns, so it can't be added twice.
  const takeBack = useEffectEvent(() => {
    const left = sent.read()?.text;
    sent.forget();
    if (left) setText(joined(left, text));
  });
  // Runs at mounting as well, which brings back a text whose request ended while the editor was
  // away.
  useEffect(() => {
    if (!request.isSending) takeBack();
  }, [request.isSending]);
  const submit = () => {
    // `loading` belongs to all editors, so a second comment can't be sent from another one while
    // the first is under way.
    if (loading || text.trim() === '') return;
    request.begin();
    // Kept before the dispatch, so that the arrival finds an entry to forget.
    sent.keep({ text, isOnItsWay: true });
    dispatch(tutorLessonCommentsPostRequest(lessonId, text, replyId));
    setText('');
  };
  return (
    <AuthWrapper>
      <View style={styles.editor}>
        <Field
          multiline
          placeholder={t('lesson:write_comment')}
          value={text}
          onChangeText={setText}
          style={styles.input}
        />
        <AppButton
          global={global}
          label={t(replyId === undefined ? 'common:submit' : 'qna:reply')}
          loading={request.isSending}
          disabled={loading}
          onPress={submit}
        />
      </View>
    </AuthWrapper>
  );
}

const toSaid = ({ author, author_avatar: picture, date, content }: TutorCommentRecord) => ({
  name: author,
  picture,
  date,
  html: content.rendered,
});

function CommentItem({ comment, lessonId }: { comment: TutorCommentRecord; lessonId: Id }) {
  // Replies are one level deep: they get no editor of their own, and an answer to one goes to the
  // comment above it.
  const { replies = [] } = comment;
  return (
    <View style={styles.item}>
      <Said {...toSaid(comment)} />
      <Answers count={replies.length}>
        {() => (
          <>
            {replies.map(reply => (
              <Said key={reply.id} {...toSaid(reply)} isAnswer />
            ))}
            <Editor lessonId={lessonId} replyId={comment.id} />
          </>
        )}
      </Answers>
    </View>
  );
}

/** What members say of the lesson. */
export function Comments({ lesson, tabIndex }: LessonTabProps & TabPageProps) {
  const { global, colors, calcFontSize } = useTheme();
  const dispatch = useAppDispatch();
  // The id as text serves as the key in the store, for the requests and for the places of the
  // unsent texts.
  const lessonId = String(lesson.id);
  const { comments, errorMessage } = useAppSelector(state => getTutor(state).lessons);
  return (
    <TabList
      tabIndex={tabIndex}
      data={comments.byId.get(lessonId)}
      loading={comments.loading}
      errorMessage={errorMessage}
      request={() => void dispatch(tutorLessonCommentsRequest(lessonId))}
      emptyTitle="empty:lessonComments"
      emptyIcon="comment-slash"
      style={[styles.page, { backgroundColor: colors.bodyBg }]}
      ListHeaderComponent={
        <View style={styles.head}>
          <Text role="heading" style={[global.boldText, { fontSize: calcFontSize(22) }]}>
            {t('lesson:join_conversation')}
          </Text>
          <Editor lessonId={lessonId} />
        </View>
      }
      renderItem={({ item }) => <CommentItem comment={item} lessonId={lessonId} />}
    />
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, padding: GUTTER },
  head: { gap: GUTTER, marginBottom: GUTTER },
  editor: { gap: GUTTER },
  input: { minHeight: 100 },
  item: { marginBottom: GUTTER },
});
