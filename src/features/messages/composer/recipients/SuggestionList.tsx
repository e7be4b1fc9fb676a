/*
 * Shows the suggestions in one FlatList whose heading, empty text and footer depend on whether
 * there are rows and whether a search is running. During a search the rows already there stay and
 * placeholders follow them; the empty text waits until the search has ended. Taps pass through
 * while the keyboard is up, so the first press already chooses a row.
 */
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { rowWindow } from '@/ui/lists/rowWindow';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { FadingLoader } from '@/ui/loaders/FadingLoader';

import { SuggestionRow } from './SuggestionRow';
import type { Suggestion } from './suggestions';

interface Props {
  suggestions: readonly Suggestion[];
  isLoading: boolean;
  /**
   * Left out, a list without rows stays blank.
   */
  emptyTitle?: string; // in place of rows
  onPress(suggestion: Suggestion): void;
}

/**
 * A member and a thread may have the same number, so the kind is part of the key: member 4 and
 * thread 4 stay apart.
 */
const keyExtractor = (suggestion: Suggestion) =>
  'member' in suggestion ? `member ${suggestion.member.id}` : `thread ${suggestion.thread.id}`;

function WaitingRows() {
  const { global, colors } = useTheme();
  const look = { global, colors };
  // The index is enough as a key, since these rows never change in number or order.
  return [0, 1, 2].map(row => (
    <View key={row} style={styles.waiting}>
      <FadingLoader {...look} type="avatar" size={32} />
      <FadingLoader {...look} type="textLine" width="40%" />
    </View>
  ));
}

/** Whom one could write to. */
export function SuggestionList({ suggestions, isLoading, emptyTitle, onPress }: Props) {
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  // The heading stands during a first search, too, when there are 0 rows but isLoading is true.
  const isAny = isLoading || suggestions.length > 0;
  return (
    <FlatList
      {...rowWindow}
      data={suggestions}
      keyExtractor={keyExtractor}
      renderItem={({ item }) => <SuggestionRow suggestion={item} onPress={onPress} />}
      keyboardShouldPersistTaps="always"
      contentContainerStyle={styles.content}
      style={{ backgroundColor: colors.bodyFrontBg }}
      ListHeaderComponent={
        isAny ? (
          <View style={styles.header}>
            <Text role="heading" style={global.textMetaSemiBold}>
              {t('messages:suggestionsListHeader')}
            </Text>
            {isLoading ? <ActivityIndicator size="small" color={colors.textIconColor} /> : null}
          </View>
        ) : null
      }
      ListEmptyComponent={
        emptyTitle && !isLoading ? (
          <EmptyList global={global} online={online} emptyText={{ title: emptyTitle }} />
        ) : null
      }
      ListFooterComponent={isLoading ? <WaitingRows /> : null}
    />
  );
}

/**
 * The height and gap of a waiting row are those of SuggestionRow, so the list moves little when
 * real rows arrive; change them together.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: GUTTER },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingTop: 16, paddingBottom: 6 },
  waiting: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56 },
});
