/*
 * Draws the inputs for answers that are typed: one text field, or sentences with small fields set
 * between their words. Both are controlled by value and hand every change to save, a plain text
 * from the first and a whole list from the second. With a review present the fields can't be
 * edited, and the blanks show by colour whether they were right.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { rowDirection } from '@/config/theme/rtl';
import { useTheme } from '@/store/useTheme';
import { Field } from '@/ui/inputs/Field';

import type { InputProps } from './inputProps';
import { type Blank, blankAnswers, blankLines, essayLimits, listOf, putAt, textOf } from './questions';

/** An answer in the member's own words: a line, or an essay. */
export function FreeText({ question, value, save, review }: InputProps) {
  const { global } = useTheme();
  const isEssay = question.type === 'essay';
  // A max of 0 means no limit: the field then gets no maxLength and the character count isn't
  // drawn.
  const { max } = essayLimits(question);
  const text = textOf(value);
  return (
    <View style={styles.answer}>
      <Field
        multiline={isEssay}
        aria-label={question.text}
        placeholder={t(isEssay ? 'quiz:writeHere' : 'quiz:writeAnswer')}
        maxLength={isEssay && max > 0 ? max : undefined}
        editable={!review}
        value={text}
        onChangeText={save}
      />
      {isEssay && max > 0 ? (
        <Text style={global.textMeta}>{t('quiz:characters', { count: text.length })}</Text>
      ) : null}
    </View>
  );
}

/** Sentences whose blanks are filled in; blanks are counted over all lines. */
export function FillBlank({ question, value, save, review }: InputProps) {
  const { global, colors } = useTheme();
  // Empty brackets count too: "A [red] sky []" and "at [night]" make 3, so the labels run from 1
  // to 3.
  const total = blankAnswers(question).length;
  // May be shorter than the number of blanks. Typing "x" into blank 2 of an empty list saves ['',
  // '', 'x'], which keeps each text at the position of its blank.
  const given = listOf(value);
  // The comparison is exact, so "Red" for "red" gets the warning colour.
  const frame = ({ number, answer }: Blank) => {
    if (!review) return colors.borderColor;
    return given[number] === answer ? colors.successColor : colors.warningColor;
  };
  return (
    <View>
      {blankLines(question).map((parts, line) => (
        <View
          key={line}
          style={[styles.sentence, rowDirection(parts.filter(part => typeof part === 'string').join(' '))]}
        >
          {parts.map((part, at) =>
            typeof part === 'string' ? (
              <Text key={at} style={global.text}>
                {part.trim()}
              </Text>
            ) : (
              <Field
                key={at}
                aria-label={t('quiz:gapLabel', { number: part.number + 1, total })}
                editable={!review}
                value={given[part.number] ?? ''}
                onChangeText={text => save(putAt(given, part.number, text))}
                style={[styles.blank, review && { borderColor: frame(part) }]}
              />
            ),
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  answer: { gap: 8 },
  sentence: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 6,
    paddingBottom: GUTTER / 2,
  },
  blank: { width: 120, paddingHorizontal: 8, minWidth: 100, maxWidth: '100%' },
});
