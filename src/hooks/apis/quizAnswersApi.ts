import type { QuizOption } from '@/records/learndash';

import { hookApi, slot, step } from '../define';
import { questionParts } from '../shared/quizParts';

interface Choice {
  setRadioState(): void;
  multiselect: boolean;
  radios: readonly unknown[];
  selected: readonly number[];
  index: number;
}
interface Sorting {
  data: unknown;
  order: readonly unknown[];
}
interface MatrixItem {
  index: number;
  item: QuizOption;
}

/** The answers to a quiz's questions. */
export const createQuizAnswersApi = () =>
  hookApi({
    ...questionParts,
    RadioContainer: slot<'style index color styles'>(),
    FreeAnswerComponent: slot<'Wrapper wrapperOnPress styles defaultValue onChangeText t question'>(),
    QuestionEssayComponent:
      slot<'styles error t global colors onPress showIcon showLoading icon iconColor iconSize title'>(),
    QuestionClosedComponent: slot<
      | 'contentId source isWebView inputChange typography webViewStyle htmlStylesCss htmlAdjustedCss tagsStyles'
      | 'baseStyle computedWidth domVisitors renderersProps renderers'
    >(),

    // In place of the app's own step, which they are given.
    radioOnPressCallback: step<(choice: Choice) => void>(),
    sortItemOnDragStartCallback: step<(drag: Sorting & { dragStart(): void; index: number }) => void>(),
    sortItemOnDraggingCallback: step<(drag: Sorting & { dragging(): void }) => void>(),
    sortItemOnDragEndCallback: step<(drag: Sorting & { dragEnd(): void; index: number }) => void>(),

    // Beside it: the item moves whatever they do.
    matrixItemOnDragStartCallback: step<(drag: MatrixItem & { dragStart(): void }) => void>(),
    matrixItemOnDraggingCallback: step<(drag: MatrixItem & { dragging(): void }) => void>(),
    matrixItemOnDragEndCallback: step<(drag: MatrixItem) => void>(), // the app doesn't call it
  });
