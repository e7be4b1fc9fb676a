/*
 * Builds the topic part of the activity filter from the store. The topics, the state of their list
 * and the loader for more of them meet under the one key topic_id. While the platform setting is
 * off the result is undefined, so a caller has to cope with having no filter.
 */
import { useCallback, useMemo } from 'react';

import type { Id } from '@/common/records';
import { activityAllTopicsRequest } from '@/kits/posts/actions';
import { getActivityAllTopics, getAllTopicsListState } from '@/kits/posts/topics/activityTopics';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import type { SubFilterDefinitions } from '@/ui/filters/subFilters';

const anyTopic = { value: '', translatedLabel: 'activities:all_topics' };

/** The filter by topic, on sites that sort their posts. */
export function useTopicFilter(opened?: { id: Id; name?: string }) {
  const dispatch = useAppDispatch();
  const isOn = useAppSelector(state => isPlatformSettingEnabled(state)(Settings.ENABLE_ACTIVITY_TOPICS));
  const subfilters = useAppSelector(getActivityAllTopics);
  const list = useAppSelector(getAllTopicsListState);
  // The result of the dispatch is dropped, so a caller learns about progress from the list state
  // and not from this call.
  const loadMore = useCallback(
    (refresh: boolean) => void dispatch(activityAllTopicsRequest(refresh)),
    [dispatch],
  );
  // Taken apart into plain values, so that a caller passing a fresh object on each render doesn't
  // make the memo below build everything again.
  const openedId = opened?.id;
  const openedName = opened?.name;
  return useMemo(
    () =>
      isOn
        ? {
            subfilters: subfilters as SubFilterDefinitions,
            filterListPropsMap: { topic_id: list },
            loadMoreMap: { topic_id: loadMore },
            disableInlineFilter: true,
            initialSubFilter: {
              topic_id: openedId === undefined ? anyTopic : { value: openedId, label: openedName },
            },
          }
        : undefined,
    [isOn, subfilters, list, loadMore, openedId, openedName],
  );
}
