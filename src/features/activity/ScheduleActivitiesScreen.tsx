/*
 * Lists scheduled posts under one fixed filter, for the member or for the group in the route. The
 * group goes into the request, but state and ids are read from the same scheduleActivities list
 * either way. ActivitiesList calls activitiesBlur when it unmounts. Posting is disabled here, and
 * the screen brings its own texts for an empty list.
 */
import { useCallback } from 'react';

import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { scheduleActivitiesBlur, scheduleActivitiesRequested } from '@/kits/posts/ownerLists/scheduleActions';
import { getActivityIds } from '@/kits/posts/ownerLists/scheduleActivities';
import { ActivityStatus } from '@/kits/posts/vocabulary';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import { ActivitiesList } from './ActivitiesList';

/**
 * Built once outside the component, then called with the props of each render.
 */
const toListProps = buildProfileSubscreenProps({ screenTitle: 'schedulePost:headerTitle' });
const filter = ActivityStatus.scheduled;
const emptyIcon = { fontIconName: 'activity-slash', weight: 400 };

declare module '@/navigation/routes' {
  interface RouteParams {
    ScheduleActivitiesScreen: { groupId?: number };
  }
}

/** Posts that wait for their date: the member's own, or those of a group. */
export function ScheduleActivitiesScreen(props: ListScreenProps) {
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const groupId = props.route.params?.groupId;
  // The list's subfilters and search term are left out: the request takes just the filter, refresh
  // and the group.
  const fetchRequest = useCallback<FetchRequest>(
    (of, _subfilters, refresh) => dispatch(scheduleActivitiesRequested(of, refresh, groupId)),
    [dispatch, groupId],
  );
  const activitiesBlur = useCallback(() => void dispatch(scheduleActivitiesBlur()), [dispatch]);
  const getters = useListGetters(filter, state => getListState(state, 'scheduleActivities'));
  // What follows the spread of toListProps wins over it, so groupId is the one from the route, and
  // disablePosting takes the action out of the header props.
  return (
    <ActivitiesList
      {...toListProps({ ...props, screenProps: { global, t } })}
      {...getters}
      groupId={groupId}
      fetchRequest={fetchRequest}
      filter={filter}
      data={useAppSelector(getActivityIds)}
      activitiesBlur={activitiesBlur}
      disablePosting
      listProps={{
        emptyText: { title: t('empty:scheduledTitle'), text: t('empty:scheduledText'), icon: emptyIcon },
      }}
      isSchedulePostScreen
    />
  );
}
