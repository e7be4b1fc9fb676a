/*
 * Draws one question and, once opened, its answers with an editor for a reply. Opening requests
 * the answers again even if some are held, and those stay visible while the request runs. The
 * count from the question and the answers in the store together decide how many placeholders
 * appear. All questions read the same part of the store and pick out their own share by id.
 */
import { StyleSheet, View } from 'react-native';

import { parseIntSafe } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { Gradient } from '@/ui/loaders/ContentPlaceholder';
import { Placeholder, PlaceholderContainer } from '@/ui/loaders/Placeholder';

import { courseQnAAnswerPostRequest, courseQnAAnswersRequest } from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import {
  type AnswerViewModel,
  type QuestionViewModel,
  tutorCourseQnAAnswersToVM,
} from '../../model/studyViewModels';
import { Answers, Said } from '../../Said';
import { QuestionEditor } from './QuestionEditor';

/**
 * Stands in for one answer that is still loading. The reversed row puts the round picture on the
 * right, and the bars are pushed to that same side.
 */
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
  scrollToEnd(): void;
}

const scrollDelay = 500; // ms: the answers have opened by then

/**
 * Serves questions as well as answers: a question view model has these fields too, so the compiler
 * accepts it here.
 */
const toSaid = ({ user, date, content }: AnswerViewModel) => ({
  name: user.name,
  picture: user.avatar,
  date,
  html: content,
});

/** A question with its answers, which open at a press. */
export function Question({ question, courseId, isLast, scrollToEnd }: Props) {
  const dispatch = useAppDispatch();
  const { id } = question;
  const { answers, loadingAnswers, answersPosting, errorMessage } = useAppSelector(
    state => getTutor(state).qna,
  );
  // Map keys compare by type, so 7 and "7" are different keys. Both forms of the id are tried, and
  // held stays undefined if neither is there.
  const held = answers.get(id) ?? answers.get(String(id));
  const isLoading = loadingAnswers.has(id);
  // The stated count can lag behind the store, so the larger number wins. With "5" stated and 3
  // held, count is 5 and two placeholders show during loading; with "2" stated and 3 held, count
  // is 3 and there are none.
  const count = Math.max(parseIntSafe(question.answersCount), held?.length ?? 0);
  const missing = count - (held?.length ?? 0);
  const load = () => void dispatch(courseQnAAnswersRequest(courseId, id));
  const open = () => {
    load(); // others may have answered since the question came
    // Only the last question needs this, as its answers open at the end of the list, where they
    // may be out of view.
    if (isLast) setTimeout(scrollToEnd, scrollDelay);
  };
  // errorMessage may stem from another request in the same part of the store. The failure row
  // therefore also needs answers to be expected, none to be held and no loading under way for this
  // question.
  const hasFailed = !held && count > 0 && !isLoading && Boolean(errorMessage);
  return (
    <View style={styles.question}>
      <Said {...toSaid(question)} />
      <Answers count={count} onOpen={open}>
        {close => (
          <>
            {hasFailed ? <ListFailure isRow t={t} onRetry={load} /> : null}
            {held?.map(answer => (
              <Said key={answer.id} {...toSaid(tutorCourseQnAAnswersToVM(answer))} isAnswer />
            ))}
            {isLoading
              ? Array.from({ length: Math.max(0, missing) }, (_, at) => <AnswerLoader key={at} />)
              : null}
            <QuestionEditor
              isReply
              place={`question ${id}`}
              loading={answersPosting.has(id)}
              errorMessage={errorMessage}
              onCancelPress={close}
              postQuestion={html => void dispatch(courseQnAAnswerPostRequest(html, courseId, id))}
            />
          </>
        )}
      </Answers>
    </View>
  );
}

/**
 * The loader's picture and bars have fixed sizes, so its height is the same for every answer,
 * however long the real text turns out.
 */
const styles = StyleSheet.create({
  question: { marginBottom: GUTTER },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  mirrored: { flexDirection: 'row-reverse' },
  names: { flex: 1 },
  atEnd: { alignItems: 'flex-end' },
  loader: { gap: 8 },
  face: { width: 40, height: 40, borderRadius: 20 },
  longBar: { width: 200, height: 10, marginBottom: 6, borderRadius: 4 },
  shortBar: { width: 100, height: 10, borderRadius: 4 },
  block: { height: 100, borderRadius: 10 },
});
