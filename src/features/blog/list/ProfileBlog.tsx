/*
 * Shows one member's posts through the same view as the site's blog, with ids and paging state
 * held per user id. ProfileBlog builds the props for Filter, which has ProfileBlogList as its
 * renderer, and that one fetches through profileBlogRequested. No snapshot is passed, so the
 * view's keeping and restoring of posts does nothing here.
 */
import { List } from 'immutable';
import { useCallback } from 'react';

import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import { Filter } from '@/ui/filters/Filter';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import { profileBlogRequested } from '../posts/profileActions';
import { filters } from '../posts/profileBlog';
import { BlogListPure } from './BlogListPure';

const noIds = List<number>();

function ProfileBlogList(props: ListScreenProps & { filter: string }) {
  // The prop is a plain string. Looking it up narrows it to a known list name, and an unknown one
  // falls back to the first, so the index into profileBlog below is valid.
  const filter = filters.find(name => name === props.filter) ?? filters[0];
  // Without a profile user the id is 0, which reads the entry '0'.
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
