/*
 * Draws discussions from a list of ids, whichever screen brings them. The rows find their records
 * in the store and build the view model and the action buttons there, then hand everything to a
 * customer's component or to TopicItem. The screen's props go through to ListPure, with the row
 * renderer, the waiting rows and the empty text added on the way. A screen can still override
 * these through listProps.
 */
import type { List } from 'immutable';
import { memo, useCallback } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { formatDate } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ListScreenProps } from '@/kits/lists/types';
import { navigateToReport } from '@/kits/people/navigateToReport';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { topicToViewModel } from '@/store/viewModels/forums';
import { ListPure } from '@/ui/lists/ListPure';
import type { ListPureProps } from '@/ui/lists/listPureProps';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';
import { WaitingRows } from '@/ui/lists/WaitingRows';

import { topicActionButtons } from './itemActions';
import { getTopicsMap } from './topicCache';
import { TopicItem } from './TopicItem';
import { useViewActions } from './useViewActions';

/** What a screen with a header of its own changes. */
type OwnHeader = Partial<
  Pick<
    ListPureProps<number>,
    'disableNav' | 'hideFilters' | 'headerHeight' | 'scrollY' | 'listWrapStyle' | 'smallInitialSpinner'
  >
>;

export interface TopicsListProps extends ListScreenProps, ListGetters, OwnHeader {
  filter: string;
  data: List<number>; // ids: each row reads its own record
  fetchRequest: FetchRequest;
  getCount(filter: string): number;
  showForum?: boolean; // for customers' rows
  /**
   * Spread last over what the list gets, so it can replace even renderItem, waiting and emptyText.
   */
  listProps?: object;
  hasIntercomButton?: boolean;
}

interface RowProps {
  id: number;
  isFirst: boolean;
  showForum: boolean;
  navigation: ScreenNavigation;
}

/**
 * Its props are three plain values and navigation, which the shallow comparison of memo handles
 * well. An object built anew by the parent would make each row render every time.
 */
const TopicRow = memo(function TopicRow({ id, isFirst, showForum, navigation }: RowProps) {
  const { global, colors } = useTheme();
  const record = useAppSelector(state => getTopicsMap(state).get(String(id)));
  const settings = useAppSelector(getPlatformSettings);
  const language = useAppSelector(state => state.config.language);
  const { forum: badges } = useAppSelector(getGamipressBadgesSettings);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const { forumActions, topicActions } = useViewActions();
  // An id can be listed while its record is absent; the view model can't be built then. All hooks
  // have run by this point, so their order stays the same once the record appears.
  if (!record) return null;
  const topic = topicToViewModel(record, {
    t,
    topicActions,
    navigateToForum: forumActions.navigateToForum,
    toUserBasedOnSettings,
    shouldRetrieveGamipressBadges: badges,
  });
  const onReport = navigateToReport('forum_topic');
  // TopicItem doesn't take firstItem and showForum; they are there for customers' components.
  return (
    <HookComponent
      Custom={getExternalCodeSetup().topicsApi.TopicItemComponent}
      Default={TopicItem}
      topic={topic}
      record={record}
      firstItem={isFirst}
      showForum={showForum}
      formatDateFunc={formatDate(language)}
      actionButtons={topicActionButtons({ topic: record, settings, onReport })}
      styles={{ global, colors }}
      t={t}
    />
  );
});

/**
 * Depends on no props, so one element made at load serves every list.
 */
const waiting = <WaitingRows width={42} rowHeight={86} />;

/** Discussions, page by page; each screen brings the list that is shown. */
export function TopicsListPure(props: TopicsListProps) {
  const { navigation, showForum = false, listProps } = props;
  // Rows learn only whether they are first, not their index. When a discussion is added on top,
  // the row that was first gets a changed isFirst and the others keep their props. With the index
  // passed on, each row below would render again.
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<number>) => (
      <TopicRow id={item} isFirst={index === 0} showForum={showForum} navigation={navigation} />
    ),
    [showForum, navigation],
  );
  const emptyText = {
    title: t('empty:topicsTitle'),
    text: t('empty:topicsText'),
    icon: { fontIconName: 'comments-slash', weight: 400 },
  };
  return (
    <ListPure {...props} getListProps={list => ({ ...list, renderItem, waiting, emptyText, ...listProps })} />
  );
}
