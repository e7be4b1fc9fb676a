/*
 * Holds the chosen recipients and the search text, and gives both to useRecipientSearch, which
 * returns suggestions and known threads. Edits go through change, which sets the state, tells the
 * parent and then points the store at a matching conversation or lets the viewed one go. A press
 * in the list goes through choose, which either adds a recipient or opens a thread in place of the
 * new message.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import {
  type ScrollView as ScrollViewHandle,
  ScrollView,
  StyleSheet,
  Text,
  type TextInput,
  View,
} from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { messagesSetThread } from '@/kits/messages/messageActions';
import type { Thread } from '@/kits/messages/records';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';

import { SuggestionList } from './SuggestionList';
import { conversationOf, type Recipient, recipientOf, type Suggestion } from './suggestions';
import { Tags } from './Tags';
import { useRecipientSearch } from './useRecipientSearch';

interface Props {
  initialUsers: readonly Recipient[];
  focusOnCreate: boolean;
  viewingThreadId: Id | null;
  onChange(recipients: readonly Id[], isUserSelected: boolean): void;
  onOpenThread(): void; // a conversation of several, which takes the place of a new message
}

const focusDelay = 50; // ms

function useFocus(input: RefObject<TextInput | null>, isWanted: boolean) {
  // Keeps the first answer, so a later change of the prop neither focuses the field nor cancels
  // the timer.
  const [isFirst] = useState(isWanted);
  useEffect(() => {
    if (!isFirst) return undefined;
    const timer = setTimeout(() => input.current?.focus(), focusDelay);
    return () => clearTimeout(timer);
  }, [isFirst, input]);
}

/**
 * Where the recipients of a new message are chosen. Those who have a conversation already find it below, and the
 * message goes on there.
 */
export function RecipientsSearch(props: Props) {
  const { viewingThreadId, onChange, onOpenThread } = props;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const userId = useAppSelector(state => state.user.userObject?.id);
  const isThreadLoading = useAppSelector(state => state.thread.loadThread.loading);
  const input = useRef<TextInput>(null);
  const tags = useRef<ScrollViewHandle>(null);
  // The prop counts on the first render only; afterwards the list belongs to this component.
  const [chosen, setChosen] = useState(props.initialUsers);
  const [query, setQuery] = useState('');
  const [isAddingMore, setAddingMore] = useState(false);
  const { suggestions, threads, isLoading } = useRecipientSearch({ query, chosen, isAddingMore });
  useFocus(input, props.focusOnCreate);

  // Takes the next list and text as arguments because the setters do not alter chosen and query
  // within this call, while the parent and conversationOf need the new values at once.
  const change = (next: readonly Recipient[], text: string) => {
    setChosen(next);
    setQuery(text);
    // The flag is true only with an empty field and somebody chosen: one recipient and '' give
    // true, one recipient and 'be' give false.
    onChange(
      next.map(({ id }) => id),
      text === '' && next.length > 0,
    );
    // While a name is being typed the list of recipients is not final, so no conversation is
    // looked for.
    const known = text === '' ? conversationOf(threads.values(), next) : undefined;
    if (known !== undefined) dispatch(messagesSetThread(known));
    else if (viewingThreadId !== null) dispatch(messagesSetThread(null));
  };
  const openThread = ({ id, unread_count: unread, is_group: groupId }: Thread) => {
    // A missing unread_count becomes NaN, and NaN > 0 is false, so the thread counts as read.
    dispatch(messagesSetThread(id, Number(unread) > 0, groupId));
    onOpenThread();
  };
  const choose = (suggestion: Suggestion) => {
    setAddingMore(false);
    const recipient = 'member' in suggestion ? suggestion.member : recipientOf(suggestion.thread, userId);
    // Choosing empties the field, so the next search starts afresh. Only a thread that yields no
    // recipient is opened.
    if (recipient) change([...chosen, recipient], '');
    else if ('thread' in suggestion) openThread(suggestion.thread);
    // Waits a frame, so that the new tag can be laid out before the scroll to the end.
    requestAnimationFrame(() => tags.current?.scrollToEnd({ animated: true }));
  };
  const addMore = () => {
    input.current?.focus();
    // Another recipient would not fit the viewed conversation, so it is let go. That also brings
    // the list back while the field is still empty.
    if (viewingThreadId !== null) dispatch(messagesSetThread(null));
    onChange(
      chosen.map(({ id }) => id),
      false,
    );
    setAddingMore(true);
  };

  const nothing = chosen.length === 0 ? 'empty:recipientsHint' : undefined;
  // The hint needs both an empty field and nobody chosen; with somebody chosen and no text there
  // is no title at all.
  const emptyTitle = query === '' ? nothing : 'empty:recipientsTitle';
  // With a conversation in view the list stays away until something is typed.
  const isListShown = !isThreadLoading && (viewingThreadId === null || query !== '');
  return (
    <>
      <View style={[styles.bar, global.bottomBorder]}>
        <Text style={[global.textMeta, styles.label]}>{t('messages:sendToLabel')}</Text>
        <ScrollView
          ref={tags}
          keyboardShouldPersistTaps="always"
          style={styles.scroll}
          contentContainerStyle={styles.tags}
        >
          <Tags
            chosen={chosen}
            query={query}
            input={input}
            setQuery={text => change(chosen, text)}
            remove={recipient => {
              // The comparison is by reference, so Tags must hand back the very object from
              // chosen. The text is kept, so a half-typed name outlives the removal.
              change(
                chosen.filter(one => one !== recipient),
                query,
              );
              input.current?.focus();
            }}
          />
        </ScrollView>
        {chosen.length > 0 ? (
          <IconButton
            icon={{ fontIconName: 'plus', weight: 300 }}
            size={20}
            accessibilityLabel={t('messages:addRecipient')}
            tintColor={colors.primaryColor}
            pressHandler={addMore}
            touchableStyle={styles.add}
          />
        ) : null}
      </View>
      {isListShown ? (
        <View style={styles.list}>
          <SuggestionList
            suggestions={suggestions}
            isLoading={isLoading}
            emptyTitle={emptyTitle && t(emptyTitle)}
            onPress={choose}
          />
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', paddingStart: GUTTER, minHeight: 48, maxHeight: 87 },
  label: { paddingTop: 16, marginEnd: 8 },
  scroll: { flex: 1 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6, paddingVertical: 8 },
  add: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  list: { flex: 1 },
});
