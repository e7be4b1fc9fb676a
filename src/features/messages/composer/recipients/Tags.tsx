/*
 * Renders the chosen recipients as removable tags with the search field behind them, in a
 * fragment, so the parent's wrapping row lays them all out together. Recipients and text belong to
 * the parent: changes go up through setQuery and remove, and come back as props. Only the mark on
 * the last tag is kept here.
 */
import { type RefObject, useState } from 'react';
import { StyleSheet, Text, type TextInput } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Field } from '@/ui/inputs/Field';

import { nameOf, type Recipient } from './suggestions';

interface Props {
  chosen: readonly Recipient[];
  query: string;
  /**
   * Made by the parent, which focuses the field through it.
   */
  input: RefObject<TextInput | null>;
  setQuery(query: string): void;
  remove(recipient: Recipient): void;
}

/** Those who were chosen, and the field in which one looks for more. Backspace marks the last one, then removes it. */
export function Tags({ chosen, query, input, setQuery, remove }: Props) {
  const { global, colors } = useTheme();
  const [isLastMarked, setLastMarked] = useState(false);
  const last = chosen.at(-1);
  const pressKey = (key: string) => {
    // The key is reported before the text changes, so a backspace that deletes the only letter
    // still sees that letter in query and leaves the tags alone.
    if (key !== 'Backspace' || query !== '' || !last) return;
    if (isLastMarked) remove(last);
    // After a removal this takes the mark off, so the next tag needs two presses of its own. With
    // Ben and Lea chosen, the first press marks Lea, the second removes her and the third marks
    // Ben.
    setLastMarked(!isLastMarked);
  };
  return (
    <>
      {chosen.map(recipient => {
        const isMarked = isLastMarked && recipient === last;
        const color = isMarked ? colors.bodyFrontBg : colors.textColor;
        return (
          <AppTouchableOpacity
            key={recipient.id}
            role="button"
            accessibilityLabel={`${t('common:remove')} ${nameOf(recipient)}`}
            hitSlop={{ top: 6, bottom: 6 }}
            onPress={() => remove(recipient)}
            style={[styles.tag, { backgroundColor: isMarked ? colors.primaryColor : colors.bodyBg }]}
          >
            <Text numberOfLines={1} style={[global.textAlt, { color }]}>
              {nameOf(recipient)}
            </Text>
            <Icon fontIconName="times" weight={400} size={14} tintColor={color} />
          </AppTouchableOpacity>
        );
      })}
      <Field
        isPlain
        ref={input}
        aria-label={t('messages:sendToLabel')}
        testID="recipients_search"
        autoCorrect={false}
        autoCapitalize="none"
        value={query}
        onChangeText={text => {
          // Otherwise the mark would outlast the typing, and one backspace in the emptied field
          // would remove a recipient.
          setLastMarked(false);
          setQuery(text);
        }}
        onKeyPress={({ nativeEvent }) => pressKey(nativeEvent.key)}
        style={[styles.input, last && query === '' && styles.unused]}
      />
    </>
  );
}

/**
 * The field is 44 high, but its margins of -6 above and below make it take up 32, the least height
 * of a tag.
 */
const styles = StyleSheet.create({
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 32,
    maxWidth: '100%',
    paddingHorizontal: 12,
    borderRadius: 16,
  },
  input: {
    flexGrow: 1,
    flexBasis: 90,
    minWidth: 90,
    minHeight: 44,
    marginVertical: -6,
    paddingVertical: 0,
  },
  unused: { flexBasis: 24, minWidth: 24 }, // no line of its own before anything is written
});
