/*
 * Shows a group's posts in one scrolling list, with the rest of the screen passed in as the list's
 * header. useGroupFeed supplies the ids, the loading state and the requests; these go both to the
 * list and, through useRowSurroundings, to the rows. A row can hand a post to setChoosing, which
 * opens the privacy options beside the list until they are closed.
 */
import { type ReactElement, useCallback, useState } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { NAV_HEIGHT } from '@/config/theme/dimensions';
import type { ListScreenProps } from '@/kits/lists/types';
import { ActivityRow } from '@/kits/posts/components/ActivityRow';
import { FadingActivityItem } from '@/kits/posts/components/FadingActivityItem';
import { PostPrivacyOptions } from '@/kits/posts/components/header/PostPrivacyOptions';
import type { ActivityWithComments } from '@/kits/posts/records';
import { useRowSurroundings } from '@/kits/posts/rows/useRowSurroundings';
import type { Linking } from '@/navigation/links/useLinking';
import { useTheme } from '@/store/useTheme';
import { HeldList } from '@/ui/lists/HeldList';

import type { OpenGroup } from '../groupModel';
import { feedFilter, useGroupFeed } from './useGroupFeed';

interface Props extends Pick<ListScreenProps, 'navigation' | 'route'> {
  group: OpenGroup;
  topicId: Id; // "": all
  ListHeaderComponent: ReactElement;
  onRefresh?(): void; // what stands above the posts is asked for too
  bottomInset: number;
  linking: Linking;
}

/** The posts of a group, below everything else that its screen shows. */
export function GroupActivities({
  group,
  topicId,
  navigation,
  route,
  ListHeaderComponent,
  onRefresh,
  bottomInset,
  linking,
}: Props) {
  const { global, colors } = useTheme();
  const feed = useGroupFeed(group.id, topicId);
  // The post whose privacy is being chosen; null means that no choice is open.
  const [choosing, setChoosing] = useState<ActivityWithComments | null>(null);
  // The rows get the same feed and filter as the list, so that what they do to a post concerns the
  // list they stand in.
  const list = { ...feed, navigation, route, activitiesFilter: feedFilter, isGroupScreen: true };
  const surroundings = useRowSurroundings(list, linking, 'Group', setChoosing);
  // The items are bare ids, and each row gets its post by its id. The function stays the same as
  // long as the surroundings do, which spares rows a needless render.
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<number>) => (
      <ActivityRow id={item} index={index} surroundings={surroundings} />
    ),
    [surroundings],
  );
  const state = feed.getLoadingState(feedFilter);
  // Page 0 means that nothing has arrived yet. Until then onEndReached is left undefined, so a
  // short, still empty list cannot ask for a further page before it has the first.
  const isLoaded = feed.getLastLoadedPage(feedFilter) > 0;
  // Getters without this answer count as answered. It also picks the way to try again: an answered
  // list retries its request, an unanswered one is refreshed from the start.
  const isAnswered = feed.getIsAnswered?.(feedFilter) ?? true;
  // A refresh of an empty list is passed on as loading, with three placeholders in the footer
  // instead of two, and not as a pull to refresh.
  const isFirst = state === 'refreshing' && feed.data.isEmpty();
  return (
    <>
      <HeldList
        testID="list"
        data={feed.data}
        renderItem={renderItem}
        initialNumToRender={2}
        loaded={isLoaded}
        loading={state === 'loading' || isFirst}
        refreshing={state === 'refreshing' && !isFirst}
        isLastPage={feed.getIsLastPage(feedFilter)}
        errorMessage={feed.getErrorMessage(feedFilter)}
        isAnswered={isAnswered}
        onRetry={isAnswered ? feed.requests.listRetry : feed.requests.listRefresh}
        onRefresh={() => {
          // The header's data is asked for along with the posts, since one pull covers the whole
          // screen.
          onRefresh?.();
          feed.requests.listRefresh();
        }}
        onEndReached={isLoaded ? feed.requests.listLoadMore : undefined}
        hideRefreshControlOnLiveEvents
        progressViewOffset={NAV_HEIGHT}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingTop: NAV_HEIGHT, paddingBottom: bottomInset }}
        ListHeaderComponent={ListHeaderComponent}
        ListFooterComponent={
          <FadingActivityItem
            colors={colors}
            global={global}
            navigation={navigation}
            count={isFirst ? 3 : 2}
          />
        }
        emptyText={{
          title: t('empty:activitiesTitle'),
          text: t('empty:activitiesText'),
          icon: { fontIconName: 'activity-slash', weight: 400 },
        }}
        global={global}
        colors={colors}
      />
      <PostPrivacyOptions post={choosing} onClose={() => setChoosing(null)} />
    </>
  );
}
