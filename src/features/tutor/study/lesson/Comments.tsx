import { useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';

import type { TutorCommentRecord } from '@/api/records/tutor';
import { shadeColor } from '@/common/colors';
import { formatDate } from '@/common/dates';
import { getErrorMessage } from '@/common/errors';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { AppAlert } from '@/platform/dialogs';
import { Path, Svg } from '@/platform/svg';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AppImage } from '@/ui/images/AppImage';
import { AppList } from '@/ui/lists/AppList';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';
import { PageList } from '@/ui/tabs/PageList';

import { useTabRequest } from '../../course/tabs/useTabRequest';
import { tutorLessonCommentsPostRequest, tutorLessonCommentsRequest } from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import type { LessonTabProps } from './types';

/** Writes a comment or a reply. What couldn't be sent comes back. */
function Editor({ lessonId, replyId }: { lessonId: Id; replyId?: Id }) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const { commentPostLoading: loading, commentPostError: error } = useAppSelector(
    state => getTutor(state).lessons,
  );
  const [text, setText] = useState('');
  const [sent, setSent] = useState('');
  const request = useOwnRequest(
    { loading, success: !error },
    () => undefined,
    () => {
      setText(written => written || sent);
      AppAlert.alert(t('common:errorAlertTitle'), getErrorMessage(error, t));
    },
  );
  const submit = () => {
    if (loading || text.trim() === '') return;
    request.begin();
    setSent(text);
    dispatch(tutorLessonCommentsPostRequest(lessonId, text, replyId));
    setText('');
  };
  return (
    <AuthWrapper>
      <View style={styles.editor}>
        <TextInput
          multiline
          accessibilityLabel={t('lesson:write_comment')}
          placeholder={t('lesson:write_comment')}
          placeholderTextColor={colors.descLightTextColor}
          value={text}
          onChangeText={setText}
          style={[global.text, styles.input, { borderColor: colors.borderColor }]}
        />
        <AppButton
          global={global}
          label={t(replyId === undefined ? 'common:submit' : 'qna:reply')}
          loading={request.isSending}
          onPress={submit}
        />
      </View>
    </AuthWrapper>
  );
}

/** Joins a bubble to whoever says it. */
const TriangleWithRoundedTop = ({ fill }: { fill: string }) => (
  <Svg width={30} height={10} viewBox="0 0 30 10">
    <Path d="M0.5 10 L10 4 Q11.75 2.4 13.5 4 L23 10 Z" fill={fill} />
  </Svg>
);

type WriteDate = (date: string) => string;

interface SaidProps {
  said: TutorCommentRecord;
  isReply?: boolean;
  write: WriteDate;
}

function Said({ said, isReply = false, write }: SaidProps) {
  const { global, colors } = useTheme();
  const fill = isReply ? colors.bodyFrontBg : shadeColor(colors.primaryColor, 0.2);
  return (
    <View style={isReply && styles.reply}>
      <View style={[styles.person, isReply && styles.mirrored]}>
        <AppImage source={{ uri: said.author_avatar }} resizeMode="contain" style={styles.face} />
        <View style={isReply && styles.atEnd}>
          <Text style={global.boldText}>{said.author}</Text>
          <Text style={global.textMeta}>{write(said.date)}</Text>
        </View>
      </View>
      <View style={isReply ? styles.replyTip : styles.tip}>
        <TriangleWithRoundedTop fill={fill} />
      </View>
      <View style={[styles.bubble, { backgroundColor: fill }]}>
        <RichHtmlText
          richText={said.content.rendered}
          limitLines={false}
          style={[global.text, styles.words]}
          colors={colors}
        />
      </View>
    </View>
  );
}

interface ItemProps {
  comment: TutorCommentRecord;
  lessonId: Id;
  write: WriteDate;
}

function CommentItem({ comment, lessonId, write }: ItemProps) {
  const { global, colors } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const { replies = [] } = comment;
  return (
    <View style={styles.item}>
      <Said said={comment} write={write} />
      <AppTouchableOpacity aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={styles.toggle}>
        <Text style={[global.boldText, { color: colors.linkColor }]}>
          {t('qna:reply')} {replies.length > 0 ? `(${replies.length})` : ''}
        </Text>
      </AppTouchableOpacity>
      {isOpen ? (
        <>
          {replies.map(reply => (
            <Said key={reply.id} said={reply} isReply write={write} />
          ))}
          <Editor lessonId={lessonId} replyId={comment.id} />
        </>
      ) : null}
    </View>
  );
}

/** What members say of the lesson. */
export function Comments({ lesson, tabIndex }: LessonTabProps & TabPageProps) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const lessonId = String(lesson.id);
  const { comments, errorMessage } = useAppSelector(state => getTutor(state).lessons);
  const write = formatDate(useAppSelector(state => state.config.language));
  const request = () => void dispatch(tutorLessonCommentsRequest(lessonId));
  useTabRequest(tabIndex, request);
  return (
    <AppList
      ListComponent={PageList}
      global={global}
      style={[styles.page, { backgroundColor: colors.bodyBg }]}
      data={comments.byId.get(lessonId) ?? []}
      loading={comments.loading}
      loaded={comments.loaded.has(lessonId)}
      errorMessage={comments.loaded.has(lessonId) ? undefined : errorMessage}
      onRetry={request}
      emptyText={{ title: t('empty:lessonComments'), icon: { fontIconName: 'comment-slash', weight: 400 } }}
      ListHeaderComponent={
        <View style={styles.head}>
          <Text role="heading" style={[global.boldText, styles.title]}>
            {t('lesson:join_conversation')}
          </Text>
          <Editor lessonId={lessonId} />
        </View>
      }
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => <CommentItem comment={item} lessonId={lessonId} write={write} />}
    />
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, padding: GUTTER },
  head: { gap: GUTTER, marginBottom: GUTTER },
  title: { fontSize: 22 },
  editor: { gap: GUTTER },
  input: {
    height: 100,
    padding: GUTTER,
    textAlignVertical: 'top',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
  },
  item: { marginBottom: GUTTER },
  person: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  mirrored: { flexDirection: 'row-reverse' },
  atEnd: { alignItems: 'flex-end' },
  face: { width: 40, height: 40, borderRadius: 20 },
  tip: { marginStart: 10 },
  replyTip: { marginEnd: 6, alignSelf: 'flex-end' },
  bubble: { borderRadius: 10, padding: 10 },
  words: { fontSize: 17, lineHeight: 22 },
  toggle: { minHeight: 44, minWidth: 44, alignSelf: 'flex-end', justifyContent: 'center' },
  reply: { marginStart: GUTTER, marginBottom: GUTTER },
});
