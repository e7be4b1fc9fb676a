/*
 * Shows one quiz attempt as a list: the quiz's title and summaries on top, then a card for each
 * question with the given answer, the correct one, the verdict and any explanation. The screen
 * reads the quiz and the attempts' records through useQuiz, and a frame after mounting it
 * dispatches the two requests that fill them. The rows are looked up by the attempt id from the
 * route, while the header gets nothing but the quiz, so header and rows can speak of different
 * attempts.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { decodeHtmlEntities, type TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { CustomHTML } from '@/content/html/CustomHTML';
import type { ParamsIn } from '@/navigation/routes';
import type { TutorAttemptResultRecord } from '@/records/tutor';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';
import { AutoSizeImage } from '@/ui/images/AutoSizeImage';
import { AppList } from '@/ui/lists/AppList';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { quizDetailRequest, tutorAttemptDetailsRequest } from '../../data/studyActions';
import { SiteText } from '../../SiteText';
import { StatusPill } from '../StatusPill';
import type { StudyNavigation } from '../useCourseItem';
import { Facts } from './Facts';
import { FoldingRow } from './FoldingRow';
import { exactMarks, getStatus, hasExplanation, type Quiz } from './marks';
import { QuizTitle } from './QuizTitle';
import { QuizAttemptSummary, writeLongDate } from './Results';
import { useQuiz } from './useQuiz';

interface Props {
  navigation: StudyNavigation;
  /**
   * The id names the attempt and quizId the quiz it belongs to. Both are strings that go to
   * different requests, so the compiler would not notice a swap.
   */
  route: { params: { id: string; quizId: string } };
}

/**
 * Merging into the shared RouteParams lets a navigation to this screen be type checked against the
 * params declared above.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    TutorQuizAttemptScreen: ParamsIn<Props>;
  }
}

/**
 * QuestionIcon unpacks this by position. Size and weight are both numbers, so exchanging them
 * would still compile.
 */
type Look = readonly [glyph: GlyphName, size: number, weight: number, color: string];

/* oxlint-disable app/no-raw-colors -- each tile has its white glyph with it */
const typeLooks: Readonly<Record<string, Look | undefined>> = {
  'True/False': ['arrows-h', 20, 400, '#385dff'],
  'Single Choice': ['circle', 16, 300, '#00b890'],
  'Multiple Choice': ['check', 20, 400, '#9134A9'],
  'Open Ended': ['align-left', 20, 400, '#fe3129'],
  'Fill In The Blanks': ['minus', 20, 400, '#ffbf00'],
  'Short Answer': ['merge', 20, 400, '#f37512'],
  'Image Matching': ['images', 20, 400, '#F37516'],
  'Image Answering': ['camera', 20, 400, '#a322f9'],
  Matching: ['exchange', 20, 400, '#8a4a1b'],
  Ordering: ['list-number', 20, 400, '#1b52d8'],
};
/* oxlint-enable app/no-raw-colors */

function QuestionIcon({ questionType }: { questionType: string }) {
  // The lookup needs the exact name, capitals and spaces included. A type that the table lacks
  // falls back to the empty array, which leaves all four values undefined: the tile then has
  // neither glyph nor background, but keeps its size and its accessibility label.
  const [glyph, size, weight, backgroundColor] = typeLooks[questionType] ?? [];
  return (
    <View accessible accessibilityLabel={questionType} style={[styles.icon, { backgroundColor }]}>
      {glyph ? <Icon fontIconName={glyph} weight={weight} size={size} tintColor="white" /> : null}
    </View>
  );
}

/**
 * Defined outside the component, so every render hands CustomHTML the same objects.
 */
const apart = { marginBottom: GUTTER };
const answerClasses = { 'correct-answer-wrap': apart, 'matching-type': apart };

function AnswerHtml({ label, html }: { label: TextKey; html: string }) {
  const { global } = useTheme();
  // A column is really (window - 4 GUTTER - 10) / 2 wide, after the card's margins, the row's
  // padding and the gap. This estimate stays just below that: were GUTTER 16, a window of 400
  // would give 160 here for a column of 163, so content sized to it does not spill over.
  const answerWidth = useWindowWidth() / 2 - 2.5 * GUTTER;
  return (
    <View style={styles.half}>
      <Text style={global.textAlt}>{t(label)}</Text>
      <CustomHTML
        source={{ html }}
        allowedAllTags
        baseStyle={global.textHtml}
        classesStyles={answerClasses}
        contentWidth={answerWidth}
        renderers={{
          // Pictures inside an answer are drawn at a fixed 50 by 50, whatever size the markup asks
          // for, and an img without a src is left out.
          img: ({ element }) =>
            element.attribs.src ? <AutoSizeImage url={element.attribs.src} style={styles.picture} /> : null,
        }}
      />
    </View>
  );
}

/**
 * The index counts from one: it is printed in the corner as the question's number, and index > 1
 * gives a top margin to every card but the first. The two answers are rendered as HTML, whereas
 * the title is only decoded to plain text, so tags in it would show as they are.
 */
function QuestionAttemptItem({ attempt, index }: { attempt: TutorAttemptResultRecord; index: number }) {
  const { global, colors } = useTheme();
  const { highlightColor, successColor, warningColor, borderColor } = colors;
  // Keyed by the result exactly as the record spells it, which is also the text on the pill. Any
  // other result finds no colour here and takes highlightColor instead.
  const verdicts: Readonly<Record<string, string | undefined>> = {
    Correct: successColor,
    Incorrect: warningColor,
  };
  const line = { borderColor };
  const shade = { backgroundColor: shadeColor(colors.bodyFrontBg, 0.5) };
  return (
    <View style={[styles.card, line, { backgroundColor: colors.bodyBg }, index > 1 && { marginTop: GUTTER }]}>
      <View style={[styles.row, line]}>
        <Text style={[global.textAlt, styles.half]}>{t('quiz:type')}</Text>
        <View style={styles.half}>
          <QuestionIcon questionType={attempt.type.name} />
        </View>
        <View style={[styles.number, { backgroundColor: highlightColor }]}>
          <Text style={[global.label, { color: colors.bodyFrontBg }]}>{index}</Text>
        </View>
      </View>
      <View style={[styles.row, line, shade]}>
        <Text style={[global.textAlt, styles.half]}>{t('quiz:oneQuestion')}</Text>
        <Text style={[global.textAltSemi, styles.half]}>{decodeHtmlEntities(attempt.title)}</Text>
      </View>
      <View style={[styles.row, line, styles.columns]}>
        <AnswerHtml label="quiz:given_answer" html={attempt.given_answer} />
        <AnswerHtml label="quiz:correctAnswerLabel" html={attempt.correct_answer} />
      </View>
      <View style={[styles.row, line, shade]}>
        <Text style={[global.textAlt, styles.half]}>{t('quiz:result')}</Text>
        <View style={styles.half}>
          <StatusPill
            label={attempt.result}
            color={verdicts[attempt.result] ?? highlightColor}
            fontSize={14}
          />
        </View>
      </View>
      {hasExplanation(attempt.explanation) ? (
        <FoldingRow label={t('quiz:explanation')}>
          <View style={[styles.explanation, { backgroundColor: shadeColor(successColor, 0.1) }]}>
            <SiteText html={attempt.explanation} style={global.desc} />
          </View>
        </FoldingRow>
      ) : null}
    </View>
  );
}

/** More of the latest attempt, whichever the screen was opened for. */
function AttemptSummary({ quiz }: { quiz: Quiz }) {
  // The first entry is taken without looking at the route's id. With no attempts yet, or before
  // the quiz has come, nothing is drawn.
  const attempt = quiz.activity?.quiz_attempts?.[0];
  if (!attempt) return null;
  // Passing and earned marks are worked out from the attempt together with the quiz, while the
  // total and the counts of answers are shown as the attempt holds them.
  const { passing, earned } = exactMarks(attempt, quiz);
  // May be empty; the result's value is then undefined and Facts draws the label with nothing
  // after it.
  const status = getStatus(attempt, quiz);
  return (
    <Facts
      lines={[
        [
          ['common:date', writeLongDate(attempt.attempt_started_at)],
          ['quiz:question', quiz.info?.total_questions],
        ],
        [
          ['quiz:total_marks', attempt.total_marks],
          ['quiz:passing_marks', passing],
        ],
        [
          ['quiz:correct_answer', attempt.correct_answer],
          ['quiz:incorrect_answer', attempt.incorrect_answer],
        ],
        [
          ['quiz:earned_marks', earned],
          [
            'quiz:result',
            status ? <StatusPill label={t(status.status)} color={status.color} fontSize={14} /> : undefined,
          ],
        ],
      ]}
    />
  );
}

/** An attempt, question by question. */
export function AttemptScreen({ navigation, route }: Props) {
  const { id, quizId } = route.params;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const online = useAppSelector(state => state.network.online);
  const { quiz, attempts } = useQuiz(quizId);
  // Always called through load.current, so the delayed first call and a later retry run the newest
  // version, with the current ids. Both requests go out each time, since the header needs the quiz
  // and the rows need the attempt.
  const load = useLatest(() => {
    dispatch(quizDetailRequest(quizId));
    dispatch(tutorAttemptDetailsRequest(id));
  });
  // Waiting for a frame lets the screen draw once before the requests start. If it is closed
  // before that frame, the cleanup cancels the call and nothing is dispatched.
  useEffect(() => {
    const frame = requestAnimationFrame(() => load.current());
    return () => cancelAnimationFrame(frame);
  }, [load]);
  // Being offline counts as loaded, because no answer would come to end the wait. An error is
  // passed on only while no rows are stored for this id, so a failed reload is not reported over
  // rows that are already there. Row keys are plain positions, which suits a list that is only
  // read and never reordered here.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <Header
        global={global}
        headerLeft={backButton({
          navigation,
          headerColor: colors.headerIconColor,
          text: t('common:back'),
          textStyle: global.headerTextButton,
        })}
      />
      <AppList
        global={global}
        data={attempts.byId.get(id) ?? []}
        loading={attempts.loading}
        loaded={attempts.loaded.has(id) || !online}
        errorMessage={attempts.byId.has(id) ? undefined : attempts.errorMessage}
        onRetry={() => load.current()}
        bounces={false}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
        keyExtractor={(_question, index) => String(index)}
        emptyText={{ title: t('empty:emptyAttempts'), icon: { fontIconName: 'course-slash', weight: 400 } }}
        ListHeaderComponent={
          <>
            <QuizTitle quiz={quiz} />
            <QuizAttemptSummary quiz={quiz} />
            <AttemptSummary quiz={quiz} />
          </>
        }
        renderItem={({ item, index }) => <QuestionAttemptItem attempt={item} index={index + 1} />}
      />
    </View>
  );
}

/**
 * The card's hidden overflow clips the number, which sits absolutely in the row's top corner, to
 * the rounded border. Using end and Start rather than right and left lets that corner mirror in
 * right-to-left languages.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingBottom: 20 },
  card: {
    marginHorizontal: GUTTER,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
    overflow: 'hidden',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: GUTTER,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  columns: { alignItems: 'flex-start' },
  half: { flex: 1 },
  icon: { width: 24, height: 24, borderRadius: 4, alignItems: 'center', justifyContent: 'center' },
  number: { position: 'absolute', top: 0, end: 0, padding: 8, borderBottomStartRadius: 10 },
  picture: { width: 50, height: 50, borderRadius: 10 },
  explanation: { padding: GUTTER },
});
