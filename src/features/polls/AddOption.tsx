/*
 * Draws a bordered text field with a plus button and asks the store to add the typed text as a new
 * option of the poll. Text, focus and the duplicate mark are local state, while the parent tells
 * through isHidden that a request is running and the store tells by poll id whether it failed. The
 * component stays mounted while hidden, so the text outlives the request and is emptied only after
 * a success.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { PollViewModel } from '@/store/viewModels/polls';
import { IconButton } from '@/ui/buttons/IconButton';
import { Field } from '@/ui/inputs/Field';

import { LIMIT_OPTION_TEXT, pollOptionAddRequested } from './pollActions';

interface Props {
  poll: PollViewModel;
  isHidden: boolean; // while an answer is being added; what is typed stays
}

/** Lets members add an answer of their own. */
export function AddOption({ poll, isHidden }: Props) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const hasFailed = useAppSelector(state => state.polls.addingOptionError.get(poll.id) ?? false);
  const [text, setText] = useState('');
  const [isFocused, setFocused] = useState(false);
  const [isDouble, setDouble] = useState(false);
  // Holds isHidden as the effect last saw it, so the effect can tell the end of a request from a
  // first draw.
  const wasHidden = useRef(isHidden);
  useEffect(() => {
    // Hidden before, shown now and no error means the option was added; after a failure the text
    // stays for another try.
    const isAdded = wasHidden.current && !isHidden && !hasFailed;
    wasHidden.current = isHidden;
    if (!isAdded) return undefined;
    // If the error reaches the component one render late, the cleanup cancels this timer and the
    // text is kept.
    const turn = setTimeout(() => setText(''));
    return () => clearTimeout(turn);
  }, [isHidden, hasFailed]);

  if (isHidden) return null;
  const { options, id: pollId } = poll;
  const add = () => {
    // The comparison is exact, so "Tea" and "tea" count as two different answers.
    if (options.some(({ option_title: title }) => title === text)) return setDouble(true);
    // Orders count from one: with three options present the new one gets 4.
    const newOption = { option_title: text, option_order: options.length + 1 };
    return dispatch(pollOptionAddRequested({ pollId, newOption }));
  };
  const borderColor = isDouble ? colors.warningColor : isFocused ? colors.linkColor : colors.borderColor;
  return (
    <View>
      <View style={[styles.row, { borderColor }]}>
        <Field
          isPlain
          value={text}
          placeholder={t('polls:addOption')}
          onChangeText={next => {
            // Text over the limit is refused whole, not cut, and the state keeps what it held
            // before.
            if (next.length > LIMIT_OPTION_TEXT) return;
            setDouble(false);
            setText(next);
          }}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          style={styles.input}
        />
        <IconButton
          icon={{ fontIconName: 'plus', fontIconVariant: 'round-filled' }}
          size={30}
          accessibilityLabel={t('polls:addOption')}
          disabled={text === ''}
          tintColor={text === '' ? colors.borderColor : colors.linkColor}
          pressHandler={add}
        />
      </View>
      {isDouble ? (
        <Text role="alert" style={[global.textMeta, styles.error, { color: colors.warningColor }]}>
          {t('polls:duplicateError')}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', borderWidth: 1, borderRadius: 8, paddingEnd: 8 },
  input: { flex: 1, minHeight: 48, paddingHorizontal: 12 },
  error: { marginTop: 4 },
});
