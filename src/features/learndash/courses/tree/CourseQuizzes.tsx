/*
 * Renders the quizzes that close a course as rows with a question icon, separated by lines. A view
 * model made from each quiz supplies the text and access flags, and the row goes through
 * HookComponent with a registered component beside the default QuizItem. A press opens the quiz or
 * tells why it is closed.
 */
import { Fragment } from 'react';
import { View } from 'react-native';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { dialogs } from '@/platform/dialogs';
import type { TreeQuiz } from '@/records/learndash';
import { quizToViewModel } from '@/store/viewModels/quizzes';
import { Icon } from '@/ui/icons/Icon';

import { LearnItem } from './LearnItem';
import { messageOf } from './rows';

interface RowProps {
  item: ReturnType<typeof quizToViewModel>;
  skipProgress: boolean;
  allowNavigation: boolean;
  onPress(): void;
  IconComponent: React.ReactNode;
  global: GlobalStyles;
  colors: ThemeColors;
}

/**
 * Adapts the props offered to custom rows to the names LearnItem uses: global becomes globalStyle
 * and the icon becomes beforeLabel.
 */
const QuizItem = ({ global, IconComponent, item, ...row }: RowProps) => (
  <LearnItem
    {...row}
    item={{ id: item.id, title: item.title, completed: item.completed }}
    globalStyle={global}
    beforeLabel={IconComponent}
  />
);

interface Props {
  quizzes: readonly TreeQuiz[];
  onQuizClick(quiz: TreeQuiz): void;
  locked: boolean; // the course has yet to be bought
  isShowingOpenCourseForGuestUser: boolean;
  global: GlobalStyles;
  colors: ThemeColors;
}

/** The quizzes at the end of a course. */
export function CourseQuizzes(props: Props) {
  const { quizzes, onQuizClick, locked, isShowingOpenCourseForGuestUser, global, colors } = props;
  return quizzes.map((quiz, at) => {
    const item = quizToViewModel(quiz);
    // A course open to guests overrides everything else, even locked. Otherwise course access,
    // content access and a bought course are all needed.
    const isOpen = isShowingOpenCourseForGuestUser || (item.hasAccess && item.hasContentAccess && !locked);
    // A closed quiz stays pressable so that its message can be shown. Without a message the press
    // does nothing.
    const press = () => {
      const message = messageOf(quiz);
      if (isOpen) onQuizClick(quiz);
      else if (message) dialogs.alert(message);
    };
    return (
      <Fragment key={quiz.id}>
        {at > 0 ? <View style={global.courseRoundBoxSeparator} /> : null}
        <HookComponent
          Custom={getExternalCodeSetup().courseSingleApi.CourseQuizItem}
          Default={QuizItem}
          {...{ item, global, colors }}
          style={undefined}
          skipProgress={quiz.completed === true}
          allowNavigation={Boolean(isOpen)}
          onPress={press}
          IconComponent={
            <Icon fontIconName="question" weight={100} size={20} tintColor={colors.descLightTextColor} />
          }
        />
      </Fragment>
    );
  });
}
