import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';

import { htmlEntities } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { QuizOption, QuizQuestionRecord, QuizVerdictRecord } from '@/records/learndash';
import { noNavigation } from '@/testing/navigation';
import { renderInApp } from '@/testing/renderInApp';

import { questionToViewModel } from '../questions';
import type { AnswerInputProps, DraggedInputProps, QuestionState, QuestionViewModel } from '../types';
import {
  chooseOptions,
  clozeTexts,
  fillGaps,
  placeItem,
  ratePoint,
  sortOptions,
  writeGaps,
  writeText,
} from './answerStates';
import { QuestionAssessment } from './QuestionAssessment';
import { QuestionChoice } from './QuestionChoice';
import { QuestionClosed } from './QuestionClosed';
import { QuestionEssay } from './QuestionEssay';
import { QuestionFreeAnswerInput } from './QuestionFreeAnswerInput';
import { QuestionSort } from './QuestionSort';
import { filledText, judgedOptions, matrixRows, ratedItems, sortedRows } from './review/verdicts';
import { useEssayUploads } from './useEssayUploads';

const slots = (...positions: number[]) =>
  positions.map((pos, place) => ({ title: `T${place}`, value: `v${place}`, pos }));

const question = (
  question_type: QuizQuestionRecord['question_type'],
  options: QuizQuestionRecord['options'] = slots(0, 1, 2),
  more: Partial<QuizQuestionRecord> = {},
): QuestionViewModel => questionToViewModel({ id: 5, index: 1, question_type, options, ...more }, 9);

const completed = (state: QuestionState) => [state.apiAnswer, state.questionCompleted] as const;

test.each<[what: string, state: QuestionState, answer: unknown[], isAnswered: boolean]>([
  ['one option', chooseOptions(question('single'), [1], false), ['v1'], true],
  ['several by their positions', chooseOptions(question('multiple', slots(0, 2, 3)), [2, 0], true), [true, undefined, false, true], true], // prettier-ignore
  ['none left', chooseOptions(question('multiple'), [], true), [false, false, false], true],
  ['a text as plain signs', writeText('“Yes” – it’s…'), ['"Yes" - it\'s...'], true],
  ['an erased text', writeText(''), [''], false],
  ['one gap of three', writeGaps([null, 'b', undefined]), [null, 'b', undefined], true],
  ['only emptied gaps', writeGaps(['', null]), ['', null], false],
  [
    'an order',
    sortOptions(
      question('sort_answer'),
      slots(0, 1, 2)
        .filter(({ pos }) => pos !== 1)
        .reverse(),
    ),
    ['v2', 'v0'],
    true,
  ],
  ['a second scale alone', ratePoint({ apiAnswer: [null, null], questionCompleted: false, questionInternalState: {} }, 1, 2), [null, 3], true], // prettier-ignore
])('the site gets %s', (_what, state, answer, isAnswered) => {
  expect(completed(state)).toEqual([answer, isAnswered]);
});

test('a placed item leaves its old row, and the one it replaces lies nowhere', () => {
  const [sheet, halyard] = ['v0', 'v1'].map(value => ({ title: '', value })) as [QuizOption, QuizOption];
  const first = { ...placeItem(undefined, sheet, 0, 1), questionSkiped: true };
  const second = placeItem(first, halyard, 1, 3);
  const third = placeItem(second, sheet, 0, 3);
  expect(second.questionInternalState.answerIndexes).toEqual({ 1: 0, 3: 1 });
  expect(third).toEqual({
    apiAnswer: [undefined, undefined, undefined, 'v0'],
    questionCompleted: true,
    questionSkiped: true,
    questionInternalState: { answerIndexes: { 3: 0 } },
  });
  expect(placeItem(third, sheet, 0, 3).questionInternalState).toEqual(third.questionInternalState);
});

test('gaps are filled from the first, whatever the answers hold', () => {
  const cloze = question('cloze_answer', [{ title: 'a {___} b {___}.' }]);
  const written = ['{___}', '$&'];
  expect(fillGaps(clozeTexts(cloze), gap => written[gap] ?? '')).toBe('a {___} b $&.');
  expect(clozeTexts(question('cloze_answer', []))).toEqual(['']);
});

type InputName = 'choice' | 'text' | 'cloze' | 'sort' | 'rating' | 'file';
const inputs = {
  choice: (props: AnswerInputProps) => <QuestionChoice {...props} multiple />,
  text: QuestionFreeAnswerInput,
  cloze: QuestionClosed,
  sort: QuestionSort,
  rating: QuestionAssessment,
  file: QuestionEssay,
};

/** Draws an input that keeps its state, and tells each one that it writes. */
function answering(name: InputName, object: QuestionViewModel, stored?: QuestionState) {
  const written: QuestionState[] = [];
  const Input = inputs[name] as (props: DraggedInputProps) => React.ReactNode;
  function Card() {
    const [state, setState] = useState(stored);
    const write = (next: QuestionState) => {
      written.push(next);
      setState(next);
    };
    const sendFile = useEssayUploads((_index, next) => write(next));
    return (
      <Input
        object={object}
        questionState={state}
        updateQuestionState={write}
        sendFile={sendFile}
        showQuestionNumbers={false}
        isLockedQuestion={false}
        childrenHash=""
        slideHorizontalPadding={{}}
        textStyle={{}}
        navigation={noNavigation}
        renderHeader={() => null}
        renderFooter={() => null}
      />
    );
  }
  renderInApp(<Card />);
  return written;
}

const scales = [
  [
    { type: 'html' as const, value: '<p>Never</p>' },
    { type: 'radio' as const, value: ['1', '2', '3'] },
  ],
];

describe('an input drawn for the first time', () => {
  test.each<[name: InputName, object: QuestionViewModel, untouched: Partial<QuestionState>]>([
    ['choice', question('multiple'), { apiAnswer: [], questionInternalState: { selectedIndexes: [] } }],
    ['text', question('free_answer'), { apiAnswer: [], questionInternalState: { input: null } }],
    ['cloze', question('cloze_answer', [{ title: '{___} and {___}' }]), { apiAnswer: [null, null], questionInternalState: { inputs: [null, null] } }], // prettier-ignore
    ['sort', question('sort_answer'), { apiAnswer: ['v0', 'v1', 'v2'], questionInternalState: { order: [0, 1, 2] } }], // prettier-ignore
    ['rating', question('assessment_answer', scales), { apiAnswer: [null], questionInternalState: { selectedItems: {} } }], // prettier-ignore
  ])('%s begins unanswered, and counts an answer that came back', (name, object, untouched) => {
    const begun = answering(name, object);
    expect(begun).toEqual([{ ...untouched, questionCompleted: false }]);
    expect(answering(name, object, begun[0])).toEqual([]);
    const restored = { ...begun[0], questionInternalState: { input: 'x' }, marked: true } as QuestionState;
    expect(answering(name, object, restored)).toEqual([{ ...restored, questionCompleted: true }]);
  });
});

test('a restored gap shows its text, and writing into another keeps it', () => {
  const object = question('cloze_answer', [{ title: '<p>Port is {___}, starboard <b>is {___}</b>.</p>' }]);
  const written = answering('cloze', object, {
    apiAnswer: ['"red"', null],
    questionCompleted: true,
    questionInternalState: { inputs: ['"red"', null] },
  });
  const [first, second] = screen.getAllByRole<HTMLInputElement>('textbox');
  expect(first?.value).toBe('"red"');
  fireEvent.change(second as HTMLInputElement, { target: { value: 'green' } });
  expect(written.at(-1)?.apiAnswer).toEqual(['"red"', 'green']);
  expect(document.body.textContent).toContain('Port');
});

test('a file that was cut short is sent again, and says while it is on its way', async () => {
  const draft = { uploadResult: null, selectedDocument: { uri: 'blob:oven', name: 'oven.png' } };
  const stored: QuestionState = { apiAnswer: [], questionCompleted: false, questionInternalState: draft };
  const written = answering('file', question('essay', [], { gradedType: 'upload' }), stored);
  expect(written.at(-1)?.questionInternalState).toEqual({ ...draft, isUploading: true });
  // No site answers here.
  await waitFor(() =>
    expect(written.at(-1)).toEqual({
      ...stored,
      questionInternalState: { ...draft, uploadError: expect.any(String) as string },
    }),
  );
});

test('a customer’s field gets what the app’s own gets', () => {
  const { quizAnswersApi } = getExternalCodeSetup();
  const Field = ({
    defaultValue,
    onChangeText,
  }: {
    defaultValue?: string;
    onChangeText(text: string): void;
  }) => <button onClick={() => onChangeText('mine')}>{defaultValue}</button>;
  quizAnswersApi.setFreeAnswerComponent(Field as never);
  const written = answering('text', question('free_answer'), writeText('before'));
  act(() => screen.getByText('before').click());
  quizAnswersApi.setFreeAnswerComponent(null);
  expect(written.at(-1)).toEqual(writeText('mine'));
});

describe('the verdict on', () => {
  const judge = (verdict: Partial<QuizVerdictRecord>): QuizVerdictRecord => ({
    isCorrect: false,
    ...verdict,
  });
  const marks = (rows: readonly { isRight: boolean; isWrong: boolean }[]) =>
    rows.map(({ isRight, isWrong }) => (isWrong ? 'wrong' : isRight ? 'right' : '-')).join(' ');

  test.each([
    ['several options', true, judge({ sentItems: ['true', false, true], possibleItems: [1, 1, 0] }), 'right right wrong'], // prettier-ignore
    ['a wrong option', false, judge({ sentItems: ['v1'], possibleItems: [1, 0, 0] }), 'right wrong -'],
    ['an answer without lists', false, judge({}), ''],
  ])('%s', (_what, isMultiple, verdict, expected) => {
    expect(marks(judgedOptions(question('multiple'), verdict, isMultiple, true))).toBe(expected);
    expect(marks(judgedOptions(question('multiple'), verdict, isMultiple, false))).not.toMatch(/right|wrong/);
  });

  test('orders, rows, scales and gaps', () => {
    const verdict = judge({ sentItems: ['v2', 'gone', 'v0'], sentItemsCorrect: [true, false, false] });
    const sorted = sortedRows(question('sort_answer'), verdict, true);
    expect([sorted.map(({ value }) => value), marks(sorted)]).toEqual([['v2', 'v0'], 'right wrong']);

    const matrix = question('matrix_sort_answer', slots(0, 1, 2), { options_1: slots(0, 1, 2) });
    const rows = matrixRows(matrix, verdict, true);
    expect([rows.map(({ placed }) => placed), marks(rows)]).toEqual([
      ['T2', undefined, 'T0'],
      'right wrong wrong',
    ]);

    const rated = ratedItems(question('assessment_answer', scales), judge({ sentItems: ['3'] }));
    expect(rated.map(({ chosen }) => chosen)).toEqual([-1, 2]);

    const cloze = question('cloze_answer', [{ title: '{___}-{___}' }]);
    const answer = judge({
      sentItems: ['<i>', ''],
      sentItemsCorrect: [true, false],
      possibleItems: ['', 'b'],
    });
    const look = { encode: htmlEntities.encode, colorOf: (isRight: boolean) => (isRight ? 'green' : 'red') };
    expect(filledText(cloze, answer, look).replace(/<\/?span[^>]*>/g, '')).toBe('&lt;i&gt;-_____ (b)');
  });
});
