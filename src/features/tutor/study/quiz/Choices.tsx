/*
 * Draws the answers of a choice question as a group of Radio cards and saves what is pressed. The
 * saved value decides which cards are checked, and in reveal mode also whether the question is
 * locked and its correct answers are marked. Nothing is kept in local state: a press goes out
 * through save and comes back as value.
 */
import { StyleSheet, Text, View } from 'react-native';

import { fromPhp } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

import { type Answer, idsIn } from './answers';
import type { InputProps } from './inputProps';
import { Radio } from './Radio';

function RightAnswer() {
  const { global, colors } = useTheme();
  return (
    <View style={styles.right}>
      <Icon fontIconName="check" weight={400} size={16} tintColor={colors.successColor} />
      <Text style={global.textAlt}>{t('quiz:correctAnswerLabel')}</Text>
    </View>
  );
}

/** True or false, one of several, or any of several. Where the quiz reveals at once, the first press counts. */
export function Choices({ quiz, question, answers, value, save }: InputProps) {
  const { question_type: type, question_title: about, question_settings: settings } = question.question;
  const isMultiple = type === 'multiple_choice';
  // The setting is the text '1', so missing settings mean a single choice.
  const takesSeveral = isMultiple && settings?.has_multiple_correct_answer === '1';
  // A multiple_choice value is a list of ids even when one answer is allowed; other types save a
  // bare id. Both become a list here.
  const chosen = isMultiple ? idsIn(value) : value === undefined ? [] : [value];
  const isRevealed = quiz.settings?.feedback_mode === 'reveal' && chosen.length > 0;

  // With 4 and 7 chosen, checking 9 saves [4, 7, 9] and unchecking 4 saves [7].
  const choose = (id: number, isChecked: boolean) => {
    if (isRevealed) return;
    if (!isMultiple) save(id);
    else if (!takesSeveral) save([id]);
    else save(isChecked ? [...idsIn(value), id] : idsIn(value).filter(each => each !== id));
  };
  // A missing format counts as text, which drops the picture; the format image drops the title.
  // The label still names the card, by number if the title is empty.
  const card = (answer: Answer, index: number) => {
    const { answer_id: id, answer_title: title, answer_view_format: format = 'text' } = answer;
    const isPlain = type === 'true_false';
    const picture = fromPhp(answer.image_data).image_url;
    return (
      <Radio
        key={id}
        title={isPlain || format !== 'image' ? title : undefined}
        label={title || t('quiz:answerNumber', { number: index + 1 })}
        imageUrl={isPlain || format === 'text' ? undefined : picture}
        iconType={isPlain ? 'circle' : 'check'}
        isMultiple={takesSeveral}
        isChecked={chosen.includes(id)}
        onChange={isChecked => choose(id, isChecked)}
      >
        {isRevealed && answer.is_correct === '1' ? <RightAnswer /> : null}
      </Radio>
    );
  };
  return (
    <View role={takesSeveral ? 'group' : 'radiogroup'} aria-label={about} style={styles.list}>
      {answers.map(card)}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  right: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 6 },
});
