/*
 * Lists the members who reacted to an item, page by page, for one reaction or for all. The list
 * state lives in the store under the item and reaction id; this component asks for pages by action
 * and draws what the selector returns. A refresh runs on mount and whenever the item or reaction
 * changes, and reaching the end asks for the next page. Pressing a row opens the member's profile
 * and closes the modal around the list.
 */
import { useCallback, useEffect } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';

import type { UserReactionRecord } from '@/api/records/activity';
import type { MemberRecord } from '@/api/records/members';
import type { ReactionEmotionRecord } from '@/api/records/settings';
import { t } from '@/config/languages/i18n';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { NavigationTarget } from '@/navigation/types';
import { PullToRefresh } from '@/platform/refresh';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ReactionIcon } from '@/ui/icons/ReactionIcon';

import type { ReactedItem } from './reactedItem';
import { getUserRactionsListState, userReactionsRequest } from './userReactions';

interface Props {
  item: ReactedItem;
  reactionId: number; // 0: all
  emotions: readonly ReactionEmotionRecord[];
  isReactionsEnabled: boolean;
  navigation: NavigationTarget;
  closeModal(): void;
}

/**
 * Shows only the first of the member's types, and nothing for a member without a link. Colours are
 * optional: if label_colors is missing, both are undefined and the text keeps its default look.
 */
function MemberType({ member }: { member: MemberRecord }) {
  const [type] = Object.values(member.member_types ?? {});
  if (!member.link || !type) return null;
  const { color, 'background-color': backgroundColor } = type.label_colors ?? {};
  return (
    <Text numberOfLines={1} style={[styles.type, { color, backgroundColor }]}>
      {type.labels?.singular_name}
    </Text>
  );
}

/**
 * Without an emotion it falls back to a thumbs-up, which the row uses when reactions are switched
 * off.
 */
function Badge({ emotion }: { emotion?: ReactionEmotionRecord }) {
  const { colors } = useTheme();
  return (
    <View style={[styles.badge, { backgroundColor: colors.bodyFrontBg }]}>
      {emotion ? (
        <ReactionIcon icon={emotion} style={styles.badgeIcon} />
      ) : (
        <Icon fontIconName="thumbs-up" weight={200} tintColor={colors.linkColor} size={14} />
      )}
    </View>
  );
}

/** The members behind one reaction, or behind all. Each visit asks anew. */
export function ReactionsList({ item, reactionId, emotions, isReactionsEnabled, ...rest }: Props) {
  const { navigation, closeModal } = rest;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const openProfile = useToUserBasedOnSettings(navigation);
  // Picks the list for this pair of item and reaction, so each reaction has its own pages, loading
  // state and error.
  const { reactions, lastLoadedPage, isLastPage, loadingState, errorMessage } = useAppSelector(state =>
    getUserRactionsListState(state.userReactions, item.id, reactionId),
  );
  // Its identity changes only with the item, component or reaction, and the effect below depends
  // on that: an unstable function would start a refresh on each render.
  const load = useCallback(
    (isRefresh: boolean) => dispatch(userReactionsRequest(isRefresh, item.id, item.component, reactionId)),
    [dispatch, item.id, item.component, reactionId],
  );
  // The void drops what dispatch returns, because an effect may return only a cleanup function or
  // nothing.
  useEffect(() => void load(true), [load]);

  const loadMore = () => {
    // FlatList can report the end repeatedly, and also for a short or empty list. So a next page
    // is asked for only once a first page is in, nothing is loading, more is left and the last
    // request didn't fail. After an error, pulling to refresh is the way on.
    if (lastLoadedPage > 0 && loadingState === 'idle' && !isLastPage && !errorMessage) load(false);
  };
  const row = ({ item: { reaction_id: given, _embedded } }: { item: UserReactionRecord }) => {
    // The member comes embedded in the reaction; a record without one draws no row, though it
    // still counts in the data.
    const member = _embedded?.user[0];
    if (!member) return null;
    // Stays undefined if the site's settings no longer list this reaction. The label then holds
    // just the name, and the badge appears only with reactions switched off.
    const emotion = emotions.find(({ id }) => id === given);
    return (
      <AppTouchableOpacity
        aria-label={[member.name, emotion?.icon_text].filter(Boolean).join(', ')}
        disabled={!member.link}
        onPress={() => {
          // A member without a link can't be pressed, so this runs only for those with a profile
          // to open.
          openProfile(undefined, member);
          closeModal();
        }}
        style={styles.row}
      >
        <View>
          <AppAvatar size={40} source={{ uri: member.avatar_urls?.thumb ?? '' }} onlineStatusId={member.id} />
          {emotion || !isReactionsEnabled ? <Badge emotion={emotion} /> : null}
        </View>
        <Text numberOfLines={1} style={[global.boxTitle, styles.name]}>
          {member.name}
        </Text>
        <MemberType member={member} />
      </AppTouchableOpacity>
    );
  };
  // Separates a first load from a reload: with no rows yet, the footer spinner shows alone,
  // without the pull spinner or the empty text. With 20 rows and a refresh, only the pull spinner
  // shows.
  const isWaiting = loadingState !== 'idle' && reactions.length === 0;
  // The empty text doubles as the error text, so a failure is told only when there are no rows;
  // with rows present they simply stay.
  return (
    <FlatList
      data={reactions}
      keyExtractor={({ id }) => String(id)}
      renderItem={row}
      onEndReached={loadMore}
      onEndReachedThreshold={0.6}
      refreshControl={
        <PullToRefresh
          refreshing={loadingState === 'refreshing' && !isWaiting}
          onRefresh={() => load(true)}
        />
      }
      ListEmptyComponent={
        isWaiting ? null : (
          <Text style={[global.text, styles.empty, { color: colors.descLightTextColor }]}>
            {t(errorMessage ? 'error:somethingWentWrong' : 'empty:resultsTitle')}
          </Text>
        )
      }
      ListFooterComponent={
        isWaiting || loadingState === 'loading' ? <ActivityIndicator style={styles.empty} /> : null
      }
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 20, paddingBottom: 30 },
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 10 },
  name: { flex: 1, marginStart: 12 },
  type: {
    maxWidth: 100,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 40,
    overflow: 'hidden',
    fontSize: 12,
    fontWeight: '500',
    textTransform: 'capitalize',
  },
  badge: { position: 'absolute', bottom: -3, end: -3, padding: 1.5, borderRadius: 10 },
  badgeIcon: { width: 16, height: 16 },
  empty: { paddingVertical: 30, textAlign: 'center' },
});
