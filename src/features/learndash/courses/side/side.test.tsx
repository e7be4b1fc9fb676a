/*
 * Renders the section page and the quiz details page inside the app wrapper and checks them by
 * what a user can see and press. The section test puts a hand-made course tree in the store and
 * records which handlers the clicks reach. The details test runs one result through different quiz
 * settings and compares the texts shown and hidden.
 */
import { fireEvent, screen } from '@testing-library/react';
import { List, Map, Set } from 'immutable';

import { initLanguage } from '@/config/languages/i18n';
import type { QuizRecord, QuizResultRecord } from '@/records/learndash';
import type { RootState } from '@/store/state';
import { noNavigation } from '@/testing/navigation';
import { renderInApp } from '@/testing/renderInApp';

import { CourseSectionScreen } from './CourseSectionScreen';
import { QuizDetails } from './QuizDetails';

// The assertions compare translated texts, so the language must be loaded before the first render.
beforeAll(async () => {
  await initLanguage();
});

const navigation = { ...noNavigation, isFocused: () => true };

test('a section shows its lessons; members open what is open to them', () => {
  const pressed: unknown[] = [];
  const quiz = { id: 3, title: 'Which knot?', has_content_access: true };
  const topic = { id: 2, title: 'With one hand', has_content_access: false };
  // One lesson with one topic and one quiz, hence two steps. The section below also names lesson
  // 7, which is missing here and must simply be left out.
  const tree = {
    prenext: [],
    lessons: [{ id: 1, title: 'The Bowline', has_content_access: true, topics: [topic], quiz: [quiz] }],
  };
  // Immutable's Map turns the object key 9 into the string '9', which matches the string id the
  // screen looks up. Lesson 1 is listed as opened, since otherwise its topic and quiz would not be
  // rendered.
  renderInApp(
    <CourseSectionScreen
      navigation={navigation}
      route={{
        params: {
          title: 'On the Quay',
          course: { id: 9, title: 'Knots &amp; Ropes' },
          section: { lessons_list: [1, 7] },
          onLessonClick: ({ id }) => pressed.push(id),
          onTopicClick: ({ id }) => pressed.push(id),
          onQuizClick: (kind, parent) => step => pressed.push([kind, parent, step.id]),
        },
      }}
    />,
    {
      auth: { isLoggedIn: true },
      singleCourse: {
        courseTree: Map({ 9: tree }),
        loadingDetails: Set(),
        opened: List(['1']),
        expanded: true,
      },
    } as unknown as RootState,
  );
  for (const name of ['The Bowline', 'With one hand', 'Which knot?'])
    fireEvent.click(screen.getByRole('button', { name }));
  // Three rows are pressed but two calls arrive: the topic has no content access, so its press
  // opens nothing. The quiz reports its lesson as parent.
  expect(pressed).toEqual([1, ['lesson', 1, 3]]);
  for (const text of ['0 of 2 steps', 'Collapse all', 'Knots & Ropes']) screen.getByText(text);
});

/**
 * Chosen to show rounding: 66.666 gives 67% for the category and 66.67% for the score, and 80% of
 * 7 points is 5.6, cut to 5.
 */
const result = {
  answers: {},
  result: 66.666,
  awarded_points: 3,
  possible_points: 7,
  passing_percentage: 80,
  is_pass: false,
  message: '<p>Try again</p>',
  cats: [{ name: 'Bends', result: 66.666 }],
} satisfies QuizResultRecord;

test.each<[string, QuizRecord['settings'], string[], string[]]>([
  [
    'everything',
    { _showCategoryScore: true },
    ['67%', '66.67%', '3 points', '80%', '5 points', 'Try again'],
    [],
  ],
  [
    'little',
    { _hideResultPoints: true, _btnViewQuestionHidden: true },
    ['Try again'],
    ['67%', '66.67%', 'Review Quiz'],
  ],
])('the details of a quiz that shows %s', (_name, settings, shown, hidden) => {
  const quiz: QuizRecord = { id: 1, title: 'Knots', settings };
  renderInApp(<QuizDetails navigation={navigation} route={{ params: { quizId: 1, quiz, result } }} />);
  // getByText throws when a text is missing or appears twice, so the lookup is itself the check.
  // queryByText returns null instead, which the hidden texts need.
  for (const text of shown) screen.getByText(text);
  for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
});
