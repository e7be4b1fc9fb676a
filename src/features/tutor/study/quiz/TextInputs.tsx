/*
 * Holds the quiz inputs that are typed: free text, a sentence with blanks, and a text to each
 * picture. They keep no text themselves; fields show what is in `value`, and each change goes out
 * through `save` as a complete new value. The two inputs with several fields share a hook that
 * links them, so the keyboard's return key leads from one to the next.
 */
import { useRef } from 'react';
import { StyleSheet, Text, type TextInput, View } from 'react-native';

import { fromPhp } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { rowDirection } from '@/config/theme/rtl';
import { isTabletOrIPad, useWindow } from '@/config/theme/windowSize';
import type { Size } from '@/platform/types';
import { useTheme } from '@/store/useTheme';
import { AppImage } from '@/ui/images/AppImage';
import { Field } from '@/ui/inputs/Field';

import { getBlanks, idsIn, isBlank, picturesIn, putAt } from './answers';
import type { InputProps } from './inputProps';

/** A longer text in the member's own words. */
export function FreeText({ quiz, question, value, save }: InputProps) {
  const { global } = useTheme();
  const { question_type: type, question_title: title } = question.question;
  // The limit may be missing, text or a number, hence the way through a string: "200" gives 200,
  // while '' gives NaN. NaN > 0 is false, so a missing limit, like 0, means no maximum and no
  // counter.
  const limit = Number.parseInt(
    String(
      (type === 'short_answer'
        ? quiz.settings?.short_answer_characters_limit
        : quiz.settings?.open_ended_answer_characters_limit) ?? '',
    ),
    10,
  );
  // Anything but a string counts as no text yet. With a limit of 200 and 50 characters typed, the
  // counter shows 150.
  const text = typeof value === 'string' ? value : '';
  return (
    <View style={styles.list}>
      <Field
        multiline
        aria-label={decodeHtmlEntities(title)}
        placeholder={t('quiz:writeHere')}
        maxLength={limit > 0 ? limit : undefined}
        returnKeyType="done"
        submitBehavior="blurAndSubmit"
        value={text}
        onChangeText={save}
        style={styles.tall}
      />
      {limit > 0 ? (
        <Text style={global.textMeta}>{t('quiz:charactersRemaining', { count: limit - text.length })}</Text>
      ) : null}
    </View>
  );
}

/** Moves on to the next field; after the last the keyboard goes. */
function useFields(count: number) {
  // Kept in a ref, since filling it must not cause a render. React sets an entry to null when its
  // field unmounts.
  const fields = useRef<(TextInput | null)[]>([]);
  return (index: number) => {
    // With 3 fields, index 2 is the last. The others use 'submit', which leaves the keyboard up
    // while the focus moves on; the last blurs and so closes it.
    const isLast = index === count - 1;
    return {
      ref: (field: TextInput | null) => {
        fields.current[index] = field;
      },
      returnKeyType: isLast ? ('done' as const) : ('next' as const),
      submitBehavior: isLast ? ('blurAndSubmit' as const) : ('submit' as const),
      // After the last field there is no entry at `index + 1`, and the optional call does nothing.
      onSubmitEditing: () => fields.current[index + 1]?.focus(),
    };
  };
}

/** A sentence whose blanks are filled in. */
export function FillBlank({ question, value, save }: InputProps) {
  const { global } = useTheme();
  // The first answer holds the whole sentence, cut here into words and blanks in reading order.
  const parts = getBlanks(question.answers[0]?.answer_title);
  const total = parts.filter(isBlank).length;
  const fieldAt = useFields(total);
  // The direction is judged by the words alone; the blanks are left out first.
  return (
    <View style={[styles.sentence, rowDirection(parts.filter(part => !isBlank(part)).join(' '))]}>
      {parts.map((part, at) => {
        if (!isBlank(part))
          return (
            <Text key={at} style={[global.text, styles.words]}>
              {decodeHtmlEntities(part).trim()}
            </Text>
          );
        // Two ways of counting meet here. For words, blank, words, blank, the last part has `at` 3
        // but is blank number 2, so it gets field 1 of the hook. Its text is read and saved at 3,
        // the place among all parts; both sides must use the same index.
        const number = parts.slice(0, at + 1).filter(isBlank).length;
        return (
          <Field
            key={at}
            {...fieldAt(number - 1)}
            aria-label={t('quiz:gapLabel', { number, total })}
            value={String(idsIn(value)[at] ?? '')}
            onChangeText={text => save(putAt(idsIn(value), at, text))}
            style={styles.blank}
          />
        );
      })}
    </View>
  );
}

/**
 * Four columns on a tablet, else two. A phone 400 wide gives 200 less two gutters a cell. Two such
 * cells leave four gutters free: two for the padding of the page, one for the gap between them,
 * and one to spare.
 */
const cellIn = (window: Size) => window.width / (isTabletOrIPad(window) ? 4 : 2) - 2 * GUTTER;

/** A text to each picture. */
export function ImageAnswering({ question, value, save }: InputProps) {
  const cellWidth = useWindow(cellIn);
  const { answers } = question;
  // Here every answer has a field, so the place in the list serves the hook and the saved value
  // alike. The answer's id is saved along with the text.
  const fieldAt = useFields(answers.length);
  return (
    <View style={styles.grid}>
      {answers.map(({ answer_id: id, image_data: image }, at) => (
        <View key={id} style={[styles.cell, { width: cellWidth }]}>
          <AppImage
            source={{ uri: fromPhp(image).image_url }}
            resizeMode="contain"
            style={styles.cellPicture}
          />
          <Field
            {...fieldAt(at)}
            aria-label={t('quiz:gapLabel', { number: at + 1, total: answers.length })}
            placeholder={t('quiz:writeAnswer')}
            value={picturesIn(value)[at]?.value ?? ''}
            onChangeText={text => save(putAt(picturesIn(value), at, { id, value: text }))}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 8 },
  tall: { minHeight: 200 },
  sentence: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  words: { marginVertical: GUTTER / 2 },
  blank: { minWidth: 100, maxWidth: '100%', marginVertical: GUTTER / 2 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: GUTTER },
  cell: { gap: 8 },
  cellPicture: { width: '100%', aspectRatio: 16 / 9 },
});
