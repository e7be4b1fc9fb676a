import { List } from 'immutable';
import { useCallback } from 'react';

import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import { Filter } from '@/ui/filters/Filter';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import type { ListScreenProps } from '../../activity/screens/types';
import { useListGetters } from '../../activity/screens/useListGetters';
import { profileBlogRequested } from '../posts/profileActions';
import { filters } from '../posts/profileBlog';
import { BlogListPure } from './BlogListPure';

const noIds = List<number>();

function ProfileBlogList(props: ListScreenProps & { filter: string }) {
  const filter = filters.find(name => name === props.filter) ?? filters[0];
  const userId = props.profileUser?.id ?? 0;
  const dispatch = useAppDispatch();
  const data = useAppSelector(({ profileBlog }) => profileBlog[filter].ids.get(String(userId), noIds));
  const getters = useListGetters(filter, state => getNestedListState(state, 'profileBlog', userId));
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(profileBlogRequested(of, subfilters, refresh, searchTerm, userId)),
    [dispatch, userId],
  );
  return (
    <BlogListPure
      {...props}
      {...getters}
      filter={filter}
      data={data}
      fetchRequest={fetchRequest}
      areTabsShown
    />
  );
}

const toListProps = buildProfileSubscreenProps({});

/** What a member has written. */
export function ProfileBlog(props: ListScreenProps) {
  const { global } = useTheme();
  return (
    <Filter
      {...toListProps({ ...props, screenProps: { global, t } })}
      filterType="blog"
      filters={filters}
      defaultRenderer={ProfileBlogList}
    />
  );
}
