/*
 * Draws a dropdown for each prompt and keeps the answer as a list in the order of the prompts. The
 * dropdown deals in keys made from places, so a choice is turned back into its match before putAt
 * and save get it.
 */
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppDropDown } from '@/ui/inputs/AppDropDown';
import { fieldBox } from '@/ui/inputs/Field';

import type { InputProps } from './inputProps';
import { correctAnswer, listOf, putAt } from './questions';

const keyAt = (place: number) => `match-${place}`; // bare numbers would be sorted

/** To each prompt its match, chosen from a list. */
export function MatchMatrix({ question, value, save, order, review }: InputProps) {
  const theme = useTheme();
  const { colors } = theme;
  const given = listOf(value);
  const right = listOf(correctAnswer(question));
  // Under review the order may be empty, as it is from ResultScreen, so the options are built from
  // the given matches themselves.
  const matches = review ? given : order;
  // With the matches B and A this gives match-0 for B and match-1 for A. Picking match-1 at the
  // first prompt calls putAt with place 0 and A.
  const options = Object.fromEntries(matches.map((match, place) => [keyAt(place), match]));
  // Compares by place: a match counts as right only at its own prompt.
  const frame = (prompt: number) => {
    if (!review) return colors.borderColor;
    return given[prompt] === right[prompt] ? colors.successColor : colors.warningColor;
  };
  return (
    <View style={styles.list}>
      {question.options?.map((prompt, at) => (
        <AppDropDown
          key={at}
          label={prompt}
          placeholder={t('quiz:matchMatrixPlaceHolder')}
          placeholderStyle={{ color: colors.descLightTextColor }}
          options={options}
          value={given[at] ? keyAt(matches.indexOf(given[at])) : ''}
          onChange={key => save(putAt(given, at, options[key] ?? ''))}
          isDisabled={Boolean(review)}
          dropDownStyle={[fieldBox(theme), styles.field, { borderColor: frame(at) }]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: GUTTER },
  field: { marginTop: 6 },
});
