import { type ReactNode, useEffect } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { labelTextScale } from '@/config/theme/dimensions';
import type { ProfileOpener } from '@/navigation/profileAction';
import { PullToRefresh } from '@/platform/refresh';
import type { MemberRecord } from '@/records/members';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ListFailure } from '@/ui/lists/ListFailure';
import { OneLine } from '@/ui/OneLine';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';
import { ShortText } from '@/ui/ShortText';

import type { PageState } from './memberPages';

interface Entry {
  id: number;
  _embedded?: { user: MemberRecord[] };
}

interface Props<E extends Entry> extends PageState {
  entries: readonly E[];
  load(isRefresh: boolean): void; // the same function while the list is the same
  openProfile: ProfileOpener;
  close(): void; // what covers the profile
  badgeOf?(entry: E): { drawing: ReactNode; name?: string } | undefined;
  renderAction?(entry: E): ReactNode; // at the end of the row, in place of the member's type
}

function MemberType({ member }: { member: MemberRecord }) {
  const { global } = useTheme();
  const [type] = Object.values(member.member_types ?? {});
  if (!member.link || !type) return null;
  const { color, 'background-color': backgroundColor } = type.label_colors ?? {};
  return (
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={labelTextScale}
      style={[global.smallText, styles.type, { color, backgroundColor }]}
    >
      {type.labels?.singular_name}
    </Text>
  );
}

/** Members who did something, page by page. Each visit asks anew. */
export function MembersList<E extends Entry>(props: Props<E>) {
  const { entries, load, badgeOf, lastLoadedPage, isLastPage, loadingState, errorMessage } = props;
  const { global, colors } = useTheme();
  const isLarge = useLargeLetters();
  useEffect(() => {
    load(true);
  }, [load]);

  const loadMore = () => {
    if (lastLoadedPage > 0 && loadingState === 'idle' && !isLastPage && !errorMessage) load(false);
  };
  const row = ({ item }: { item: E }) => {
    const member = item._embedded?.user[0];
    if (!member) return null;
    const badge = badgeOf?.(item);
    return (
      <AppTouchableOpacity
        aria-label={[member.name, badge?.name].filter(Boolean).join(', ')}
        disabled={!member.link}
        onPress={() => {
          props.close();
          props.openProfile(undefined, member);
        }}
        style={styles.row}
      >
        <View>
          <AppAvatar size={40} source={{ uri: member.avatar_urls?.thumb ?? '' }} onlineStatusId={member.id} />
          {badge ? (
            <View style={[styles.badge, { backgroundColor: colors.bodyFrontBg }]}>{badge.drawing}</View>
          ) : null}
        </View>
        <View style={isLarge ? styles.stacked : styles.beside}>
          {isLarge ? (
            <ShortText lines={1} style={global.boxTitle}>
              {member.name}
            </ShortText>
          ) : (
            <OneLine style={global.boxTitle}>{member.name ?? ''}</OneLine>
          )}
          {props.renderAction ? props.renderAction(item) : <MemberType member={member} />}
        </View>
      </AppTouchableOpacity>
    );
  };
  const isWaiting = entries.length === 0 && loadingState !== 'idle';
  return (
    <FlatList
      data={entries}
      keyExtractor={({ id }) => String(id)}
      renderItem={row}
      onEndReached={loadMore}
      onEndReachedThreshold={0.6}
      refreshControl={
        <PullToRefresh
          label={t('common:refresh')}
          refreshing={loadingState === 'refreshing' && !isWaiting}
          onRefresh={() => load(true)}
        />
      }
      ListEmptyComponent={
        isWaiting || errorMessage ? null : (
          <Text style={[global.text, styles.note, { color: colors.descLightTextColor }]}>
            {t('empty:resultsTitle')}
          </Text>
        )
      }
      ListFooterComponent={
        isWaiting || loadingState === 'loading' ? (
          <ActivityIndicator style={styles.note} />
        ) : errorMessage && loadingState === 'idle' ? (
          <ListFailure isRow t={t} onRetry={() => load(entries.length === 0)} />
        ) : null
      }
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 20, paddingBottom: 30 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
  beside: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  stacked: { flex: 1, alignItems: 'flex-start', gap: 4 },
  type: {
    maxWidth: 130,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 40,
    overflow: 'hidden',
    fontWeight: '500',
    textTransform: 'capitalize',
  },
  badge: { position: 'absolute', bottom: -3, end: -3, padding: 1.5, borderRadius: 10 },
  note: { paddingVertical: 30, textAlign: 'center' },
});
