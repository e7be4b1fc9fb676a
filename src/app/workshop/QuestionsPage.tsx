/*
 * Shows each question sample in the input that fits its type, prints the raw answer state below
 * it, and then renders its stored verdicts. Question keeps the answer in local state, so samples
 * don't affect each other. Sheets shows the number list and two dialogs, and is the only part
 * under the Provider whose store comes from createAttempt. The form at the end is built from the
 * quiz record and prints its values in the same way.
 */
import { NavigationContainer } from '@react-navigation/native';
import { type ComponentType, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Provider } from 'react-redux';

import { AnswersResultDialog } from '@/features/learndash/quizzes/answers/AnswersResultDialog';
import { QuestionAssessment } from '@/features/learndash/quizzes/answers/QuestionAssessment';
import { QuestionChoice } from '@/features/learndash/quizzes/answers/QuestionChoice';
import { QuestionClosed } from '@/features/learndash/quizzes/answers/QuestionClosed';
import { QuestionEssay } from '@/features/learndash/quizzes/answers/QuestionEssay';
import { QuestionFreeAnswerInput } from '@/features/learndash/quizzes/answers/QuestionFreeAnswerInput';
import { QuestionHint } from '@/features/learndash/quizzes/answers/QuestionHint';
import { QuestionNumberList } from '@/features/learndash/quizzes/answers/QuestionNumberList';
import { QuestionOverviewButtons } from '@/features/learndash/quizzes/answers/QuestionOverviewButtons';
import { QuestionSort } from '@/features/learndash/quizzes/answers/QuestionSort';
import { QuestionSortMatrix } from '@/features/learndash/quizzes/answers/QuestionSortMatrix';
import { QuestionTitle } from '@/features/learndash/quizzes/answers/QuestionTitle';
import { QuizForm } from '@/features/learndash/quizzes/answers/QuizForm';
import { QuizOverviewSummaryDialog } from '@/features/learndash/quizzes/answers/QuizOverviewSummaryDialog';
import { RenderQuestion } from '@/features/learndash/quizzes/answers/review/RenderQuestion';
import { useEssayUploads } from '@/features/learndash/quizzes/answers/useEssayUploads';
import { questionToViewModel } from '@/features/learndash/quizzes/questions';
import { singleQuizQuestions } from '@/features/learndash/quizzes/questionsSlice';
import { quizAnswerStateChanged } from '@/features/learndash/quizzes/quizActions';
import { singleQuiz } from '@/features/learndash/quizzes/quizSlice';
import type { DraggedInputProps, QuestionState } from '@/features/learndash/quizzes/types';
import { getNavigationService } from '@/navigation/service';
import type { QuizRecord } from '@/records/learndash';
import { createSimpleStore } from '@/store/configureStore';
import { useTheme } from '@/store/useTheme';
import { quizToViewModel } from '@/store/viewModels/quizzes';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { Section } from './components/Section';
import { questions, type Sample } from './questions/samples';

/**
 * The cast only satisfies the types; at run time this is still what getNavigationService returned.
 */
const navigation = getNavigationService() as unknown as DraggedInputProps['navigation'];
/**
 * Has one field of each type. The ids matter further down, where the form is told that '1' and '3'
 * are invalid: the boat's name and the email.
 */
const quiz: QuizRecord = {
  id: 1,
  title: { rendered: 'Ready to sail?' },
  form: [
    { id: 1, type: 'text', fieldname: 'Name of your boat', required: true },
    { id: 2, type: 'textarea', fieldname: 'Where do you sail?', required: false },
    { id: 3, type: 'email', fieldname: 'Email', required: false },
    { id: 4, type: 'checkbox', fieldname: 'I can swim', required: true },
    { id: 5, type: 'select', fieldname: 'Harbour', required: true, data: ['North', 'South', '7'] },
    { id: 6, type: 'radio', fieldname: 'Crew', required: true, data: ['One', 'Two', 'More'] },
    { id: 7, type: 'yesno', fieldname: 'Have you sailed before?', required: false },
    { id: 8, type: 'date', fieldname: 'Last trip', required: false },
  ],
};

/**
 * Maps a questionType to its input; a type without an entry gives undefined, and Question then
 * leaves the input out. The wrappers are made once, here: created during a render they would be
 * new component types each time, and React would remount the input and lose its state.
 */
const inputs: Readonly<Record<string, ComponentType<DraggedInputProps>>> = {
  single: props => <QuestionChoice {...props} multiple={false} />,
  multiple: props => <QuestionChoice {...props} multiple />,
  free_answer: QuestionFreeAnswerInput,
  cloze_answer: QuestionClosed,
  sort_answer: QuestionSort,
  matrix_sort_answer: QuestionSortMatrix,
  assessment_answer: QuestionAssessment,
  // An essay has two ways to answer: gradedType 'upload' takes the essay input, and any other
  // value, undefined included, takes the free answer input.
  essay: props =>
    props.object.gradedType === 'upload' ? (
      <QuestionEssay {...props} />
    ) : (
      <QuestionFreeAnswerInput {...props} />
    ),
};

/**
 * Draws one sample from title to verdicts. For most kinds the title and hint stand above and below
 * the input. For a sorting kind they are left out there and can appear only through renderHeader
 * and renderFooter, inside a box of fixed height.
 */
function Question({ question, verdicts }: Sample) {
  const { global } = useTheme();
  // Undefined until the first answer. JSON.stringify then returns undefined as well, so the state
  // text stays blank.
  const [state, setState] = useState<QuestionState>();
  // The index is ignored because this call serves a single question, so the next state can go
  // straight to setState.
  const sendFile = useEssayUploads((_index, next) => setState(next));
  const object = questionToViewModel(question, 1);
  const Input = inputs[object.questionType];
  // One test covers both 'sort_answer' and 'matrix_sort_answer', since each contains 'sort'.
  const isScrolling = object.questionType.includes('sort');
  const head = (
    <QuestionTitle
      title={object.title}
      titleNative={[]}
      shouldRenderBlocks={false}
      hookApi="questionApiHooks"
      navigation={navigation}
    />
  );
  const foot = <QuestionHint question={object} />;
  return (
    <Section title={`${object.questionType} ${object.gradedType ?? ''}`}>
      {isScrolling ? null : head}
      <View style={isScrolling && styles.screen}>
        {Input ? (
          <Input
            object={object}
            questionState={state}
            updateQuestionState={setState}
            sendFile={sendFile}
            showQuestionNumbers={object.questionType === 'multiple'}
            isLockedQuestion={false}
            childrenHash=""
            slideHorizontalPadding={styles.sides}
            textStyle={global.quizQuestionText}
            navigation={navigation}
            renderHeader={() => head}
            renderFooter={() => foot}
          />
        ) : null}
      </View>
      {isScrolling ? null : foot}
      <Text testID={`state-${question.index}`} style={global.inputDesc}>
        {JSON.stringify(state)}
      </Text>
      {verdicts.map((answer, at) => (
        <RenderQuestion
          key={at}
          questionObject={question}
          answer={answer}
          quiz={quiz}
          quizId={1}
          questionNumber={question.index - 1}
          total={questions.length}
          navigation={navigation}
        />
      ))}
    </Section>
  );
}

function Sheets() {
  // The sheets are opened by a call on their handle and not by a prop. The ref is null until the
  // dialog has set it, and the optional call makes a press before that do nothing.
  const feedback = useRef<SheetHandle>(null);
  const summary = useRef<SheetHandle>(null);
  // Holds positions in the number list, not question ids. A press on a number adds its position,
  // and the length of this list is what the summary shows as needing review, so it starts at 1.
  const [marked, setMarked] = useState<readonly number[]>([3]);
  // The number list gets these records twice, the second time with index raised by their count.
  // With 10 records, for example, index 3 would come back as 13.
  const records = questions.map(({ question }) => question);
  // Undefined if there are no samples, which is why the dialog reads it with optional chaining and
  // falls back to null for the verdict.
  const [first] = questions;
  return (
    <Section title="Overview">
      <QuestionNumberList
        quizId={1}
        items={[...records, ...records.map(record => ({ ...record, index: record.index + records.length }))]}
        activeIndex={9}
        isMarked={(_question, position) => marked.includes(position)}
        getItemTitle={({ index }) => String(index)}
        onPress={(_question, position) => setMarked([...marked, position])}
      />
      <QuestionOverviewButtons
        reviewQuestionLabel="Verdict"
        summaryQuestionLabel="Quiz summary"
        disableSummaryButton={false}
        onReviewPress={() => feedback.current?.open()}
        onSummaryPress={() => summary.current?.open()}
      />
      <AnswersResultDialog
        popUpRef={feedback}
        answerResult={first?.verdicts[0] ?? null}
        question={first?.question}
        quiz={quiz}
        quizId={1}
        hideAnswerMessageBox={false}
        onDismissed={() => undefined}
        navigation={navigation}
      />
      <QuizOverviewSummaryDialog
        popUpRef={summary}
        answeredCount={4}
        needsReviewCount={marked.length}
        totalQuestionCount={records.length}
      />
    </Section>
  );
}

/**
 * Builds the action for a completed question of quiz 1; just the index and the verdict vary.
 */
const judged = (index: number, isCorrect: boolean) =>
  quizAnswerStateChanged(1, index, {
    apiAnswer: ['v0'],
    questionCompleted: true,
    questionInternalState: {},
    answerResult: { isCorrect },
  });
/**
 * Question 9 was passed over: no answer, not completed and no answerResult. createAttempt sends
 * this action through both reducers, alone for singleQuiz and as the last of three for
 * singleQuizQuestions. Each reducer starts from undefined, which makes it begin with its own
 * initial state.
 */
const skipped = quizAnswerStateChanged(1, 9, {
  apiAnswer: [],
  questionCompleted: false,
  questionSkiped: true,
  questionInternalState: {},
});

/** An attempt with some questions behind it. */
const createAttempt = () =>
  createSimpleStore({
    singleQuiz: singleQuiz(undefined, skipped),
    singleQuizQuestions: [judged(7, true), judged(8, false), skipped].reduce(singleQuizQuestions, undefined),
  });

/** A quiz's questions of every kind, to answer and answered, with what the answers are stored as. */
export default function QuestionsPage() {
  const { global } = useTheme();
  const [values, setValues] = useState({});
  // The function itself is passed, not its result, so it runs on the first render only and later
  // renders keep the same store.
  const [attempt] = useState(createAttempt);
  return (
    <NavigationContainer>
      <Provider store={attempt}>
        <Sheets />
      </Provider>
      {questions.map(sample => (
        <Question key={sample.question.id} {...sample} />
      ))}
      <Section title="Form">
        <QuizForm
          quiz={quizToViewModel(quiz)}
          useNumberForCheckbox
          onFormChange={setValues}
          invalidFields={['1']}
          invalidEmails={['3']}
        />
        <Text style={global.inputDesc}>{JSON.stringify(values)}</Text>
      </Section>
    </NavigationContainer>
  );
}

const styles = StyleSheet.create({
  screen: { height: 520 },
  sides: { paddingHorizontal: 17 },
});
