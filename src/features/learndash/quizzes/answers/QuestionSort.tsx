/*
 * Lets the member drag a question's options into order. The rows as dropped go through sortOptions
 * into the question's state, and the order stored there comes back to the input as a prop.
 */
import { haptics } from '@/platform/haptics';
import { SortableInput } from '@/ui/inputs/SortableInput';

import type { DraggedInputProps } from '../types';
import { optionsOf, sortOptions, untouched } from './answerStates';
import { useFirstAnswer } from './useFirstAnswer';

const feel = () => haptics.tap('soft');

/** Options to drag into their right order. */
export function QuestionSort(props: DraggedInputProps) {
  const { object, questionState, updateQuestionState } = props;
  const options = optionsOf(object);
  // The untouched answer is the order as shown: three options give [0, 1, 2], along with their
  // values in that same sequence.
  useFirstAnswer(
    props,
    untouched(
      { order: options.map((_option, place) => place) },
      options.map(({ value }) => value),
    ),
  );
  return (
    <SortableInput
      data={options}
      order={questionState?.questionInternalState.order}
      callback={rows => updateQuestionState(sortOptions(object, rows))}
      renderHeader={() => <>{props.renderHeader()}</>}
      renderFooter={() => <>{props.renderFooter()}</>}
      onActivateRow={feel}
      onReleaseRow={feel}
      itemStyle={props.slideHorizontalPadding}
      navigation={props.navigation}
      hookApi="quizAnswersApi"
      style={props.style}
    />
  );
}
