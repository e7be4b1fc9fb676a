/*
 * Shows a member's forum activity as one screen with switchable lists. The outer component works
 * out which filters to offer and passes them to Filter, with a topic list as default renderer and
 * a reply list registered for its own filter. Each list component reads the ids stored under the
 * member's id and dispatches requests that carry the same id, so reading and fetching refer to the
 * same owner.
 */
import { List } from 'immutable';
import { useCallback } from 'react';

import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { isFavoriteEnabled } from '@/kits/people/profile/profileTabs';
import type { NavTabRecord } from '@/records/common';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import { Filter } from '@/ui/filters/Filter';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import { TopicsListPure } from '../lists/TopicsListPure';
import { profileRepliesRequested, profileTopicsRequested } from './profileForumActions';
import { profileTopicFilters } from './profileForums';
import { RepliesListPure } from './RepliesListPure';

type ListProps = ListScreenProps & { filter: string };
/**
 * Fallback for a member whose ids aren't stored yet; a stable reference keeps the selectors from
 * reporting a change each time they run.
 */
const noIds = List<number>();

function MemberTopics(props: ListProps) {
  // A name outside profileTopicFilters falls back to 'myTopics', so the index into
  // state.profileTopics is a known key.
  const filter = profileTopicFilters.find(name => name === props.filter) ?? 'myTopics';
  // Without a profile user the id is 0, and the ids are looked up under the key '0'.
  const userId = props.profileUser?.id ?? 0;
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => state.profileTopics[filter].ids.get(String(userId), noIds));
  const getters = useListGetters(filter, state => getNestedListState(state, 'profileTopics', userId));
  // FetchRequest's parameters name no owner, so the callback closes over the member's id and
  // changes when that id does.
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(profileTopicsRequested(of, subfilters, refresh, searchTerm, userId)),
    [dispatch, userId],
  );
  // The props are spread first so that the checked filter replaces the one they contain.
  return <TopicsListPure {...props} {...getters} filter={filter} data={data} fetchRequest={fetchRequest} />;
}

function MemberReplies(props: ListProps) {
  const userId = props.profileUser?.id ?? 0;
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => state.profileReplies.allProfileReplies.ids.get(String(userId), noIds));
  const getters = useListGetters('allProfileReplies', state =>
    getNestedListState(state, 'profileReplies', userId),
  );
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(profileRepliesRequested(of, subfilters, refresh, searchTerm, userId)),
    [dispatch, userId],
  );
  return <RepliesListPure {...props} {...getters} data={data} fetchRequest={fetchRequest} />;
}

const toListProps = buildProfileSubscreenProps({});
const renderers = { allProfileReplies: MemberReplies };

/** What a member has begun, answered, marked and followed in the forums. */
export function ProfileForums(props: ListScreenProps) {
  const { global } = useTheme();
  const list = toListProps({ ...props, screenProps: { global, t } });
  const { filters: children } = (props.route.params ?? {}) as { filters?: NavTabRecord['children'] };
  // Favourites depend on the tab's children, subscriptions on this being one's own account. For
  // another member with favourites off, 'myTopics' and 'allProfileReplies' remain.
  const filters = [
    'myTopics',
    'allProfileReplies',
    ...(isFavoriteEnabled(children) ? ['favoriteTopics'] : []),
    ...(list.isOwnAccount ? ['subscribedTopics'] : []),
  ];
  return (
    <Filter
      {...list}
      screenTitle={list.screenTitle ?? t('profile:filterForums')}
      filterType="topics"
      filters={filters}
      defaultRenderer={MemberTopics}
      rendererMap={renderers}
    />
  );
}
