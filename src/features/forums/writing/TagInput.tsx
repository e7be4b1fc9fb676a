/*
 * Collects tags through a text field, with the finished ones as removable chips below it. Finished
 * tags and the text still being typed live together in one state, and changes to either go through
 * write, which also tells the parent. What counts as the end of a tag and how one is added is left
 * to isTagEnd and withTag.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, type TextInput, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Field } from '@/ui/inputs/Field';

import { isTagEnd, withTag } from './tags';

interface Props {
  value: readonly string[]; // at first; oldest first
  onChange(tags: readonly string[]): void; // with the one that is being typed: phones may send the form before it ends
  onFocusChange(isFocused: boolean): void;
}

/** The tags of a discussion. A comma, the return key or leaving the field ends one; a press takes it away. */
export function TagInput({ value, onChange, onFocusChange }: Props) {
  const { global, colors } = useTheme();
  const field = useRef<TextInput>(null);
  // The value property is read at mount alone, so a parent that changes it later does not alter
  // the chips.
  const [{ tags, typed }, setWritten] = useState({ tags: value, typed: '' });
  // The state keeps the unfinished text apart, while the parent gets it already added. With "a"
  // finished and "b" being typed, the field still holds "b" and the parent receives withTag(["a"],
  // "b"). Leaving out the text empties the field.
  const write = (next: readonly string[], text = '') => {
    setWritten({ tags: next, typed: text });
    onChange(withTag(next, text));
  };
  // Return empties the field, so leaving it afterwards finds nothing to end and does not notify
  // the parent again.
  const end = (text: string) => {
    if (text !== '') write(withTag(tags, text));
  };
  // Passes the typed text along, because write would otherwise clear it, and then returns the
  // focus to the field.
  const remove = (index: number) => {
    write(
      tags.filter((_tag, at) => at !== index),
      typed,
    );
    field.current?.focus();
  };
  // Positions are noted before reversing, so a press removes the right tag: of a, b and c, the
  // first chip is c and still carries index 2. The tag is also the chip's key, which relies on no
  // tag occurring twice.
  const newestFirst = tags.map((tag, index) => ({ tag, index })).reverse();
  // When the text ends a tag, its last character is cut off before adding, so "news," becomes
  // "news". The row of chips handles taps while the keyboard is up, so one press is enough to
  // remove a tag.
  return (
    <View>
      <View style={styles.row}>
        <Icon fontIconName="tag" weight={400} size={20} tintColor={colors.textIconColor} />
        <Text style={global.text}>{withColon(t('addTopic:tags'))}</Text>
        <Field
          isPlain
          ref={field}
          aria-label={t('addTopic:tags')}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="next"
          submitBehavior="submit"
          value={typed}
          onChangeText={text =>
            isTagEnd(text) ? write(withTag(tags, text.slice(0, -1))) : write(tags, text)
          }
          onSubmitEditing={() => end(typed)}
          onFocus={() => onFocusChange(true)}
          onBlur={() => {
            onFocusChange(false);
            // Text left in the field becomes a tag here, so it is not lost when the member moves
            // on without a comma.
            end(typed);
          }}
          onKeyPress={({ nativeEvent }) => {
            // Backspace takes away the newest tag, but just when the field is already empty;
            // otherwise it deletes a character as usual.
            if (nativeEvent.key === 'Backspace' && typed === '' && tags.length > 0) remove(tags.length - 1);
          }}
          style={styles.field}
        />
      </View>
      {tags.length > 0 ? (
        <ScrollView
          horizontal
          keyboardShouldPersistTaps="always"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.chips}
        >
          {newestFirst.map(({ tag, index }) => (
            <AppTouchableOpacity
              key={tag}
              accessibilityLabel={t('addTopic:removeTag', { tag })}
              hitSlop={8}
              onPress={() => remove(index)}
              style={[global.topicTag, styles.chip]}
            >
              <Text style={global.topicTagText}>{tag}</Text>
              <Icon fontIconName="times" weight={300} size={14} tintColor={colors.secondaryButtonColor} />
            </AppTouchableOpacity>
          ))}
        </ScrollView>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  field: { flex: 1, minHeight: 44 },
  chips: { gap: 8, paddingBottom: 10 },
  chip: { flexDirection: 'row', gap: 6 },
});
