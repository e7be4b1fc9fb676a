import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { formatDate } from '@/common/dates';
import { parseIntSafe } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Gradient } from '@/ui/loaders/ContentPlaceholder';
import { Placeholder, PlaceholderContainer } from '@/ui/loaders/Placeholder';

import { courseQnAAnswerPostRequest, courseQnAAnswersRequest } from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import {
  type AnswerViewModel,
  type QuestionViewModel,
  tutorCourseQnAAnswersToVM,
} from '../../model/studyViewModels';
import { QuestionEditor } from './QuestionEditor';

interface SaidProps {
  said: AnswerViewModel;
  isAnswer?: boolean; // stands at the other side
  onLinkPress(url: string): void;
}

/** Who has said something, and what, in a bubble. */
function Said({ said, isAnswer, onLinkPress }: SaidProps) {
  const { global, colors } = useTheme();
  const language = useAppSelector(state => state.config.language);
  const ground = isAnswer ? colors.bodyFrontBg : shadeColor(colors.primaryColor, 0.2);
  const { user, date, content } = said;
  return (
    <View>
      <View style={[styles.head, isAnswer && styles.mirrored]}>
        <AppAvatar size={40} source={{ uri: user.avatar ?? '' }} name={user.name} />
        <View style={[styles.names, isAnswer && styles.atEnd]}>
          <Text numberOfLines={1} style={global.textAltSemi}>
            {user.name}
          </Text>
          <Text style={global.textMeta}>{formatDate(language)(date)}</Text>
        </View>
      </View>
      <View
        style={[styles.tip, { borderBottomColor: ground }, isAnswer ? styles.tipAtEnd : styles.tipAtStart]}
      />
      <View style={[styles.bubble, { backgroundColor: ground }]}>
        <RichHtmlText
          richText={content}
          limitLines={false}
          style={[global.text, styles.text]}
          colors={colors}
          onLinkPress={onLinkPress}
        />
      </View>
    </View>
  );
}

function AnswerLoader() {
  const { global, colors } = useTheme();
  return (
    <PlaceholderContainer
      animatedComponent={<Gradient base={colors.headingsColor} />}
      duration={1000}
      delay={500}
      style={styles.loader}
    >
      <View style={[styles.head, styles.mirrored]}>
        <Placeholder style={[global.placeDarkTin, styles.face]} />
        <View style={[styles.names, styles.atEnd]}>
          <Placeholder style={[global.placeDarkTin, styles.longBar]} />
          <Placeholder style={[global.placeDarkTin, styles.shortBar]} />
        </View>
      </View>
      <Placeholder style={[global.placeDarkTin, styles.block]} />
    </PlaceholderContainer>
  );
}

interface Props {
  question: QuestionViewModel;
  courseId: string;
  isLast: boolean;
  onLinkPress(url: string): void;
  scrollToEnd(): void;
}

const scrollDelay = 500; // ms: the answers have opened by then
const noAnswers: readonly never[] = [];

/** A question with its answers, which open at a press. */
export function Question({ question, courseId, isLast, onLinkPress, scrollToEnd }: Props) {
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const [isOpen, setOpen] = useState(false);
  const { id, answersCount } = question;
  const { answers, loadingAnswers, answersPosting, errorMessage } = useAppSelector(
    state => getTutor(state).qna,
  );
  const held = answers.get(id) ?? answers.get(String(id)) ?? noAnswers;
  const count = parseIntSafe(answersCount);
  const toggle = () => {
    if (answersCount && count !== held.length) dispatch(courseQnAAnswersRequest(courseId, id));
    if (!isOpen && isLast) setTimeout(scrollToEnd, scrollDelay);
    setOpen(!isOpen);
  };
  return (
    <View style={styles.question}>
      <Said said={question} onLinkPress={onLinkPress} />
      <AppTouchableOpacity aria-expanded={isOpen} onPress={toggle} style={styles.toggle}>
        <Text style={global.link}>
          {t('qna:reply')} {count > 0 ? `(${count})` : ''}
        </Text>
      </AppTouchableOpacity>
      {loadingAnswers.has(id) ? Array.from({ length: count }, (_, at) => <AnswerLoader key={at} />) : null}
      {isOpen ? (
        <View style={styles.answers}>
          {held.map(answer => (
            <Said
              key={answer.id}
              said={tutorCourseQnAAnswersToVM(answer)}
              isAnswer
              onLinkPress={onLinkPress}
            />
          ))}
          <QuestionEditor
            isReply
            loading={answersPosting.has(id)}
            errorMessage={errorMessage}
            onCancelPress={() => setOpen(false)}
            postQuestion={html => void dispatch(courseQnAAnswerPostRequest(html, courseId, id))}
          />
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  question: { marginBottom: GUTTER },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  mirrored: { flexDirection: 'row-reverse' },
  names: { flex: 1 },
  atEnd: { alignItems: 'flex-end' },
  tip: {
    width: 0,
    height: 0,
    marginTop: 4,
    borderLeftWidth: 10,
    borderRightWidth: 10,
    borderBottomWidth: 10,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  tipAtStart: { marginStart: 10 },
  tipAtEnd: { alignSelf: 'flex-end', marginEnd: 10 },
  bubble: { padding: 12, borderRadius: 10 },
  text: { fontSize: 17, lineHeight: 22 },
  toggle: { alignSelf: 'flex-end', minHeight: 44, justifyContent: 'center' },
  answers: { gap: GUTTER },
  loader: { gap: 8, marginBottom: GUTTER },
  face: { width: 40, height: 40, borderRadius: 20 },
  longBar: { width: 200, height: 10, marginBottom: 6, borderRadius: 4 },
  shortBar: { width: 100, height: 10, borderRadius: 4 },
  block: { height: 100, borderRadius: 10 },
});
