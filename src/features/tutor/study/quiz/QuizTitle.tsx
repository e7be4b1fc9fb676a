/*
 * Draws the name of a quiz in the animated course header, below the word for "quiz".
 */
import { Text } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { AnimatedCourseHeaderTitle } from '@/kits/courses/AnimatedCourseHeaderTitle';
import { useTheme } from '@/store/useTheme';

import type { Quiz } from './marks';

/** Until the quiz is here, the course knows its name. */
export function QuizTitle({ quiz, currentObject }: { quiz: Quiz; currentObject?: { title: string } }) {
  // The title falls back with `||`, so an empty quiz title gives way to the course's one just as a
  // missing title does.
  const { global, colors } = useTheme();
  return (
    <AnimatedCourseHeaderTitle
      paddingTop={0}
      paddingBottom={0}
      beforeTitle={
        <Text style={[global.courseHeaderSubTitle, { color: colors.textColor }]}>{t('quiz:quiz')}</Text>
      }
      title={decodeHtmlEntities(quiz.title || currentObject?.title)}
      global={global}
      colors={colors}
    />
  );
}
